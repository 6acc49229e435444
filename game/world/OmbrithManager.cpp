/*
 * Keeps a number of pooled pedestrians on the ways below this object, depending on the hour. Begin
 * registers the pools and fills the street once; after that OnFrame works on a timer, sending far
 * people back and then adding at most one. Both ways of adding end in SpawnPedestrian, which
 * chooses a kind, takes an object from its pool and hands it to Pedestrian::Come. Until Begin has
 * switched the crowd on, OnFrame does nothing.
 */
#include "game/world/OmbrithManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"
#include "game/core/InSight.h"
#include "game/core/ObjectPoolManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/world/Pedestrian.h"
#include "game/world/Waypoint.h"

#include <algorithm>

using glm::vec3;

DESCRIBE(PedestrianKind) { FIELDS(original, hours, share); }
DESCRIBE(OmbrithManager) { FIELDS(pedestrians, maxSpawnLimit, busyness, timeDelayMin, timeDelayMax, reach); }

void OmbrithManager::OnStarted() { GameManager::WaitUntilInitialize(this, &OmbrithManager::Begin); }

void OmbrithManager::Begin()
{
    isCrowdEnabled = OfflineDataManager::Instance()->npcComplexity > 0;
    if (!isCrowdEnabled)
        return;
    // The pool is named after the original, and SpawnPedestrian asks for it by that same name, so
    // the two must change together.
    for (const PedestrianKind& kind : pedestrians)
        ObjectPoolManager::Instance()->RegisterPool({.Name = kind.original->name, .Template = kind.original});
    SpawnInitialPedestrians();
}

bool OmbrithManager::IsInReach(vec3 place) const
{
    return reach == 0 || PlayerScript::Instance()->GetDistanceTo(place) < reach;
}

void OmbrithManager::SendAwayWhoIsFar() const
{
    // Somebody must be both out of reach and hidden to go. With a reach of 0 everybody counts as
    // in reach, so nobody is sent away here.
    for (const Pedestrian* const pedestrian : Pedestrian::GetRunning())
        if (pedestrian && !IsInReach(pedestrian->object->GetPosition()) && IsHidden(pedestrian->object->GetPosition()))
            ObjectPoolManager::Instance()->BackToPool(pedestrian->object);
}

/// When the player comes, the street is full of people who have been on their way for a while.
void OmbrithManager::SpawnInitialPedestrians()
{
    // Any step with a next one will do here, hidden or not, unlike in SpawnAtHiddenSpawnPoint.
    std::vector<Ombrith::Waypoint*> places;
    for (const auto& way : object->GetChildren())
        for (Ombrith::Waypoint* step : way->GetComponentsInChildren<Ombrith::Waypoint>())
            if (step->GetNextWaypoint() && IsInReach(step->object->GetPosition()))
                places.push_back(step);
    while (CanSpawnPedi() && !places.empty())
    {
        // This refers to the slot in the list, so the spawn has to come before the swap puts
        // another step there. Dropping the used step gives each place one person at most, and ends
        // the loop even when no kind is out at this hour.
        Ombrith::Waypoint*& place = Chance::OneOf(places);
        SpawnPedestrian(*place);
        std::swap(place, places.back());
        places.pop_back();
    }
}

void OmbrithManager::OnFrame()
{
    if (!isCrowdEnabled)
        return;
    // The timer begins at 0, so the first try comes in the first frame after the crowd is switched
    // on.
    spawnTimer -= Time::Delta();
    if (spawnTimer > 0)
        return;
    spawnTimer = Chance::Number(timeDelayMin, timeDelayMax);
    SendAwayWhoIsFar();
    if (CanSpawnPedi())
        SpawnAtHiddenSpawnPoint();
}

bool OmbrithManager::CanSpawnPedi() const
{
    const auto isThere = [](const Pedestrian* pedestrian) { return pedestrian != nullptr; };
    const auto hour = static_cast<std::size_t>(DayNightManager::Instance()->timeOfDay);
    const float share = hour < busyness.size() ? busyness[hour] : 1;
    // Hours without an entry in busyness count as 1. With a limit of 20 and a share of 0.5, people
    // are added while fewer than 10 are there; empty entries in the list are not counted.
    return std::ranges::count_if(Pedestrian::GetRunning(), isThere) < share * maxSpawnLimit;
}

void OmbrithManager::SpawnAtHiddenSpawnPoint()
{
    std::vector<Ombrith::Waypoint*> hidden;
    for (const auto& way : object->GetChildren())
        for (Ombrith::Waypoint* step : way->GetComponentsInChildren<Ombrith::Waypoint>())
        {
            const vec3 place = step->object->GetPosition();
            const bool isBegin = step->object->GetSiblingIndex() == 0, canBegin = step->GetNextWaypoint();
            // With a reach of 0 people start at the first step of a way. Otherwise the middle of a
            // way will do too, since its beginning may be far from the player.
            if ((isBegin || reach > 0) && canBegin && IsInReach(place) && IsHidden(place))
                hidden.push_back(step);
        }
    if (!hidden.empty())
        SpawnPedestrian(*Chance::OneOf(hidden));
}

void OmbrithManager::SpawnPedestrian(Ombrith::Waypoint& at)
{
    const SceneObject* const original = ChooseKind();
    if (!original)
        return;
    // The next step is used without a check, so callers must pass a step that has one, as both
    // lists of places ensure.
    const vec3 place = at.object->GetPosition(), way = at.GetNextWaypoint()->object->GetPosition() - place;
    SceneObject* const pedestrian = ObjectPoolManager::Instance()->SpawnFromPool(
        original->name, /*isActive*/ true, object, place, {0, GetHeading(way), 0});
    pedestrian->GetComponent<Pedestrian>()->Come(at);
}

const SceneObject* OmbrithManager::ChooseKind() const
{
    // Kinds outside their hours are left out before the draw. If none remains, the null tells
    // SpawnPedestrian to add nobody.
    std::vector<const PedestrianKind*> awake;
    for (const PedestrianKind& kind : pedestrians)
        if (DayNightManager::Instance()->IsCurrentTimeWithinRange(kind.hours))
            awake.push_back(&kind);
    return awake.empty() ? nullptr : Chance::OneByShare(awake, &PedestrianKind::share)->original;
}
