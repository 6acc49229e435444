#pragma once
#include "engine/scene/Managers.h"

class BuildItem;

/// Lets customers leave litter behind, now and then, and knows where litter counts.
class SpawnTrashScript : public SceneInstance<SpawnTrashScript>
{
public:
    void Describe(Description& description) override;

    void TrySpawnTrash();  // a customer leaves
    void SpawnTrash() const;
    bool IsTrashWithinRadius(glm::vec3 place) const;

private:
    glm::vec3 FindSpot() const;

    float delaySpawnTrash = 300;                           // seconds from one to the next, at least
    float spawnChance = 0.1f, spawnModifiedChance = 0.1f;  // the second one if pupils respect the canteen
    std::vector<const BuildItem*> trashesToSpawn;
    std::vector<Ref<SceneObject>> spawnPositionsInside;

    glm::vec3 trashDetectionAreaBoundaryUpperLeft{0}, trashDetectionAreaBoundaryBottomRight{0};  // seen on a map
    float trashDetectionMaxHeight = 0;                                                           // above the first

    bool canSpawnTrash = true;
};
