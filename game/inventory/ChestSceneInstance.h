#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

class Chest;
struct ChestSaveData;

/// Saves what lies in the chests of its scene.
class ChestSceneInstance : public SceneInstance<ChestSceneInstance>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    void LoadListChest(const std::vector<ChestSaveData>& saved);
    void LoadChest(Chest& chest, const std::vector<ChestSaveData>& saved);  // one that appears later
    std::vector<ChestSaveData> SaveListChest() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

private:
    std::vector<Ref<Chest>> listChest;  // that have their things; of others the save knows better what is in them
};
