/*
 * The man has two ways of walking, and isStraight chooses between them every frame. GoRound leads
 * him in a circle round middle; GoAhead turns him towards yaw, pushes aside whoever stands there,
 * and moves him unless the player or a wall is ahead. WalkStraightOn switches to the second for
 * good. After that yaw is set in two places, by GoAhead when it takes over his prompt and by
 * TurnRound when somebody turns him.
 */
#include "game/errands/RightTurner.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/people/PersonView.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/Saying.h"

#include <algorithm>

using glm::vec3;

DESCRIBE(RightTurner)
{
    FIELDS(speed, middle, ahead, turnPrompt, excuse, thanks);
    OPERATION(WalkStraightOn);
    OPERATION(TurnRound);
}

void RightTurner::OnCreated()
{
    animator = object->GetComponent<Animator>();
    controller = object->GetComponent<NPCControllerScript>();
}

void RightTurner::WalkStraightOn() { isStraight = true; }

// Yaw is in radians, 0 along +z and a quarter turn along +x. Facing is its inverse, so the two
// have to keep the same convention.
static float YawOf(vec3 way) { return std::atan2(way.x, way.z); }
static glm::quat Facing(float yaw) { return glm::angleAxis(yaw, vec3(0, 1, 0)); }
// Height is left out, so slopes and steps change neither distances nor directions.
static vec3 FlatWay(vec3 from, vec3 to) { return {to.x - from.x, 0, to.z - from.z}; }

/// His feet never stop.
void RightTurner::OnFrame()
{
    animator->Set("MoveState", 0.5f);
    if (GameInputManager::Instance()->IsInDialogueCutscene())
        return;
    if (isStraight)
        GoAhead();
    else if (!IsPlayerInTheWay())
        GoRound();
}

bool RightTurner::IsPlayerInTheWay() const
{
    constexpr float near = 0.75f;
    const vec3 way = FlatWay(object->GetPosition(), PlayerScript::Instance()->object->GetPosition());
    // Near and in the half before him; once she is beside or behind him he goes on.
    return glm::length(way) < near && glm::dot(way, object->GetForward()) > 0;
}

void RightTurner::GoRound()
{
    // The angle is worked out anew from where he stands, so he keeps whatever radius he has. Speed
    // over radius gives radians a second: at 1.3 and a radius of 2.6 that is 0.5, or a round in
    // about 12.6 seconds. He must not stand right on middle, where the radius is zero.
    const vec3 way = FlatWay(middle->GetPosition(), object->GetPosition());
    const float radius = glm::length(way), outward = YawOf(way) + speed / radius * Time::Delta();
    const vec3 place = middle->GetPosition() + Facing(outward) * vec3(0, 0, radius);
    object->SetPosition({place.x, object->GetPosition().y, place.z});
    // A quarter turn on from the outward direction is the way along the circle, with middle at his
    // right hand.
    object->SetRotation(Facing(outward + glm::radians(90.0f)));
}

/// Over benches and through flower beds, but not through walls.
void RightTurner::GoAhead()
{
    if (controller->IsInteractionShown())  // he has other worries now
    {
        // His own interaction gives way to turnPrompt, and the first direction is chosen in the
        // same step.
        controller->SetInteractionTriggerAndCanvas(false);
        turnPrompt->SetActive(true);
        yaw = YawOf(ChooseWay());
    }
    constexpr float turning = 6;
    // A part of the remaining turn each frame, 0.3 of it at 0.05 seconds. The cap at 1 keeps a
    // long frame from turning him too far.
    object->SetRotation(glm::slerp(object->GetRotation(), Facing(yaw), std::min(1.0f, turning * Time::Delta())));
    PushAside();
    if (IsPlayerInTheWay())
        return Excuse();
    constexpr float near = 0.35f;
    if (IsWallAhead(object->GetForward(), near))
        return;
    constexpr float climbing = 2.5f;  // metres a second
    vec3 place = object->GetPosition() + Facing(yaw) * vec3(0, 0, speed) * Time::Delta();
    const float step = climbing * Time::Delta();
    // The ground may jump by a whole bench, but he rises and sinks at no more than 2.5 metres a
    // second: 0.45 metres take 0.18 seconds.
    place.y += std::clamp(FindGround(place) - place.y, -step, step);
    object->SetPosition(place);
}

