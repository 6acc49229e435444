#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

struct ChestSaveData;

/// Saves what lies in the chests of its scene.
class ChestSceneInstance : public SceneInstance<ChestSceneInstance>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    void LoadListChest(const std::vector<ChestSaveData>& saved);
    std::vector<ChestSaveData> SaveListChest() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;
};
