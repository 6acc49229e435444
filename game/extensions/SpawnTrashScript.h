#pragma once
#include "engine/scene/Managers.h"

class BuildItem;

/// Lets customers leave litter behind, now and then.
class SpawnTrashScript : public SceneInstance<SpawnTrashScript>
{
public:
    void Describe(Description& description) override;
    void TrySpawnTrash();

private:
    float delaySpawnTrash = 300, spawnChance = 0.1f;
    std::vector<const BuildItem*> trashesToSpawn;
    std::vector<Ref<SceneObject>> spawnPositionsInside;
    bool canSpawnTrash = true;
};
