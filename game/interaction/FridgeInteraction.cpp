/*
 * Gives a random item to the player at home, then makes her wait. Execute goes through the
 * refusals in order, place, cooldown and room in the bag, and GiveRandomItem does the rest.
 */
#include "game/interaction/FridgeInteraction.h"

#include "engine/scene/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(FridgeInteraction)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(itemID, itemDrop, rumahScenes, onOpened);
}

void FridgeInteraction::Execute()
{
    if (!World::IsInOneOf(rumahScenes))
        return PopupTextManager::Instance()->Refuse("cant-interact-here");
    onOpened.Raise();
    if (!CooldownManager::Instance()->IsCooldownDone(itemID))
        return PopupTextManager::Instance()->Refuse("interact-item-fail");
    // Checked before anything is drawn: a full bag costs her no cooldown, and she can come back as
    // soon as she has room.
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    GiveRandomItem();
}

void FridgeInteraction::GiveRandomItem() const
{
    const BuildItem* const item = itemDrop.GetRandomItem();
    // If the draw yields nothing, no cooldown starts and nothing is saved.
    if (!item)
        return;
    InventoryManager::Instance()->globalBag.AddItem(*item, {.notify = true});
    CooldownManager::Instance()->StartCooldown(itemID);
    AudioManager::Instance()->PlaySFX("buy-item");
    // Comes last, so that the new item and the started cooldown are both set by then.
    OfflineDataManager::Instance()->SaveAllData();
}
