/*
 * Keeps somebody in front of the player from Begin until End, and has him warn people who come too
 * close. Each frame of play finds a spot ahead of her view, moves him towards it, turns him and
 * counts down to the next warning. He is placed directly, so his pace and his animation are both
 * worked out here.
 */
#include "game/story/Escort.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>

using glm::vec3;

DESCRIBE(Escort)
{
    FIELDS(warning, onWarned);
    OPERATION(Begin);
    OPERATION(End);
}

void Escort::OnCreated() { animator = object->GetComponent<Animator>(); }
void Escort::Begin() { isOnDuty = true; }

void Escort::End()
{
    isOnDuty = false;
    // OnFrame leaves the animator alone from now on, so he would go on walking on the spot.
    animator->Set("MoveState", 0);
}

void Escort::OnFrame()
{
    if (!isOnDuty || !GameInputManager::IsPlaying())
        return;
    constexpr float ahead = 1.5f, fastest = 6, close = 0.15f, runs = 3.2f, ground = 1;
    const SceneObject& player = *PlayerScript::Instance()->object;
    vec3 eyes = PlayerScript::Instance()->playerCamera->object->GetForward();
    // Only the direction over the ground counts, so looking down doesn't bring the spot closer.
    eyes.y = 0;
    const vec3 feet = PlayerScript::Instance()->playerMovementScript->controller->GetFeet();
    // Where navigation finds no spot, he heads for her feet.
    const vec3 place = Navigation::FindNearest(feet + glm::normalize(eyes) * ahead, ground).value_or(feet);
    const vec3 way = place - object->GetPosition();
    const float distance = glm::length(way);
    // The pace falls as he gets near: 1 away gives 4, from 1.5 on it is 6, and within 0.15 he
    // stands.
    const float speed = distance > close ? std::min(fastest, 4 * distance) : 0;
    // The step is speed times frame time, but at most the whole way, so he can't overshoot. The
    // lower bound avoids dividing by zero when he is on the spot.
    object->SetPosition(object->GetPosition()
                        + way * std::min(1.0f, speed * Time::Delta() / std::max(distance, 0.01f)));
    animator->Set("MoveState", speed > runs ? 1 : speed > 0 ? 0.5f : 0);

    // He looks where he goes, and at her once he stands.
    const vec3 look = speed > 0 ? way : player.GetPosition() - object->GetPosition();
    object->SetRotation(glm::slerp(object->GetRotation(), FacingAlong(look), std::min(1.0f, 8 * Time::Delta())));
    // Below zero it stays there, so he looks around in each frame until he has warned somebody.
    // Only then does the pause begin.
    secondsToWarn -= Time::Delta();
    if (secondsToWarn < 0)
        Warn();
}

void Escort::Warn()
{
    constexpr float near = 1.8f, pause = 3.5f, seconds = 1.5f;
    const auto isNear = [&](const PersonView* person)
    {
        // He may be among these people himself, at a distance of zero.
        return person && person->object != object
               && glm::distance(person->object->GetPosition(), object->GetPosition()) < near;
    };
    if (!std::ranges::any_of(PersonView::GetRunning(), isNear))
        return;
    secondsToWarn = pause;
    animator->SetTrigger("no");
    Saying::Show(*object, "<text=" + warning + ">", seconds);
    onWarned.Raise();
}
