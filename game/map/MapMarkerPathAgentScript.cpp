#include "game/map/MapMarkerPathAgentScript.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"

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
    trail->SetEmitting(!nmAgent->HasArrived());
}

/// A few steps ahead of her, where she looks, unless something is in the way.
static vec3 GetStart()
{
    constexpr float ahead = 2.5f, feet = -0.75f;  // metres, from her middle
    const PlayerScript& player = *PlayerScript::Instance();
    const vec3 look = player.playerCamera->object->GetForward();
    const vec3 here = player.object->GetPosition() + vec3(0, feet, 0);
    const vec3 there = here + glm::normalize(vec3(look.x, 0, look.z + 0.001f)) * ahead;
    return Navigation::IsWayFree(here, there) ? there : here;
}

void MapMarkerPathAgentScript::SetOut()
{
    constexpr float near = 30;  // metres
    restartTimer = 0;
    goal = Navigation::FindNearest(target->GetPosition(), near).value_or(target->GetPosition());
    if (!PlayerScript::HasInstance())
        return;
    nmAgent->Warp(GetStart());
    nmAgent->SetDestination(goal);
}
