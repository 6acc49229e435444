/*
 * Keeps the speed, mass and goals of a moving object, and tells PhysicsWorld and PhysicsStep when
 * they change. Speeds are kept here and wake the Bullet body, while MoveTo and TurnTo leave a goal
 * for the next physics step. The lump may be absent, so it is checked before each use.
 */
#include "engine/physics/Body.h"

#include "engine/base/Log.h"
#include "engine/physics/PhysicsStep.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <cmath>
#include <utility>

DESCRIBE(Body)
{
    FIELDS(isKinematic, hasGravity, mass, drag, spinDrag, turning, isFast, isSmooth);
    OPERATION(SetKinematic);
    OPERATION(SetGravity);
    OPERATION(Sleep);
}

Body::Body() = default;
Body::~Body() = default;

void Body::OnEnabled()
{
    SetMass(mass);  // data may say anything
    WatchMoves();
    PhysicsWorld::Add(*this);
}

void Body::OnMoved()
{
    // Moves that physics itself makes are not reported back to it.
    if (!PhysicsWorld::IsShowing(this))
        PhysicsWorld::Note(*this);
}

void Body::OnDisabled()
{
    PhysicsWorld::Remove(*this);
    // Otherwise it would set off with its old speed, or jump to an old goal, when switched on
    // again.
    velocity = spin = glm::vec3(0);
    nextPosition.reset();
    nextRotation.reset();
}

void Body::SetKinematic(bool isKinematicNow)
{
    if (std::exchange(isKinematic, isKinematicNow) == isKinematicNow)
        return;
    velocity = spin = glm::vec3(0);
    for (Collider* collider : colliders)
        PhysicsWorld::Remake(*collider);
    PhysicsWorld::Remake(*this);
}

void Body::SetGravity(bool hasGravityNow)
{
    if (std::exchange(hasGravity, hasGravityNow) != hasGravityNow)
        WakeUp();
}

void Body::SetMass(float newMass)
{
    if (newMass <= 0)
        LogWarning("{} cannot have a mass of {}, using 1", object->name, newMass);
    mass = newMass > 0 ? newMass : 1;
    PhysicsWorld::Remake(*this);
}

glm::vec3 Body::GetVelocityAt(glm::vec3 point) const
{
    // Bullet puts a rigid body's origin at its centre of mass. With a spin of (0, 2, 0), a point 1
    // along x from there gains (0, 0, -2).
    const glm::vec3 middle = lump ? FromBullet(lump->rigid->getWorldTransform().getOrigin()) : object->GetPosition();
    return velocity + glm::cross(spin, point - middle);
}

void Body::SetVelocity(glm::vec3 newVelocity)
{
    if (isKinematic)
        return;
    // One number that is infinite or not a number spoils the sum, so a single test covers all
    // three.
    if (!std::isfinite(newVelocity.x + newVelocity.y + newVelocity.z))  // Bullet would lose the body for ever
        return LogWarning("{} cannot move at a speed that is no number, so it keeps its own", object->name);
    velocity = newVelocity;
    WakeUp();
}

void Body::Push(glm::vec3 push, PushKind kind)
{
    const bool isForAStep = kind == PushKind::Force || kind == PushKind::Acceleration;
    const bool isForAnyMass = kind == PushKind::Acceleration || kind == PushKind::VelocityChange;
    // With a mass of 2, an impulse of 10 adds 5 and a force of 10 adds 5 times the step's length.
    const glm::vec3 change = push * (isForAStep ? Time::PhysicsStep : 1) / (isForAnyMass ? 1 : mass);
    // Counted even if the body is kinematic and SetVelocity ignores the change.
    pushes += change;
    SetVelocity(velocity + change);
}

glm::vec3 Body::TakePushes() { return std::exchange(pushes, glm::vec3(0)); }

void Body::MoveTo(glm::vec3 position)
{
    if (!IsRunning())
        return object->SetPosition(position);
    nextPosition = position;
    PhysicsStep::Send(*this);
}

void Body::TurnTo(glm::quat rotation)
{
    if (!IsRunning())
        return object->SetRotation(rotation);
    nextRotation = rotation;
    PhysicsStep::Send(*this);
}

bool Body::IsAsleep() const { return lump && !lump->rigid->isActive(); }

void Body::Sleep()
{
    // This may make the lump anew, so it comes before the lump is put to sleep.
    PhysicsWorld::TakeUpChanges();
    velocity = spin = glm::vec3(0);
    if (lump)
        lump->rigid->forceActivationState(ISLAND_SLEEPING);
}

void Body::WakeUp()
{
    if (lump)
        lump->rigid->activate(/*forceActivation*/ true);
}
