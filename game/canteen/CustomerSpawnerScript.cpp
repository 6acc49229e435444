/*
 * Brings customers to the stands and sends them away. Once the game is initialised a first batch
 * is placed; after that OnFrame counts a delay down and has SpawnCustomer draw a group, find it a
 * stand and draw a template. Both ways ask CanSpawn first and end in ForceSpawnCustomer, which
 * sets no conditions itself. Whether the canteen is open is kept in OfflineDataManager, not here.
 */
#include "game/canteen/CustomerSpawnerScript.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/RangeRandom.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"

#include <ranges>

DESCRIBE(RatingBasedCustomer)
{
    FIELDS(customerTemplates, requiredPopularityLevel, limitSpawnInThisGroup, canSpawnWhenNPCComplexityLow,
           onlySpawnToThisStands, isBonusGroup);
}
DESCRIBE(CustomerSpawnerScript)
{
    FIELDS(spawnPoints, despawnPoints, spawnAtStartPoints, spawnAtStartAmount, custSpawnMinMaxDelay,
           maxSpawnedCustomers, bonusGroupSpawnChance, customersToSpawn, OnBrellineOpened);
}

template <class Visitor> static void ForEachCustomer(const Visitor& visit)
{
    for (CustomerScript* customer : CustomerScript::GetRunning())
        if (customer)
            visit(*customer);
}

void CustomerSpawnerScript::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &CustomerSpawnerScript::InitAfterLoad);
}

void CustomerSpawnerScript::InitAfterLoad()
{
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &CustomerSpawnerScript::UsirSemuaCustomerBelomSampeStand);
    SetBrellineOpen(IsBrellineOpen());  // everybody learns how it was left
    if (!CanSpawn())
        return;
    const int amount = RangeRandom::RandomInt(spawnAtStartAmount + glm::vec2(0, 1));  // both ends may come
    // Each place is used once at most: an amount of 5 with 3 places brings no more than 3
    // customers. CanSpawn was asked once for the whole batch.
    for (const Ref<SceneObject>& place : spawnAtStartPoints | std::views::take(amount))
        SpawnCustomer({place});
}

bool CustomerSpawnerScript::IsBrellineOpen() const { return OfflineDataManager::Instance()->isBrellineOpen; }

void CustomerSpawnerScript::SetBrellineOpen(bool isOpen)
{
    OfflineDataManager::Instance()->isBrellineOpen = isOpen;
    OnBrellineOpened.Raise(isOpen);
}

void CustomerSpawnerScript::UsirSemuaCustomer()
{
    // Those on their way to a chair or sitting on it leave angrily, which costs respect.
    ForEachCustomer([](CustomerScript& customer) { customer.CustomerDiusir(/*runs*/ true); });
}

void CustomerSpawnerScript::UsirSemuaCustomerBelomSampeStand()
{
    const auto sendAway = [](CustomerScript& customer)
    {
        // Whoever already queues, eats or leaves is let be.
        if (customer.state == CustomerState::WalkToStand)
            customer.CustomerDiusir(/*runs*/ false);
    };
    ForEachCustomer(sendAway);
}

bool CustomerSpawnerScript::CanSpawn() const
{
    int customers = 0;
    ForEachCustomer([&](const CustomerScript&) { ++customers; });
    return customers < maxSpawnedCustomers && DayNightManager::IsDay() && IsBrellineOpen()
           && !QuestManager::Instance()->isInTutorial && !EventObstacleManager::IsBerantemActive();
}

void CustomerSpawnerScript::OnFrame()
{
    if (!CanSpawn())
        return;
    // The delay stands still while CanSpawn says no. It starts at 0, so the first customer is
    // tried in the first frame that allows it.
    nextSpawnDelay -= Time::Delta();
    if (nextSpawnDelay > 0)
        return;
    // Drawn anew even if nobody can be placed, so the next try has to wait as well.
    nextSpawnDelay = RangeRandom::RandomFloat(custSpawnMinMaxDelay);
    SpawnCustomer(spawnPoints);
}

void CustomerSpawnerScript::SpawnCustomer(const Places& places)
{
    std::vector<int> groups = FindGroups();
    // A group for which no stand is found is struck out and another drawn: from 0, 2 and 5, a
    // failed 2 leaves 0 and 5. The erasing goes by value, not by position, and the loop ends when
    // no group is left.
    while (!groups.empty())
    {
        const int groupIdx = Chance::OneOf(groups);
        if (StandScript* const stand = FindStand(customersToSpawn[groupIdx]))
        {
            const SceneObject& original = *Chance::OneOf(customersToSpawn[groupIdx].customerTemplates);
            ForceSpawnCustomer(original, *stand, Chance::OneOf(places)->GetPosition()).customerGroupIdx = groupIdx;
            return;
        }
        std::erase(groups, groupIdx);
    }
}

CustomerScript& CustomerSpawnerScript::ForceSpawnCustomer(const SceneObject& original, StandScript& stand,
                                                          glm::vec3 from)
{
    SceneObject* const made = World::Instantiate(original, {.parent = object, .position = from});
    auto& customer = *made->GetComponent<CustomerScript>();
    customer.Spawned(stand, despawnPoints.empty() ? from : Chance::OneOf(despawnPoints)->GetPosition());
    return customer;
}

/// One of the two pools that groups belong to.
std::vector<int> CustomerSpawnerScript::FindGroups() const
{
    std::vector<int> regular, bonus;
    for (int i = 0; i < static_cast<int>(customersToSpawn.size()); ++i)
    {
        const RatingBasedCustomer& group = customersToSpawn[i];
        // Left out here because SpawnCustomer draws a template without checking that there is one.
        if (group.customerTemplates.empty())
            continue;
        if (group.isBonusGroup)
            bonus.push_back(i);
        else if (CanSpawnFrom(i))
            regular.push_back(i);
    }
    // Bonus groups get their turn by chance, or whenever no regular one qualifies; a chance of 0.1
    // lets them in about one time in ten. If both pools are empty, so is the result, and
    // SpawnCustomer does nothing.
    return regular.empty() || (!bonus.empty() && Chance::Happens(bonusGroupSpawnChance)) ? bonus : regular;
}

bool CustomerSpawnerScript::CanSpawnFrom(int groupIdx) const
{
    const RatingBasedCustomer& group = customersToSpawn[groupIdx];
    int customers = 0;
    // The comparison adds 1 for each customer of this group. With a limit of 2, two who are
    // present leave no room for a third.
    ForEachCustomer([&](const CustomerScript& customer) { customers += customer.customerGroupIdx == groupIdx; });
    const bool hasRoom = group.limitSpawnInThisGroup <= 0 || customers < group.limitSpawnInThisGroup;
    const bool isSimpleEnough = group.canSpawnWhenNPCComplexityLow || OfflineDataManager::Instance()->npcComplexity > 0;
    return hasRoom && isSimpleEnough
           && PopularityRankManager::Instance()->IsRequiredLevelMet(group.requiredPopularityLevel);
}

StandScript* CustomerSpawnerScript::FindStand(const RatingBasedCustomer& group) const
{
    const StandManager& stands = *StandManager::Instance();
    if (group.onlySpawnToThisStands.empty())
        return stands.GetRandomStandEmptyQueue();
    // The list is an order of preference: the second stand gets customers only while the first is
    // full or not found.
    for (const std::string& id : group.onlySpawnToThisStands)
        if (StandScript* const stand = stands.GetStand(id); stand && !stand->IsQueueFull())
            return stand;
    return nullptr;
}
