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
    if (!PhysicsWorld::IsShowing(this))
        PhysicsWorld::Note(*this);
}

void Body::OnDisabled()
{
    PhysicsWorld::Remove(*this);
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

/// The point about which it turns.
static glm::vec3 MiddleOf(const SceneObject& object, const Lump* lump)
{
    return lump ? FromBullet(lump->rigid->getWorldTransform().getOrigin()) : object.GetPosition();
}

glm::vec3 Body::GetVelocityAt(glm::vec3 point) const
{
    return velocity + glm::cross(spin, point - MiddleOf(*object, lump.get()));
}

/// Else Bullet would lose the body for ever.
static bool IsPossible(glm::vec3 velocity, const SceneObject& object)
{
    const bool isPossible = std::isfinite(velocity.x + velocity.y + velocity.z);
    if (!isPossible)
        LogWarning("{} cannot move at a speed that is no number, so it keeps its own", object.name);
    return isPossible;
}

void Body::SetVelocity(glm::vec3 newVelocity)
{
    if (isKinematic || !IsPossible(newVelocity, *object))
        return;
    velocity = newVelocity;
    WakeUp();
}

void Body::SetSpin(glm::vec3 newSpin)
{
    if (isKinematic || !IsPossible(newSpin, *object))
        return;
    spin = newSpin;
    WakeUp();
}

/// What it would change in the speed of one kilogram.
static glm::vec3 ImpulseOf(glm::vec3 push, PushKind kind, float mass)
{
    const bool isForAStep = kind == PushKind::Force || kind == PushKind::Acceleration;
    const bool isForAnyMass = kind == PushKind::Acceleration || kind == PushKind::VelocityChange;
    return push * (isForAStep ? Time::PhysicsStep : 1) * (isForAnyMass ? mass : 1);
}

void Body::Push(glm::vec3 push, PushKind kind)
{
    const glm::vec3 change = ImpulseOf(push, kind, mass) / mass;
    pushes += change;
    SetVelocity(velocity + change);
}

glm::vec3 Body::TakePushes() { return std::exchange(pushes, glm::vec3(0)); }

void Body::PushAt(glm::vec3 point, glm::vec3 push, PushKind kind)
{
    Push(push, kind);
    PhysicsWorld::TakeUpChanges();
    if (!lump)
        return;
    const glm::vec3 turn = glm::cross(point - MiddleOf(*object, lump.get()), ImpulseOf(push, kind, mass));
    SetSpin(spin + FromBullet(lump->rigid->getInvInertiaTensorWorld() * ToBullet(turn)) * turning);
}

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
