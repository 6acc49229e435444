/*
 * Shows the state of ToyShopDataManager in the street: the model of each stand, the open or closed
 * shop and the waiting tickets. Everything is drawn once after the game is initialised, and from
 * then on each event redraws only its own part.
 */
#include "game/extensions/toyshop/ToyShopSceneInstance.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/world/Waypoint.h"

#include <algorithm>

DESCRIBE(ToyShopSceneInstance)
{
    FIELDS(objectsActiveWhenNotUnlocked, objectsToActivateWhenUnlocked, standsList, pedestrianStopWaypoint,
           objectsActiveWithMoney, moneyText);
}

void ToyShopSceneInstance::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &ToyShopSceneInstance::InitializeToyShop);
}

void ToyShopSceneInstance::InitializeToyShop()
{
    ToyShopDataManager* const shop = ToyShopDataManager::Instance();
    // The events bring only later changes, so the present state is shown by hand first. Locked
    // stands pass through here too, with tier -1.
    for (const ToyShopStandData& stand : shop->standDataList)
        OnStandTierChanged(stand.id, stand.GetCurrTier());
    ShowWhetherOpen();
    ShowWaitingMoney();
    shop->OnToyShopStandUpgraded.Add(this, &ToyShopSceneInstance::OnStandTierChanged);
    shop->OnToyShopUnlocked.Add(this, &ToyShopSceneInstance::ShowWhetherOpen);
    shop->OnMoneyChanged.Add(this, &ToyShopSceneInstance::ShowWaitingMoney);
}

void ToyShopSceneInstance::ShowWhetherOpen()
{
    const bool isOpen = ToyShopDataManager::Instance()->IsToyShopUnlocked();
    SwitchObjects(objectsActiveWhenNotUnlocked, !isOpen);
    SwitchObjects(objectsToActivateWhenUnlocked, isOpen);
    // The waypoint is optional; where there is one, its idle position is skipped as long as the
    // shop is closed.
    if (pedestrianStopWaypoint)
        pedestrianStopWaypoint->isSkipIdlePos = !isOpen;
}

void ToyShopSceneInstance::OnStandTierChanged(ToyStandId id, int tier)
{
    if (const ToyShopSceneReference* const stand = GetToyShopModelData(id))
        stand->SetTier(tier);
}

const ToyShopSceneReference* ToyShopSceneInstance::GetToyShopModelData(ToyStandId id) const
{
    const auto found = std::ranges::find(standsList, id, &ToyShopSceneReference::id);
    return found != standsList.end() ? &*found : nullptr;
}

void ToyShopSceneInstance::ShowWaitingMoney()
{
    const ToyShopDataManager& shop = *ToyShopDataManager::Instance();
    // The objects follow the claim limit, not the mere presence of tickets: with a limit of 1,
    // half a ticket changes the text but leaves them off.
    SwitchObjects(objectsActiveWithMoney, shop.HasMoneyToClaim());
    moneyText->text = GameManager::Instance()->GetPriceTag(CurrencyType::Ticket, shop.GetMoney());
}
