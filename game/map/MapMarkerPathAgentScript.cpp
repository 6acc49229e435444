/*
 * Sends an agent with a trail from near the player towards a target, and starts it anew from her
 * current position whenever the delay has passed. SetOut does both the first start and the later
 * ones, and reads the target's position each time, so a moving target is followed too.
 */
#include "game/map/MapMarkerPathAgentScript.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

using glm::vec3;

DESCRIBE(MapMarkerPathAgentScript) { FIELDS(nmAgent, trail, restartFromPlayerDelay); }

void MapMarkerPathAgentScript::StartShowingDirection(const SceneObject& to)
{
    target = &to;
    object->SetActive(true);
    SetOut();
}

void MapMarkerPathAgentScript::StopShowingDirection() { object->SetActive(false); }

void MapMarkerPathAgentScript::OnFrame()
{
    restartTimer += Time::Delta();
    if (restartTimer > restartFromPlayerDelay)
        SetOut();
    // Dark as well once it has arrived, until the next start.
    trail->SetEmitting(hasWay && !nmAgent->HasArrived() && GameInputManager::IsPlaying());
}

/// On the ground that she sees, as far as nothing is in the way; else at her feet.
static vec3 GetStart()
{
    const PlayerScript& player = *PlayerScript::Instance();
    const vec3 here = player.playerMovementScript->controller->GetFeet();
    const float look = player.playerCamera->object->GetAngles().y;
    // Tries straight ahead first, then 25 degrees to either side, and at each angle 4.5 metres
    // before 3.3. The first spot with a free way wins.
    for (const float aside : {0, 25, -25})  // degrees
        for (const float ahead : {4.5f, 3.3f})
            if (const vec3 there = here + RotationOf({0, look + aside, 0}) * vec3(0, 0, ahead);
                Navigation::IsWayFree(here, there))
                return there;
    return here;
}

void MapMarkerPathAgentScript::SetOut()
{
    constexpr float near = 30;  // metres
    restartTimer = 0;
    // The target may stand off the walkable ground. If nothing walkable is near it, goal is its
    // own position and hasWay keeps the trail dark.
    const auto reachable = Navigation::FindNearest(target->GetPosition(), near);
    hasWay = reachable.has_value();
    goal = reachable.value_or(target->GetPosition());
    if (!PlayerScript::HasInstance())
        return;
    // Moves the agent first, so that it heads for the goal from its new start.
    nmAgent->Warp(GetStart());
    nmAgent->SetDestination(goal);
}
