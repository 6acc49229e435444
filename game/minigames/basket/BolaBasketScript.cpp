/*
 * Steers a ball and gives it its sounds. OnThrow marks it as thrown and bends its flight if
 * HoopThrow finds that the player aims at a running ring; the mark stays until OnGetIntoRing
 * clears it. RollTo is meant to be called every physics step, as each call gives only a small
 * push.
 */
#include "game/minigames/basket/BolaBasketScript.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/minigames/basket/RingBasketScript.h"

#include <algorithm>
#include <glm/glm.hpp>

using glm::vec3;

DESCRIBE(BolaBasketScript)
{
    FIELDS(hoopThrow, bounceSound, rimSound);
    OPERATION(OnThrow);
}

vec3 BolaBasketScript::GetMiddle() const
{
    const Bounds around = object->GetComponent<Collider>()->GetBounds();
    return (around.low + around.high) * 0.5f;
}

void BolaBasketScript::OnThrow()
{
    isThrown = true;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    auto* const body = object->GetComponent<Body>();
    // If no ring fits, the ball keeps the velocity it has. If several fit, the last in the list
    // decides.
    for (const RingBasketScript* ring : RingBasketScript::GetRunning())
        if (const auto speed = ring ? hoopThrow.FindSpeed(eyes.GetPosition(), eyes.GetForward(), GetMiddle(),
                                                          ring->object->GetPosition(), body->drag)
                                    : std::nullopt)
            body->SetVelocity(*speed);
}

void BolaBasketScript::RollTo(vec3 place) const
{
    constexpr float slowest = 0.15f, fastest = 2.6f, strength = 5, highest = 0.25f;
    auto* const body = object->GetComponent<Body>();
    const vec3 middle = GetMiddle();
    const vec3 way(place.x - middle.x, 0, place.z - middle.z);
    // Slows down towards the place: 1 metre away it wants 1.5, from about 1.73 metres on the full
    // 2.6. Closer than 0.1 metres it is left alone, which also keeps normalize away from a zero
    // vector.
    const float speed = std::min(glm::length(way) * 1.5f, fastest);
    const bool isOnFloor = middle.y <= place.y + highest;
    if (body->IsKinematic() || !isOnFloor || speed < slowest)
        return;
    // Pushing by the difference brakes a ball that is too fast or rolls the wrong way. The height
    // is left out, so bouncing goes on undisturbed.
    const vec3 change = glm::normalize(way) * speed - body->GetVelocity();
    body->Push(vec3(change.x, 0, change.z) * strength, PushKind::Acceleration);
}

void BolaBasketScript::OnCollisionEnter(const Collision& collision)
{
    constexpr float softest = 0.6f, loudest = 6;  // metres a second
    if (collision.speed < softest)
        return;
    const bool isHoop = collision.other->object->GetComponentInChildren<RingBasketScript>();
    Audio::PlayAt(isHoop ? rimSound : bounceSound, collision.point, std::min(collision.speed / loudest, 1.0f));
}
