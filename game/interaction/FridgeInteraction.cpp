#include "game/interaction/FridgeInteraction.h"

#include "engine/scene/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(FridgeInteraction)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(itemID, itemDrop, rumahScenes, onOpened);
}

static void Refuse(const std::string& reason)
{
    PopupTextManager::Instance()->ShowTopPopUp(reason);
    AudioManager::Instance()->PlaySFX("duck");
}

void FridgeInteraction::Execute()
{
    if (std::ranges::count(rumahScenes, World::GetSceneName(), &SceneName::name) == 0)
        return PopupTextManager::Instance()->ShowTopPopUp("cant-interact-here");
    onOpened.Raise();
    if (!CooldownManager::Instance()->IsCooldownDone(itemID))
        return Refuse("interact-item-fail");
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull())
        return Refuse("popup-inventory-full");
    GiveRandomItem();
}

void FridgeInteraction::GiveRandomItem() const
{
    const BuildItem* const item = itemDrop.GetRandomItem();
    if (!item)
        return;
    InventoryManager::Instance()->globalBag.AddItem(*item, {.notify = true});
    CooldownManager::Instance()->StartCooldown(itemID);
    AudioManager::Instance()->PlaySFX("buy-item");
    OfflineDataManager::Instance()->SaveAllData();
}
