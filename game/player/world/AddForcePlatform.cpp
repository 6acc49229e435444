/*
 * Pushes the player's body from two trigger callbacks. Entering clears the build-up and, for a
 * single push, shoves her at once; staying applies the continuous push, which grows with time
 * inside. Both ask the same direction test first.
 */
#include "game/player/world/AddForcePlatform.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/player/body/Player.h"

#include <algorithm>
#include <cmath>
#include <utility>

DESCRIBE(AddForcePlatform) { FIELDS(mode, force, continuous, smoothSpeed, matchDirection, matchMaxAngle, OnAddForce); }

glm::vec3 AddForcePlatform::GetPush() const { return object->GetPlace() * glm::vec4(force, 0); }

/// Who stands still can be pushed anywhere.
bool AddForcePlatform::IsMatching(const Body& body) const
{
    const glm::vec3 velocity = body.GetVelocity(), push = GetPush();
    const float lengths = glm::length(velocity) * glm::length(push);
    // A length near zero counts as cosine 1, which also avoids dividing by zero. At 80 degrees the
    // cosine must exceed about 0.17.
    const float cosine = lengths > 1e-5f ? glm::dot(velocity, push) / lengths : 1;
    return !matchDirection || cosine > std::cos(glm::radians(matchMaxAngle));
}

void AddForcePlatform::OnTriggerEnter(Collider& other)
{
    if (!Player::Is(*other.object))
        return;
    addForceRaised = false;
    forceFactor = 0;
    Body& body = *other.GetBody();
    if (continuous || !IsMatching(body))
        return;
    body.Push(GetPush(), mode);
    OnAddForce.Raise();
}

void AddForcePlatform::OnTriggerStay(Collider& other)
{
    if (!continuous || !Player::Is(*other.object))
        return;
    Body& body = *other.GetBody();
    if (!IsMatching(body))
    {
        // Turning the wrong way starts the build-up afresh and lets the event be raised again.
        addForceRaised = false;
        forceFactor = 0;
        return;
    }
    // With smoothSpeed 2 the full push is there after half a second.
    forceFactor = std::min(1.0f, forceFactor + smoothSpeed * Time::PhysicsStep);
    body.Push(GetPush() * forceFactor, mode);
    if (!std::exchange(addForceRaised, true))
        OnAddForce.Raise();
}
