/*
 * Finds out how deep the player is in water and moves her while she swims. FeelWater() runs in the
 * physics step and derives the states from the water's surface: touching water, swimming, and eyes
 * below it. Changes of the first and last make sounds, and the time below the surface drives the
 * breath. Swim() then uses the same surface level to let her dive, sink, rise or float.
 */
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <limits>
#include <utility>

void SwimTuning::Describe(Description& description)
{
    FIELDS(swimSpeed, waterJumpSpeed, swimmingCamHeight, swimmingCapsuleHeight, holdBreathDuration, drownDamage, debug,
           fallInWaterSound, fallInDeepWaterSound, divingInSound, divingOutSound, swimOnSurfaceSound,
           swimUnderSurfaceSound);
}

float PlayerMovement::GetEyeLevel() const { return object->ToWorld({0, midPos, 0}).y; }

/// She swims where the water reaches to the middle of her body, and dives with her eyes below it.
void PlayerMovement::FeelWater()
{
    const glm::vec3 middle = object->GetPosition();
    // Stays infinite if no water is found, which the tests below and Jump() rely on.
    waterTop = -std::numeric_limits<float>::infinity();
    for (const Collider* water : Physics::FindInCapsule({GetFeet(), middle}, Layers({Layer::Water}), Triggers::Seen))
        waterTop = std::max(waterTop, water->GetBounds().high.y);
    SetInWater(std::isfinite(waterTop));

    // Else she would be swimming again at once and the jump out of the water would end.
    const bool isLeapingOut = jumping && velocity.y > 0;
    swimming = waterTop >= middle.y && !isLeapingOut && !climbing;
    // Swimming ends a jump, so that she can jump again from the surface.
    jumping &= !swimming;
    SetBelowWater(swimming && waterTop >= GetEyeLevel());
    HoldBreath();
}

void PlayerMovement::SetInWater(bool isInNow)
{
    if (std::exchange(inWater, isInNow) == isInNow)
        return;
    // Set before SetBelowWater() runs, which tells a plunge from a dive by it.
    if (inWater)
        waterEnterTime = Time::Now();
    if (inWater && fallingDistance > 1)
        Audio::PlayAt(swim.fallInWaterSound, object->GetPosition());
    OnWater.Raise(inWater);
}

void PlayerMovement::SetBelowWater(bool isBelowNow)
{
    if (std::exchange(belowWater, isBelowNow) == isBelowNow)
        return;
    const double now = Time::Now();
    const bool isPlunge = now < waterEnterTime + 0.3;
    if (belowWater)
        Audio::Play(isPlunge ? swim.fallInDeepWaterSound : swim.divingInSound);
    else if (now > diveStartTime + 0.2)
        Audio::Play(swim.divingOutSound);
    diveStartTime = now;
}

void PlayerMovement::HoldBreath()
{
    const double now = Time::Now();
    const double breathless = belowWater ? now - diveStartTime : 0;
    // At 15 seconds of breath this begins after 10.
    drowning = breathless > swim.holdBreathDuration / 1.5f;
    if (breathless <= swim.holdBreathDuration || now < nextDrownDamageTime)
        return;
    // Out of breath, she gets the next turn 1.75 seconds later.
    nextDrownDamageTime = now + 1.75;
    if (swim.debug)
        LogNote("ApplyDamage: {}", swim.drownDamage);
}

/// Where she looks, but a glance down from the surface is no dive. Just below it she comes up by herself, deeper she
/// sinks slowly.
void PlayerMovement::Swim()
{
    constexpr float diveSpeed = 3, sinkSpeed = 0.1f, riseSpeed = 0.8f, drag = 4, floatingDepth = 0.15f;
    const bool isDeep = waterTop > GetEyeLevel() + 0.9f;
    glm::vec3 wanted = player->smoothLook->object->GetRotation() * glm::vec3(input.x, 0, input.y) * GetSpeed();
    // Half the length is a glance of 30 degrees: less steep than that, or upwards, she stays
    // level.
    if (!belowWater && wanted.y > -0.5f * glm::length(wanted))
        wanted.y = 0;
    const int up = CanAct() ? Input::IsPressed("Jump") - Input::IsPressed("Crouch") : 0;
    // The keys override the drift, and by default she sinks only where the surface is over 0.9
    // above her eyes.
    wanted.y += up != 0 ? up * diveSpeed : isDeep ? -sinkSpeed : riseSpeed;

    way = glm::mix(velocity, wanted, drag * Time::PhysicsStep);
    const float wayUp = waterTop - floatingDepth - object->GetPosition().y;
    // At 0.1 m below her floating level she rises by at most 0.6 m a second, and at or above it
    // not at all.
    way.y = std::min(way.y, std::max(wayUp * 6, 0.0f));  // ever slower, so that she does not bob
    body->SetVelocity(way);
}
