/*
 * Fills its slots from the saved records with its chestID and opens the chest screen when used.
 * ChestSceneInstance loads the chests it finds in the scene; OnStarted asks it to load one that
 * comes later.
 */
#include "game/inventory/Chest.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/inventory/ChestSceneInstance.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(Chest)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(chestID, maxSlotAmount);
    DescribeFields(description, *this, "OnItemsChanged", slots.OnChanged);
}

/// One that appears later than its scene.
void Chest::OnStarted()
{
    if (!hasLoaded && GameManager::HasSceneLoaded() && ChestSceneInstance::HasInstance())
        ChestSceneInstance::Instance()->LoadChest(*this, OfflineDataManager::Instance()->chestDataList);
}

void Chest::LoadItems(const std::vector<ChestSaveData>& saved)
{
    hasLoaded = true;
    // The slots begin with no places, so without this step loading would append the items and lose
    // their saved positions.
    slots.SetAmount(maxSlotAmount);
    for (const ChestSaveData& data : saved)
        if (data.ChestID == chestID)
            slots.LoadListItem(data.ListChestItem);
}

void Chest::Execute() { GameUIScreensManager::Instance()->OpenChestScreen(*this); }
