/*
 * Starts and ends climbing and turns places into heights along the ladder. Heights run from
 * pathOffset along the ladder's own up direction, so they also hold for one that leans. Execute
 * toggles between climbing and not, while TryClimb can only begin.
 */
#include "game/player/body/Ladder.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <glm/glm.hpp>

DESCRIBE(Ladder)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(pathLength, pathOffset, topPoint, bottomPoint, climbSound, climbingSound);
    OPERATION(TryClimb);
}

void Ladder::Execute()
{
    PlayerMovement& she = *Player::instance->controller;
    if (she.climbing)
        she.StopClimbing();
    else if (topPoint && bottomPoint)
        she.Climb(*this);
    else
        LogError("{} cannot be climbed without a topPoint and a bottomPoint", object->name);
}

bool Ladder::IsOffered() const { return !Player::instance->controller->climbing; }

/// From below she comes the way it looks, from above the other way.
void Ladder::TryClimb()
{
    constexpr float straight = 0.7f;
    // For unit directions this is 1 when she faces the same way as the ladder and -1 when
    // opposite; 0.7 allows about 45 degrees to either side.
    const float way = glm::dot(Player::instance->object->GetForward(), object->GetForward());
    if (IsOffered() && std::abs(way) > straight)
        Execute();
}

glm::vec3 Ladder::GetUp() const { return object->GetRotation() * glm::vec3(0, 1, 0); }

float Ladder::GetHeight(glm::vec3 place) const
{
    return glm::clamp(glm::dot(place - object->ToWorld(pathOffset), GetUp()), 0.0f, pathLength);
}

// Uses both end points without a check, so it may only be called for a ladder that has them, as
// Execute ensures before she climbs.
glm::vec3 Ladder::GetGrip(glm::vec3 feet) const
{
    constexpr float inward = 0.4f;
    const float lowest = GetHeight(bottomPoint->GetPosition()) + inward;
    const float highest = GetHeight(topPoint->GetPosition()) - inward;
    // With end points at heights 0 and 3, feet at 2.9 grip at 2.6. The lower limit is applied
    // last, so it wins if the points are less than 0.8 apart.
    return object->ToWorld(pathOffset) + GetUp() * std::max(std::min(GetHeight(feet), highest), lowest);
}

const SceneObject* Ladder::FindExit(glm::vec3 feet) const
{
    constexpr float near = 0.05f;
    if (!topPoint || !bottomPoint)
        return nullptr;
    // Heights are clamped to pathLength, so without the small margin a top point at the very end
    // of the path could never be passed.
    if (GetHeight(feet) > GetHeight(topPoint->GetPosition()) - near)
        return topPoint.Get();
    return GetHeight(feet) < GetHeight(bottomPoint->GetPosition()) + near ? bottomPoint.Get() : nullptr;
}
