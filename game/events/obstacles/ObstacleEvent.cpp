/*
 * Keeps the list of children in an event, from Spawn until DespawnNPC takes the last one out and
 * the event is cleared.
 */
#include "game/events/obstacles/ObstacleEvent.h"

#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/core/Deed.h"
#include "game/events/obstacles/ObstacleKid.h"
#include "game/services/achievements/AchievementManager.h"

#include <utility>

DESCRIBE(ObstacleEvent)
{
    EventBaseClass::Describe(description);
    FIELDS(SpawnPos, type, achievements);
}

void ObstacleEvent::Initialize() { isCounted = false; }

ObstacleKid& ObstacleEvent::Spawn(const SceneObject& original, const SceneObject& at)
{
    auto& kid = *Bring(original, at).GetComponent<ObstacleKid>();
    // The child needs its event and its way home before it can leave or be caught.
    kid.Spawned(*this, at);
    spawnedNPCs.push_back(&kid);
    return kid;
}

void ObstacleEvent::CountCatch()
{
    // Catching the second fighter, or the same thief again, adds nothing until Initialize clears
    // the mark.
    if (std::exchange(isCounted, true))
        return;
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
    if (type == PetObstacleType::PencuriObstacle)
        Deeds::done.Raise(Deed::Catch, "");
}

void ObstacleEvent::DespawnNPC(ObstacleKid& kid)
{
    std::erase(spawnedNPCs, Ref<ObstacleKid>(&kid));
    World::Destroy(kid.object);
    if (spawnedNPCs.empty())
        EventCleared();
}
