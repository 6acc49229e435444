#pragma once
#include "engine/scene/Managers.h"
#include "game/core/items/StandID.h"

#include <glm/vec2.hpp>

class CustomerScript;
class StandScript;

/// Customers of one kind.
struct RatingBasedCustomer
{
    std::vector<const SceneObject*> customerTemplates;  // any of them comes
    int requiredPopularityLevel = 0;                    // of the canteen
    int limitSpawnInThisGroup = 0;                      // there at once; 0 = any number
    bool canSpawnWhenNPCComplexityLow = true;
    std::vector<StandID> onlySpawnToThisStands;  // the first one with room; none = any stand
    bool isBonusGroup = false;                   // comes without those conditions

    void Describe(Description& description);
};

/// Brings customers while the canteen is open, and sends them away.
class CustomerSpawnerScript : public SceneInstance<CustomerSpawnerScript>
{
public:
    void Describe(Description& description) override;

    bool IsBrellineOpen() const;
    void SetBrellineOpen(bool isOpen);
    Event<bool> OnBrellineOpened;  // told false when it is closed

    /// Whoever is wanted there now, whether the canteen is open or not.
    CustomerScript& ForceSpawnCustomer(const SceneObject& original, StandScript& stand, glm::vec3 from);

    void UsirSemuaCustomer();
    void UsirSemuaCustomerBelomSampeStand();  // those who have not reached their stand yet

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    using Places = std::vector<Ref<SceneObject>>;

    void InitAfterLoad();
    bool CanSpawn() const;
    void SpawnCustomer(const Places& places);
    std::vector<int> FindGroups() const;
    bool CanSpawnFrom(int groupIdx) const;
    StandScript* FindStand(const RatingBasedCustomer& group) const;

    Places spawnPoints;
    Places despawnPoints;       // none = each leaves where he has come from
    Places spawnAtStartPoints;  // one for each who is there already when the player comes
    glm::vec2 spawnAtStartAmount{0};
    glm::vec2 custSpawnMinMaxDelay{0};  // seconds
    int maxSpawnedCustomers = 0;
    float bonusGroupSpawnChance = 0;
    std::vector<RatingBasedCustomer> customersToSpawn;

    float nextSpawnDelay = 0;
};
