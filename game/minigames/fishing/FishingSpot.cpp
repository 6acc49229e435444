/*
 * Starts the fishing at one place and decides what may bite there. The drop table is chosen once,
 * before the system takes over, and stays until ResetSpot; bites draw from it, and isSpecialDrop
 * compares against it. The special drop shares one cooldown ID among all spots.
 */
#include "game/minigames/fishing/FishingSpot.h"

#include "engine/animation/Animator.h"
#include "engine/models/ModelView.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/CooldownManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/minigames/fishing/FishingSystem.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>

static const std::string cooldownID = "fishing";

DESCRIBE(FishChances) { FIELDS(itemChances, useGoldenRod, usePremiumBait); }
DESCRIBE(FishingSpot)
{
    FIELDS(fishChances, specialDrop, playerFishingPos, lure, fish, fishJumpFX, interactArea, barDifficulty);
    OPERATION(InitializeSpot);
}

void FishingSpot::InitializeSpot()
{
    // The short delay lets the explanation go before the fishing begins.
    const auto beginSoon = [this] { CallLater(this, 0.1f, [this] { BeginFishingHere(); }); };
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::FishingMinigame, {this, beginSoon},
                                                   {this, &FishingSpot::BeginFishingHere});
}

void FishingSpot::BeginFishingHere()
{
    FishingSystem& game = *FishingSystem::Instance();
    // Asked here and not in InitializeSpot, since the explanation may lie between the two.
    if (game.IsPlayed())
        return;
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    // The tackle counts as it is now; changing it during the cast has no effect on what bites.
    currentDropTable = GetItemDropCollection(game.usingGoldenRod, game.usingPremiumBait);
    interactArea->SetActive(false);
    game.StartFishing(*this);
}

const ItemDropChances* FishingSpot::GetItemDropCollection(bool useGoldenRod, bool usePremiumBait) const
{
    // The special drop goes before the tackle, but its chance is only tried once the cooldown is
    // over.
    if (CooldownManager::Instance()->IsCooldownDone(cooldownID) && specialDrop.ComesNow())
        return &specialDrop;
    const auto isMeant = [&](const FishChances& table)
    { return table.useGoldenRod == useGoldenRod && table.usePremiumBait == usePremiumBait; };
    // Both flags must match exactly: a table for the golden rod alone does not serve golden rod
    // with premium bait. Without a match there is no table, and GetFishes gives null.
    const auto found = std::ranges::find_if(fishChances, isMeant);
    return found != fishChances.end() ? &*found : nullptr;
}

const BuildItem* FishingSpot::GetFishes() const
{
    return currentDropTable ? currentDropTable->GetRandomItem() : nullptr;
}

// Called for a catch only, so a special fish that escapes does not start the cooldown.
void FishingSpot::SpecialRewardClaimed() const { CooldownManager::Instance()->StartCooldown(cooldownID); }

void FishingSpot::ResetSpot()
{
    currentDropTable = nullptr;
    interactArea->SetActive(true);
}

std::vector<const BuildItem*> FishingSpot::GetRewardList() const
{
    std::vector<const BuildItem*> rewards;
    for (const FishChances& table : fishChances)
        table.AddTo(rewards);
    specialDrop.AddTo(rewards);
    return rewards;
}
