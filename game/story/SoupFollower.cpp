#include "game/story/SoupFollower.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"

#include <utility>

DESCRIBE(SoupFollower) { FIELDS(soup, table, onArrived); }

void SoupFollower::OnCreated()
{
    constexpr int sits = 2;
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    animator->Set("IdleType", sits);
}

static float WayBetween(const SceneObject& one, const SceneObject& other)
{
    const glm::vec3 way = one.GetPosition() - other.GetPosition();
    return glm::length(glm::vec2(way.x, way.z));
}

void SoupFollower::OnFrame()
{
    constexpr float smellsUpTo = 5, near = 2.6f;
    const SceneObject& player = *PlayerScript::Instance()->object;
    if (hasArrived || !soup->IsActive() || !GameInputManager::IsPlaying() || WayBetween(*object, player) > smellsUpTo)
        return Stay();
    ComeAlong();
    if (WayBetween(*object, *table) < near && WayBetween(player, *table) < near)
    {
        hasArrived = true;
        onArrived.Raise();
    }
}

void SoupFollower::ComeAlong()
{
    constexpr float polite = 1.3f;  // metres behind her
    const SceneObject& player = *PlayerScript::Instance()->object;
    animator->Set("IdleType", 0);
    if (WayBetween(*object, player) < polite)
        return Stay();
    agent->SetEnabled(true);
    agent->SetDestination(player.GetPosition());
    animator->Set("MoveState", 0.5f);
}

void SoupFollower::Stay()
{
    agent->SetEnabled(false);
    animator->Set("MoveState", 0);
}
