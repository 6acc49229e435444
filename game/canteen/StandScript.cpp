/*
 * Runs one stand: its queue, serving, stock and staff. Customers join customerList when they set
 * out and customerInQueue when they arrive. StartServe takes the front one, called by the player
 * or by RefreshStaff; OnFrame drives the timer up to FinishServe, and serving ends when that
 * customer leaves the queue. Changes go through Refresh, which shows the new state and lets staff
 * act on it, so it can start the next serving by itself. Records from the save and from quests
 * come in through TakeOver, and Init has to come before the rest, as it brings the tier.
 */
#include "game/canteen/StandScript.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Bar.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandLooks.h"
#include "game/canteen/StandStaffScript.h"
#include "game/canteen/StockPickableScript.h"
#include "game/core/Deed.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>
#include <utility>

DESCRIBE(StandScript)
{
    FIELDS(data, looks, queuePos, besideQueue, serveInteraction, restockInteraction, serveEffect, anim, serveProgress,
           serveInteractionSpamProtectionDelay, staff, modelScaleOnBlueprint, modelPositionOnBlueprint);
    OPERATION(InteractServeCustomer);
    OPERATION(RestockStock);
}

/// Only the model that the save knows has to be there when the scene comes.
bool StandScript::Prepare()
{
    const std::vector<StandSaveData>& saved = OfflineDataManager::Instance()->standsDataList;
    // Claimed quests are not counted here as they are in Restore; TakeOver shows the tier again
    // after Init.
    looks->ShowTier(data->GetTierIn(FindSaved<&StandSaveData::standID>(saved, data->standID)));
    return true;
}

void StandScript::OnStarted()
{
    DayNightManager::Instance()->OnDayStartEvent.Add(this, &StandScript::DayStartsListener);
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &StandScript::NightStartsListener);
    QuestManager::Instance()->OnQuestClaimed.Add(this, &StandScript::QuestClaimedListener);
}

void StandScript::Init(const StandSaveData* saved)
{
    restockInteraction->requiredItems = data->stockItems;
    TakeOver(data->Restore(saved));
}

void StandScript::TakeOver(const StandSaveData& stand)
{
    currTier = stand.currTier;
    stockAmount = stand.stockAmount;
    isStaffUnlocked = stand.isStaffUnlocked;
    // A record with 5000 seconds is cut to 3600. The fields have to be set before the calls below,
    // which read them.
    staffRemainingDur = std::min(stand.staffDur, STAFF_MAXIMUM_DURATION);
    PlaceStaff();
    looks->ShowTier(currTier);
    Refresh();
}

void StandScript::QuestClaimedListener(const std::string& questID)
{
    // Two separate checks, as one quest may open the stand and bring its staff.
    if (questID == data->unlockQuest)
        UnlockStand();
    if (questID == data->staffQuest)
        UnlockStaff();
}

StandSaveData StandScript::Save() const
{
    // The price needs the check because GetTier would look up tier -1 on a locked stand.
    return {.standID = data->standID,
            .currTier = currTier,
            .stockAmount = stockAmount,
            .isStaffUnlocked = isStaffUnlocked,
            .staffDur = staffRemainingDur,
            .currPrice = IsUnlocked() ? GetTier().price : 0};
}

void StandScript::UnlockStand()
{
    if (IsUnlocked())
        return;
    // Goes through a record so that the rules for opening stay in StandData, the same as on
    // loading.
    StandSaveData stand = Save();
    data->Unlock(stand);
    TakeOver(stand);
}

void StandScript::UpgradeStandTier()
{
    // A locked stand has to go through UnlockStand instead, which also brings the first stock.
    // Price and level are not looked at here.
    if (!IsUnlocked() || !HasNextTier())
        return;
    ++currTier;
    looks->ShowTier(currTier);
    Refresh();
}

SceneObject* StandScript::GetModel(int tier) const { return looks->GetModel(tier); }

