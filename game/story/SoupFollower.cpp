/*
 * Checks in each frame whether the soup is active and the player near enough to smell it. If so,
 * he follows her with the agent, otherwise he stops where he is. When both are near the table, he
 * stops for good and the component switches itself off.
 */
#include "game/story/SoupFollower.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"

#include <utility>

DESCRIBE(SoupFollower)
{
    FIELDS(soup, table, onComing, onLost, onArrived);
    OPERATION(GetUp);
}

void SoupFollower::OnCreated()
{
    constexpr int sits = 2;
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    animator->Set("IdleType", sits);
}

void SoupFollower::OnFrame()
{
    constexpr float smellsUpTo = 5, near = 2.6f;
    const PlayerScript& player = *PlayerScript::Instance();
    const glm::vec3 place = object->GetPosition(), end = table->GetPosition();
    const bool smellsIt = soup->IsActive() && player.GetDistanceTo(place) < smellsUpTo;
    // exchange stores the new value and compares the old one, so the events come only on a change,
    // and isComing already tells which of them.
    if (std::exchange(isComing, smellsIt) != smellsIt)
        (isComing ? onComing : onLost).Raise();
    if (!isComing || !GameInputManager::IsPlaying())
        return Stay();
    ComeAlong();
    if (glm::length(glm::vec2(end.x - place.x, end.z - place.z)) < near && player.GetDistanceTo(end) < near)
    {
        GetUp();
        // Raised after GetUp, so that listeners find him standing and no longer following.
        onArrived.Raise();
    }
}

void SoupFollower::GetUp()
{
    Stay();
    animator->Set("IdleType", 0);
    // Without this, the next OnFrame could set him walking again.
    SetEnabled(false);
}

void SoupFollower::ComeAlong()
{
    constexpr float polite = 1.3f;  // metres behind her
    const PlayerScript& player = *PlayerScript::Instance();
    animator->Set("IdleType", 0);
    // Close behind her he stands still, instead of walking into her.
    if (player.GetDistanceTo(object->GetPosition()) < polite)
        return Stay();
    agent->SetEnabled(true);
    agent->SetDestination(player.object->GetPosition());
    animator->Set("MoveState", 0.5f);
}

void SoupFollower::Stay()
{
    agent->SetEnabled(false);
    animator->Set("MoveState", 0);
}
