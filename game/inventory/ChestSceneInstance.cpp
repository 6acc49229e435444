/*
 * Carries chest contents between the scene and the save. Reading fills the chests found and lists
 * them; writing merges the contents of the listed ones into the save.
 */
#include "game/inventory/ChestSceneInstance.h"

#include "engine/scene/Describe.h"
#include "game/inventory/Chest.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedItems.h"

DESCRIBE(ChestSceneInstance) {}

void ChestSceneInstance::ReadSave(OfflineDataManager& save) { LoadListChest(save.chestDataList); }
void ChestSceneInstance::WriteSave(OfflineDataManager& save) const { save.MergeChests(SaveListChest()); }

void ChestSceneInstance::LoadListChest(const std::vector<ChestSaveData>& saved)
{
    listChest.clear();
    for (Chest* const chest : World::FindAll<Chest>(/*alsoInactive*/ true))
        LoadChest(*chest, saved);
}

void ChestSceneInstance::LoadChest(Chest& chest, const std::vector<ChestSaveData>& saved)
{
    chest.LoadItems(saved);
    // A chest is listed only once it is filled, so an unloaded one is not written out as empty.
    listChest.push_back(&chest);
}

std::vector<ChestSaveData> ChestSceneInstance::SaveListChest() const
{
    std::vector<ChestSaveData> saved;
    // A reference may have become null since the chest was listed.
    for (const Ref<Chest>& chest : listChest)
        if (chest)
            saved.push_back({chest->chestID, chest->slots.SaveListItem()});
    return saved;
}
