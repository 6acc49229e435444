/*
 * Links the steps of a way through the order of siblings and picks places beside it where a
 * pedestrian may stop. ChooseStop goes through the running waypoints, filters them by IsFree and
 * IsOnTheWay, and writes the pedestrian into the one it returns. From then on IsFree refuses that
 * place to others, until RemoveStoppedPed is called.
 */
#include "game/world/Waypoint.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/RangeRandom.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/Seat.h"
#include "game/world/Pedestrian.h"

using glm::vec3;

namespace Ombrith
{
DESCRIBE(Waypoint)
{
    FIELDS(IsTeleport, canPedestrianStopHere, isSkipIdlePos, pedestrianStopChance, pedestrianStopRandomDur, whileHere,
           takesAway);
    if (const std::string fault = takesAway.empty() ? "" : Looks::Models().FindFault(takesAway, {}); !fault.empty())
        description.ReportFault(fault);
}

Waypoint* Waypoint::GetNextWaypoint() const
{
    const auto& steps = object->GetParent()->GetChildren();
    const std::size_t next = object->GetSiblingIndex() + 1;
    // Also null if the next sibling has no Waypoint, which ends the way there.
    return next < steps.size() ? steps[next]->GetComponent<Waypoint>() : nullptr;
}

Waypoint* Waypoint::ChooseStop(Pedestrian& pedestrian, vec3 from, vec3 to)
{
    Waypoint* nearest = nullptr;
    const auto distance = [&](const Waypoint& stop) { return glm::distance(stop.object->GetPosition(), from); };
    // Every suitable place makes its own draw before distances are compared, so a farther one can
    // win when the nearer one fails its draw. A chance of 25 becomes 0.25.
    for (Waypoint* stop : GetRunning())
        if (stop && stop->IsFree() && stop->IsOnTheWay(from, to) && Chance::Happens(stop->pedestrianStopChance / 100)
            && (!nearest || distance(*stop) < distance(*nearest)))
            nearest = stop;
    if (nearest)
        nearest->stoppedPedestrian = &pedestrian;
    return nearest;
}

bool Waypoint::IsFree() const
{
    const auto* const seat = object->GetComponent<Seat>();
    return canPedestrianStopHere && !isSkipIdlePos && !stoppedPedestrian && (!seat || seat->IsFree())
           && !NPCQuestUtility::IsRoomNeeded(object->GetPosition());
}

void Waypoint::RemoveStoppedPed() { stoppedPedestrian = nullptr; }

/// It is hardly longer that way, and she comes nearer to where she goes.
bool Waypoint::IsOnTheWay(vec3 from, vec3 to) const
{
    constexpr float detour = 2, progress = 1;  // metres
    const vec3 place = object->GetPosition();
    const float whole = glm::distance(from, to), rest = glm::distance(place, to);
    // Going 10 metres, a place halfway and 3 metres aside makes about 11.7 metres, which is under
    // 12 and allowed; 4 metres aside makes about 12.8 and is not. The second condition refuses
    // places that bring her no more than a metre nearer, such as one right beside her.
    return glm::distance(from, place) + rest < whole + detour && rest + progress < whole;
}

float Waypoint::PedestrianStopDur() const { return RangeRandom::RandomFloat(pedestrianStopRandomDur); }
}  // namespace Ombrith
