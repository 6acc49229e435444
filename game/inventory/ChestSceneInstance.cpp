#include "game/inventory/ChestSceneInstance.h"

#include "engine/scene/Describe.h"
#include "game/inventory/Chest.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedItems.h"

DESCRIBE(ChestSceneInstance) {}

static std::vector<Chest*> FindChests() { return World::FindAll<Chest>(/*alsoInactive*/ true); }

void ChestSceneInstance::ReadSave(OfflineDataManager& save) { LoadListChest(save.chestDataList); }
void ChestSceneInstance::WriteSave(OfflineDataManager& save) const { save.MergeChests(SaveListChest()); }

void ChestSceneInstance::LoadListChest(const std::vector<ChestSaveData>& saved)
{
    for (Chest* chest : FindChests())
        chest->LoadItems(saved);
}

std::vector<ChestSaveData> ChestSceneInstance::SaveListChest() const
{
    std::vector<ChestSaveData> saved;
    for (const Chest* chest : FindChests())
        if (chest->HasLoaded())
            saved.push_back({chest->chestID, chest->slots.SaveListItem()});
    return saved;
}
