#include "game/canteen/StandScript.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Label.h"
#include "game/canteen/CustomerScript.h"
#include "game/save/SavedRecords.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <limits>

DESCRIBE(StandScript)
{
    FIELDS(data, tierModels, lockedModel, stockVisual30, stockVisual60, stockVisual100, queuePos, serveInteraction,
           stockText, serveProgress);
    OPERATION(InteractServeCustomer);
    OPERATION(RestockStock);
}

void StandScript::Init(const StandSaveData* saved)
{
    const int lastTier = static_cast<int>(data->tiers.size()) - 1;
    currTier = std::clamp(saved ? saved->currTier : data->defaultTier, -1, lastTier);
    stockAmount = saved ? saved->stockAmount : data->defaultStockAmountWhenUnlocked;
    isStaffUnlocked = saved && saved->isStaffUnlocked;
    staffRemainingDur = saved ? saved->staffDur : data->staffDurWhenUnlocked;
    RefreshTierObjects();
    RefreshServeInteraction();
}

StandSaveData StandScript::Save() const
{
    constexpr int unlimited = 99999;
    return {.standID = data->standID,
            .currTier = currTier,
            .stockAmount = data->isUnlimitedStock ? unlimited : stockAmount,
            .isStaffUnlocked = isStaffUnlocked,
            .staffDur = staffRemainingDur,
            .currPrice = IsUnlocked() ? GetTier().price : 0};
}

bool StandScript::IsQueueFull() const
{
    return !IsUnlocked() || customerList.size() >= queuePos.size()
           || static_cast<int>(customerList.size()) >= GetTier().maxCustQueue;
}

glm::vec3 StandScript::GetQueuePos(int index) const
{
    return queuePos[std::min(index, static_cast<int>(queuePos.size()) - 1)]->GetPosition();
}

void StandScript::CustomerSpawned(CustomerScript& customer) { customerList.push_back(&customer); }

void StandScript::CustomerArrivedInQueue(CustomerScript& customer)
{
    customerInQueue.push_back(&customer);
    RefreshTargets();
    RefreshServeInteraction();
}

void StandScript::CustomerLeaveQueue(CustomerScript& customer)
{
    if (!customerInQueue.empty() && customerInQueue.front() == &customer)
        isServing = false;
    std::erase(customerList, Ref(&customer));
    std::erase(customerInQueue, Ref(&customer));
    RefreshTargets();
    RefreshServeInteraction();
}

void StandScript::RefreshTargets()
{
    for (std::size_t place = 0; place < customerInQueue.size(); ++place)
        customerInQueue[place]->RefreshQueuePos(GetQueuePos(static_cast<int>(place)));
    for (const auto& customer : customerList)
        if (std::ranges::count(customerInQueue, customer) == 0)
            customer->RefreshQueuePos(GetLastQueuePos());
}

void StandScript::InteractServeCustomer()
{
    if (customerInQueue.empty() || isServing)
        return;
    if (stockAmount < customerInQueue.front()->requestedStockAmount)
        return PopupTextManager::Instance()->ShowTopPopUp("stock-not-enough");
    customerInQueue.front()->StartBeingServed();
    isServing = true;
    serveTimer = 0;
    RefreshServeInteraction();
}

void StandScript::RestockStock()
{
    stockAmount += 10;
    RefreshServeInteraction();
}

void StandScript::OnFrame()
{
    if (isStaffUnlocked && !isServing && !customerInQueue.empty()
        && stockAmount >= customerInQueue.front()->requestedStockAmount)
        InteractServeCustomer();
    if (!isServing)
        return;
    serveTimer += Time::Delta();
    if (serveProgress)
        serveProgress->SetShare(serveTimer / GetTier().interactDur);
    if (serveTimer >= GetTier().interactDur)
        FinishServe();
}

void StandScript::FinishServe()
{
    CustomerScript& served = *customerInQueue.front();
    stockAmount -= served.requestedStockAmount;
    served.FinishBeingServed();  // who leaves the queue then
}

void StandScript::RefreshServeInteraction()
{
    RefreshStockVisuals();
    if (serveInteraction)
        serveInteraction->SetActive(!isStaffUnlocked && !isServing && !customerInQueue.empty());
    if (serveProgress)
        serveProgress->object->SetActive(isServing);
    if (stockText && IsUnlocked())
        stockText->SetText(std::to_string(stockAmount) + "/" + std::to_string(GetTier().maxStocks));
}

void StandScript::RefreshTierObjects()
{
    if (lockedModel)
        lockedModel->SetActive(!IsUnlocked());
    for (int tier = 0; tier < static_cast<int>(tierModels.size()); ++tier)
        GetModel(tier)->SetActive(tier == currTier);
}

void StandScript::RefreshStockVisuals()
{
    const float share = IsUnlocked() ? static_cast<float>(stockAmount) / static_cast<float>(GetTier().maxStocks) : 0;
    const auto show = [share](const Ref<SceneObject>& visual, float above, float upTo)
    {
        if (visual)
            visual->SetActive(share > above && share <= upTo);
    };
    constexpr float any = std::numeric_limits<float>::max();
    show(stockVisual30, 0, 0.3f);
    show(stockVisual60, 0.3f, 0.6f);
    show(stockVisual100, 0.6f, any);
}

void StandScript::UnlockStand()
{
    if (IsUnlocked())
        return;
    currTier = 0;
    stockAmount = data->defaultStockAmountWhenUnlocked;
    RefreshTierObjects();
    RefreshServeInteraction();
}

void StandScript::UpgradeStandTier()
{
    if (!IsUnlocked() || !HasNextTier())
        return;
    ++currTier;
    RefreshTierObjects();
    RefreshServeInteraction();
}

void StandScript::AddStaffDuration(float seconds)
{
    staffRemainingDur = std::min(staffRemainingDur + seconds, STAFF_MAXIMUM_DURATION);
}