/// To the first of the places that he reaches without crossing the middle of his rounds.
vec3 RightTurner::ChooseWay() const
{
    const vec3 inward = FlatWay(object->GetPosition(), middle->GetPosition());
    for (const auto& place : ahead)
        if (const vec3 way = FlatWay(object->GetPosition(), place->GetPosition());
            glm::dot(way, inward) <= 0.3f * glm::length(way) * glm::length(inward))
            return way;
    // None will do, so he walks straight away from the middle.
    return -inward;
}

void RightTurner::Excuse()
{
    constexpr float seconds = 2;
    Saying::Show(*object, "<text=" + excuse + ">", seconds);
}

static constexpr float highestStep = 0.75f;

float RightTurner::FindGround(vec3 place) const
{
    constexpr float deep = 3;
    // Starts at the highest step above the feet, so it finds ground up to 0.75 higher and, with 3
    // metres of reach, down to 2.25 lower. Where there is nothing, he keeps his height.
    const auto ground = Physics::CastRay(place + vec3(0, highestStep, 0), {0, -1, 0}, deep, fixedLayers);
    return ground ? ground->point.y : place.y;
}

bool RightTurner::IsWallAhead(vec3 way, float distance) const
{
    constexpr float head = 1.2f;
    const vec3 feet = object->GetPosition();
    const auto isBlocked = [&](float height)
    {
        const vec3 from = feet + vec3(0, height, 0);
        return Physics::CastRay(from, way, distance, Layers({Layer::Default, Layer::Zone})).has_value();
    };
    // The lower ray is just above the highest step, so what FindGround lets him climb does not
    // stop him as a wall. Both constants hang together.
    return isBlocked(highestStep + 0.05f) || isBlocked(head);
}

/// Whoever stands in a queue, say. Those who walk go round him by themselves.
void RightTurner::PushAside()
{
    constexpr float near = 0.6f, aside = 0.6f;
    for (const PersonView* person : PersonView::GetRunning())
    {
        // One push at a time: as soon as one has begun, the others in the list are passed over
        // until it has ended.
        if (!person || person->object == object || Tweens::IsRunning(push))
            continue;
        const vec3 way = FlatWay(object->GetPosition(), person->object->GetPosition());
        const auto* const agent = person->object->GetComponent<NavAgent>();
        const bool stands = !agent || !agent->IsEnabled();
        // Only somebody who stands, is within 0.6 metres and lies roughly ahead, not beside him.
        if (!stands || glm::length(way) > near || glm::dot(way, object->GetForward()) < 0.3f * glm::length(way))
            continue;
        const vec3 right = object->GetRotation() * vec3(1, 0, 0);
        // To the side on which they already are, so they need not cross his path. Dead ahead
        // counts as right.
        const float side = glm::dot(way, right) < 0 ? -1.0f : 1.0f;
        push = MoveTo(person->object, person->object->GetPosition() + right * side * aside, {.seconds = 0.3f});
        Excuse();
    }
}

/// Past her, for she stands behind him, and out of the corner in which he may be.
void RightTurner::TurnRound()
{
    constexpr float secondsToThank = 2, free = 3, beside = 0.6f;
    const float before = yaw;
    const vec3 toPlayer =
        glm::normalize(FlatWay(object->GetPosition(), PlayerScript::Instance()->object->GetPosition()));
    for (int tries = 0; tries < 10; ++tries)
    {
        // Each try starts from the old direction and not from the last try, so he turns by 100 to
        // 150 degrees, whichever is taken.
        yaw = before + glm::radians(Chance::Number(100, 150) * (Chance::Happens(0.5f) ? 1 : -1));
        const vec3 way = Facing(yaw) * vec3(0, 0, 1);
        // Good if there are 3 metres without a wall and the way is more than about 53 degrees off
        // the player. After ten failures the last try stands. GoAhead does the turning itself.
        if (!IsWallAhead(way, free) && glm::dot(way, toPlayer) < beside)
            break;
    }
    Saying::Show(*object, "<text=" + thanks + ">", secondsToThank);
}