bool StandScript::IsQueueFull() const
{
    // Comes first, as GetTier below needs an open stand.
    if (!IsUnlocked())
        return true;
    const bool isCartWithoutStaff = data->isUnlimitedStock && !isStaffUnlocked;
    // While staff are paid the player cannot serve, so until they arrive nobody could. Once their
    // time is used up they no longer count as away.
    const bool isStaffAway = IsStaffOnDuty() && !staff->isStaffOnSite;
    // The smaller number wins: four places and a maxCustQueue of 6 take four, those still walking
    // included.
    const std::size_t places = std::min<std::size_t>(queuePos.size(), GetTier().maxCustQueue);
    return isCartWithoutStaff || isStaffAway || customerList.size() >= places;
}

const SceneObject& StandScript::GetQueuePos(std::size_t index) const
{
    // Whoever finds no place of their own shares the last: index 4 of four places becomes 3. There
    // has to be at least one place.
    return *queuePos[std::min(index, queuePos.size() - 1)];
}

void StandScript::CustomerSpawned(CustomerScript& customer) { customerList.push_back(&customer); }

void StandScript::CustomerArrivedInQueue(CustomerScript& customer)
{
    isCutOffTold = false;
    customerInQueue.push_back(&customer);
    RefreshQueue();
    Refresh();
}

void StandScript::CustomerLeaveQueue(CustomerScript& customer)
{
    // Has to be asked before the customer is erased, and isServing has to be off before Refresh,
    // or staff would not go on to the next. Somebody leaving from further back does not interrupt
    // the serving.
    if (isServing && customerInQueue.front() == &customer)
        StopServe();
    std::erase(customerList, Ref(&customer));
    std::erase(customerInQueue, Ref(&customer));
    RefreshQueue();
    Refresh();
}

void StandScript::RefreshQueue()
{
    // Also reaches a customer who was in front already, so BecomeNext can come several times for
    // the same one.
    if (!customerInQueue.empty())
        customerInQueue.front()->BecomeNext();
    for (std::size_t place = 0; place < customerInQueue.size(); ++place)
        customerInQueue[place]->RefreshQueuePos(GetQueuePos(place));
    // Those still walking head for the place behind the last arrival: with two in the queue, the
    // third one.
    for (const Ref<CustomerScript>& customer : customerList)
        if (std::ranges::count(customerInQueue, customer) == 0)
            customer->RefreshQueuePos(GetLastQueuePos());
}

bool StandScript::CanPlayerServe() const
{
    // A stand that comes with staff stays theirs even when their paid time is over; elsewhere the
    // player takes over again.
    const bool isLeftToStaff = IsStaffOnDuty() || data->isStaffUnlockedByDefault;
    return !customerInQueue.empty() && !isServing && !isPuttingAway && !isLeftToStaff;
}

void StandScript::InteractServeCustomer()
{
    if (CanPlayerServe())
        StartServe();
}

void StandScript::StartServe()
{
    CustomerScript& customer = *customerInQueue.front();
    // The whole order has to be there: with 2 left and 3 asked for, nothing is served and the
    // stock stays as it is.
    if (!data->isUnlimitedStock && stockAmount < customer.requestedStockAmount)
        return TellOfShortage();
    customer.StartBeingServed();
    // Set before Refresh, which calls RefreshStaff again; otherwise staff would start the same
    // serving over and over.
    isServing = true;
    serveTimer = 0;
    const bool isInstant = GetTier().interactDur <= 0;
    if (anim && isInstant)
        anim->SetTrigger("InstantServe");
    // The player is done within this call. Staff always go through the timer, even where serving
    // takes no time.
    if (isInstant && !IsStaffOnDuty())
        FinishServe();
    Refresh();
}

static SubstituteText GetName(const StandData& stand)
{
    return {"{stand}", "<text=" + std::string(stand.standID) + ">"};
}

