/*
 * Keeps the objects of one stall in step with its vendor's record. Both events of
 * FoodVendorManager lead to methods that read the state afresh, so it does not matter which vendor
 * an event was about, or how often it comes.
 */
#include "game/extensions/FoodVendorObjectActivator.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"

#include <algorithm>
#include <cmath>

DESCRIBE(FoodVendorObjectActivator)
{
    FIELDS(id, objectsActiveWhenNotUnlocked, objectsToActivate, pedestrianStopWaypoint, moneyInBox);
}

void FoodVendorObjectActivator::OnStarted()
{
    FoodVendorManager& vendors = *FoodVendorManager::Instance();
    vendors.OnVendorUnlocked.Add(this, &FoodVendorObjectActivator::ApplyVendorUnlockState);
    vendors.OnMoneyChanged.Add(this, &FoodVendorObjectActivator::ShowMoney);
    GameManager::WaitUntilInitialize(this, &FoodVendorObjectActivator::ApplyVendorUnlockState);
}

void FoodVendorObjectActivator::ApplyVendorUnlockState()
{
    const bool isOpen = FoodVendorManager::Instance()->IsVendorUnlocked(id);
    SwitchObjects(objectsActiveWhenNotUnlocked, !isOpen);
    SwitchObjects(objectsToActivate, isOpen);
    if (pedestrianStopWaypoint)
        pedestrianStopWaypoint->isSkipIdlePos = !isOpen;
    ShowMoney();
}

void FoodVendorObjectActivator::ShowMoney()
{
    const auto most = static_cast<float>(moneyInBox.size());
    // Picks one object by its number, counted from 1. With four objects, a filling of 0.3 gives
    // 1.2 and so the second; an empty box shows none. The upper limit is needed because a box can
    // be filled slightly beyond 1.
    const float shown = std::min(std::ceil(FoodVendorManager::Instance()->GetFilling(id) * most), most);
    for (std::size_t i = 0; i < moneyInBox.size(); ++i)
        moneyInBox[i]->SetActive(static_cast<float>(i + 1) == shown);
}
