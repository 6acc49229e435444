#include "game/canteen/CustomerSpawnerScript.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/RangeRandom.h"

#include <algorithm>

DESCRIBE(CustomerSpawnerScript) { FIELDS(maxSpawnedCustomers, custSpawnMinMaxDelay, spawnPoints, customerTemplates); }

void CustomerSpawnerScript::OnFrame()
{
    const auto& all = CustomerScript::GetRunning();
    const int alive = static_cast<int>(all.size() - std::ranges::count(all, nullptr));
    if (alive >= maxSpawnedCustomers || (nextSpawnDelay -= Time::Delta()) > 0)
        return;
    nextSpawnDelay = RangeRandom::RandomFloat(custSpawnMinMaxDelay);
    SpawnCustomer();
}

void CustomerSpawnerScript::SpawnCustomer()
{
    std::vector<StandScript*> free;
    for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
        if (!stand->IsQueueFull())
            free.push_back(stand.Get());
    if (free.empty())
        return;
    StandScript& stand = *Chance::OneOf(free);
    const SceneObject& door = *Chance::OneOf(spawnPoints);
    SceneObject* const made =
        World::Instantiate(*Chance::OneOf(customerTemplates), {.parent = object, .position = door.GetPosition()});
    auto& customer = *made->GetComponent<CustomerScript>();
    stand.CustomerSpawned(customer);
    customer.Spawned(stand, door);
}