void StandScript::CustomerCutOff()
{
    // Sets the flag and returns what it was, so only the first call goes on until a customer
    // arrives and clears it.
    if (std::exchange(isCutOffTold, true))
        return;
    const NotifyData advice{.SubtextID = "stand-cut-off-advice", .icon = "🚧", .substituteText = {GetName(*data)}};
    const auto tell = [advice] { PopupTextManager::Instance()->Tell("stand-cut-off", advice); };
    PopupTextManager::Instance()->WhenPlayerHasTime({this, tell});
}

/// Staff try again with everybody who comes or goes, but say it once.
void StandScript::TellOfShortage()
{
    const NotifyData shortage{.SubtextID = "stand-empty", .substituteText = {GetName(*data)}};
    if (!IsStaffOnDuty())
        PopupTextManager::Instance()->Refuse("stock-not-enough", shortage);
    else if (!std::exchange(isShortageTold, true))
    {
        const auto tell = [this, shortage]
        {
            if (isShortageTold)  // else somebody has filled it meanwhile
                PopupTextManager::Instance()->Tell("stock-not-enough", shortage);
        };
        PopupTextManager::Instance()->WhenPlayerHasTime({this, tell});
    }
}

void StandScript::GoOnServing()
{
    constexpr float withoutHurry = 0.5f;  // seconds that staff take where the player serves at once
    // Only staff get here with a duration of 0, which could not be divided by. After 0.5 of 2
    // seconds the bar shows 0.25.
    const float duration = GetTier().interactDur > 0 ? GetTier().interactDur : withoutHurry;
    serveTimer += Time::Delta();
    serveProgress->SetShare(serveTimer / duration);
    if (serveTimer >= duration)
        FinishServe();
}

void StandScript::FinishServe()
{
    CustomerScript& served = *customerInQueue.front();
    // Taken before the customer goes, as the next serving checks what is left: of 5, an order of 3
    // leaves 2, too few for another 3.
    if (!data->isUnlimitedStock)
        AddStock(-served.requestedStockAmount);
    served.FinishBeingServed();  // and leaves the queue; staff may serve the next one by now
    Deeds::done.Raise(IsStaffOnDuty() ? Deed::Employ : Deed::Serve, data->standID);
}

void StandScript::StopServe()
{
    isServing = false;
    // Holds back only the player and keeps the effect on; RefreshStaff looks at isServing alone.
    // The later Refresh is what brings the player's interaction back.
    isPuttingAway = true;
    CallLater(this, serveInteractionSpamProtectionDelay,
              [this]
              {
                  isPuttingAway = false;
                  Refresh();
              });
}

int StandScript::GetMissingStock() const
{
    // An overfull stand misses nothing: 12 of 10 gives 0, not -2.
    return IsRestockable() ? std::max(0, GetTier().maxStocks - stockAmount) : 0;
}

bool StandScript::AddStock(int amount)
{
    // Only adding is refused at a full stand. With room for one, 9 of 10 still takes 5 and holds
    // 14; taking 3 from 2 stops at 0.
    if (!IsUnlocked() || (amount > 0 && IsStockMaxed()))
        return false;
    stockAmount = std::max(0, stockAmount + amount);  // food is handed over whole, so it may be more than fits
    isShortageTold = isShortageTold && amount < 0;
    Refresh();
    return true;
}

void StandScript::TakeBack(int amount)
{
    stockAmount += amount;
    Refresh();
}

void StandScript::RestockStock(SceneObject* given)
{
    const auto* const stock = given->GetComponent<StockPickableScript>();
    if (!stock || stock->stockType != data->stockType)
        return;
    // Asked before the item is destroyed, so at a full stand the player keeps it. The save follows
    // once the food is in the stand and the item is gone.
    if (!AddStock(stock->stockAmount))
        return PopupTextManager::Instance()->Refuse("stock-full");
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    AudioManager::Instance()->PlaySFX("Place");
    OfflineDataManager::Instance()->SaveAllData();
    Deeds::done.Raise(Deed::Restock, data->standID);
}

