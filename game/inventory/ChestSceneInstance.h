#pragma once
#include "engine/scene/Managers.h"

struct ChestSaveData;

/// Saves what lies in the chests of its scene.
class ChestSceneInstance : public SceneInstance<ChestSceneInstance>
{
public:
    void Describe(Description& description) override;

    void LoadListChest(const std::vector<ChestSaveData>& saved);
    std::vector<ChestSaveData> SaveListChest() const;
};
