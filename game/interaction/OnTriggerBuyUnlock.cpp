/*
 * Sells an unlock whose state is one ID in the saved list buyableUnlockedList. IsOffered looks for
 * that ID, and RefreshUnlockedState shows one group of objects or the other accordingly, at the
 * start and after buying. Execute checks the popularity level and leaves the payment to Purchase,
 * which gets Buy as its callback.
 */
#include "game/interaction/OnTriggerBuyUnlock.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/SwitchObjects.h"
#include "game/core/items/Purchase.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(OnTriggerBuyUnlock)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(unlockableID, moneyType, price, popularityLevelRequirement, activeBeforeUnlocked, activeAfterUnlocked,
           OnUnlocked);
}

void OnTriggerBuyUnlock::OnStarted()
{
    // The choice of objects depends on the save, so it waits for GameManager.
    GameManager::WaitUntilInitialize(this, &OnTriggerBuyUnlock::RefreshUnlockedState);
}

bool OnTriggerBuyUnlock::IsOffered() const
{
    return std::ranges::count(OfflineDataManager::Instance()->buyableUnlockedList, unlockableID) == 0;
}

void OnTriggerBuyUnlock::RefreshUnlockedState()
{
    if (IsOffered())
        SwitchObjects(activeBeforeUnlocked, activeAfterUnlocked);
    else
        SwitchObjects(activeAfterUnlocked, activeBeforeUnlocked);
}

void OnTriggerBuyUnlock::Execute()
{
    if (!IsOffered())
        return;
    if (!PopularityRankManager::Instance()->IsRequiredLevelMet(popularityLevelRequirement))
        return PopupTextManager::Instance()->Tell(
            "buy-unlock-popup-popularity-not-reached",
            {.substituteText = {{"{level}", std::to_string(popularityLevelRequirement)}}});
    Purchase::Buy({.price = GetItemPrice(), .isForGood = true, .titleID = interactionNameStringID},
                  {this, &OnTriggerBuyUnlock::Buy});
}

void OnTriggerBuyUnlock::Buy()
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // The ID goes in before RefreshUnlockedState, which reads this list and would otherwise show
    // the old objects again. Saving comes last, so that it includes the payment and what listeners
    // to OnUnlocked have changed.
    save.buyableUnlockedList.push_back(unlockableID);
    Purchase::Pay(GetItemPrice());
    RefreshUnlockedState();
    OnUnlocked.Raise();
    save.SaveAllData({.toCloud = true});
}