void StandScript::UnlockStaff()
{
    if (isStaffUnlocked)
        return;
    StandSaveData stand = Save();
    data->UnlockStaff(stand);
    TakeOver(stand);
}

void StandScript::AddStaffDuration(float seconds)
{
    staffRemainingDur = std::min(staffRemainingDur + seconds, STAFF_MAXIMUM_DURATION);
    Refresh();
}

void StandScript::PlaceStaff()
{
    if (IsStaffHired())
        staff->Teleport(DayNightManager::IsDay());
}

void StandScript::DayStartsListener()
{
    // The Refresh on arrival puts them to work; RefreshStaff passes over staff who are not on
    // site, and customers may be waiting already.
    if (IsStaffHired() && !staff->isStaffOnSite)
        staff->WalkToDayPos({this, &StandScript::Refresh});
}

void StandScript::NightStartsListener()
{
    // Only those still walking turn round here. Staff on site are sent home by RefreshStaff once
    // no customers are left.
    const bool isStillOnTheWay = staff->object->IsActive() && !staff->isStaffOnSite;
    if (isStillOnTheWay)
        staff->WalkToNightPos();
    Refresh();
}

/// Goes on with whoever is next, and home when nobody comes any more.
void StandScript::RefreshStaff()
{
    if (!staff->isStaffOnSite)
        return;
    if (IsStaffOnDuty() && !isServing && !customerInQueue.empty())
        StartServe();
    if (!IsStaffOnDuty())
        staff->SetAnim(StaffAnimState::Inactive);
    else
        staff->SetAnim(isServing ? StaffAnimState::Serving : StaffAnimState::Idle);
    // Looks at customerList, not the queue, so staff also wait for customers who are still on
    // their way.
    if (!DayNightManager::IsDay() && customerList.empty())
        staff->WalkToNightPos();
}

void StandScript::UseUpStaffDuration()
{
    // At 0 they would be off duty in the middle of serving. With 0.01 seconds left and a frame of
    // 0.016, the rest is kept until a frame without serving.
    if (isServing && staffRemainingDur <= Time::Delta())
        return;  // they stay as long as there is work
    staffRemainingDur = std::max(0.0f, staffRemainingDur - Time::Delta());
    if (staffRemainingDur > 0)
        return;
    // Reached once each time the paid time runs out, as OnFrame calls this only for staff on duty.
    Refresh();
    OneTimePopUpManagers::Instance()->ShowPopUp(OneTimePopUpType::GajiStaffAbis);
}

void StandScript::OnFrame()
{
    if (isServing)
        GoOnServing();
    // Paid time runs by day only, and only while isBrellineOpen is set.
    if (IsStaffOnDuty() && DayNightManager::IsDay() && OfflineDataManager::Instance()->isBrellineOpen)
        UseUpStaffDuration();
}

/// Whatever has changed: everybody sees it, and staff acts on it.
void StandScript::Refresh()
{
    // Comes first because it may start a serving, which everything below has to show.
    RefreshStaff();
    if (IsRestockable())
        looks->ShowStock(stockAmount, GetTier().maxStocks);
    else
        looks->HideStock();
    serveEffect->SetActive(isServing || isPuttingAway);
    if (anim)
        anim->Set("IsServing", isServing && GetTier().interactDur > 0);
    serveInteraction->SetActive(CanPlayerServe());
    // At 10 of 10 with somebody waiting, restocking goes away; at 9 of 10 both are offered.
    // CanPlayerServe is asked first, since IsStockMaxed needs an open stand.
    const bool isFullAndWaitedFor = CanPlayerServe() && IsStockMaxed();  // then a full hand serves, too
    restockInteraction->object->SetActive(IsRestockable() && !isFullAndWaitedFor);
}
