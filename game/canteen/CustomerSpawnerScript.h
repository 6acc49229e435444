#pragma once
#include "engine/scene/Managers.h"

/// Brings customers from outside while the canteen is open.
class CustomerSpawnerScript : public SceneInstance<CustomerSpawnerScript>
{
public:
    void Describe(Description& description) override;
    void SpawnCustomer();

    int maxSpawnedCustomers = 20;
    std::vector<Ref<SceneObject>> spawnPoints;
    std::vector<const SceneObject*> customerTemplates;
    glm::vec2 custSpawnMinMaxDelay{1, 3};

protected:
    void OnFrame() override;

private:
    float nextSpawnDelay = 0;
};
