/*
 * Moves the world on by one fixed step and spreads the result over the frames that follow. Run
 * takes changes of the scene over to Bullet, gives kinematic bodies the velocity that leads to
 * their goal, steps Bullet once, copies the outcome into bodies and objects, and lastly lets
 * Meetings look for contacts and tell of them. sentBodies links the steps: Send fills it, Run
 * empties it, and Arrive puts back the kinematic bodies that have moved, which is also how
 * ShowSmoothBodies finds them.
 */
#include "engine/physics/PhysicsStep.h"

#include "engine/physics/Body.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Meetings.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/time/Time.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <algorithm>
#include <utility>

void PhysicsStep::Send(Body& body)
{
    // Listed once is enough, as SetOff reads the goal from the body itself.
    if (std::ranges::count(sentBodies, Ref<Body>(&body)) == 0)
        sentBodies.push_back(&body);
}

/// A dynamic body is put there. A kinematic one sets off, so that it takes along what it touches, and arrives with the
/// end of the step.
void PhysicsStep::SetOff(Body& body)
{
    if (!body.isKinematic)
        return Arrive(body);
    const btTransform here(ToBullet(body.object->GetRotation()), ToBullet(body.object->GetPosition()));
    // A goal that is missing counts as reached, so a body sent only to a position gets no spin.
    // Without any goal both velocities become zero, which is how a body that has arrived comes to
    // rest.
    const btTransform there(body.nextRotation ? ToBullet(*body.nextRotation) : here.getRotation(),
                            body.nextPosition ? ToBullet(*body.nextPosition) : here.getOrigin());
    btVector3 velocity, spin;
    btTransformUtil::calculateVelocity(here, there, Time::PhysicsStep, velocity, spin);
    body.velocity = FromBullet(velocity);
    body.spin = FromBullet(spin);
    for (const Collider* collider : body.colliders)
    {
        if (!collider->lump)
            continue;
        Lump& lump = *collider->lump;
        // When the body turns, a collider away from its origin runs along an arc, so each lump
        // gets the velocity of its own place.
        lump.velocity = ToBullet(body.GetVelocityAt(FromBullet(lump.rigid->getWorldTransform().getOrigin())));
        lump.rigid->setLinearVelocity(lump.velocity);
        lump.rigid->setAngularVelocity(spin);
        PhysicsWorld::Stir(lump);
    }
}

void PhysicsStep::Arrive(Body& body)
{
    const bool goes = body.isKinematic && (body.nextPosition || body.nextRotation);
    if (goes)
    {
        Send(body);  // once more, to stand still if nobody sends it on
        body.before = {body.object->GetPosition(), body.object->GetRotation()};
    }
    if (body.nextPosition)
        body.object->SetPosition(*body.nextPosition);
    if (body.nextRotation)
        body.object->SetRotation(*body.nextRotation);
    body.nextPosition.reset();
    body.nextRotation.reset();
    if (!goes)
        return;
    // Read back from the object, so that ShowKinematic can compare exactly and notice when
    // somebody else has moved it.
    body.shownPosition = body.after.position = body.object->GetPosition();
    body.shownRotation = body.after.rotation = body.object->GetRotation();
}

/// The body's own account of its speed is the one that counts between the steps.
void PhysicsStep::Prepare(Lump& lump)
{
    btRigidBody& rigid = *lump.rigid;
    // Remembered for Finish, which has to tell a lump that slept through the step from one that
    // fell asleep in it.
    lump.isAwake = rigid.isActive();
    if (!lump.isAwake)
        return;
    Body& body = *lump.body;
    if (body.hasGravity)
        body.velocity += Physics::gravity * Time::PhysicsStep;
    // With a drag of 2 and a step of 0.02 the body would keep 0.96 of its velocity. The lower
    // limit of 0 keeps a huge drag from turning the motion round.
    body.velocity *= std::max(0.0f, 1 - body.drag * Time::PhysicsStep);
    body.spin *= std::max(0.0f, 1 - body.spinDrag * Time::PhysicsStep);
    lump.velocity = ToBullet(body.velocity);
    lump.before = rigid.getWorldTransform();
    rigid.setLinearVelocity(lump.velocity);
    rigid.setAngularVelocity(ToBullet(body.spin));
    rigid.setAngularFactor(ToBullet(body.turning));
    // A threshold of 0 switches Bullet's continuous collision detection off for bodies that are
    // not fast.
    const float reach = body.isFast ? lump.GetThickness() / 2 : 0;  // farther in a step, it may miss a wall
    rigid.setCcdMotionThreshold(reach);
    rigid.setCcdSweptSphereRadius(reach * 0.8f);
    if (lump.colliders.empty())
        return;
    rigid.setFriction(lump.colliders[0]->friction);
    rigid.setRestitution(lump.colliders[0]->bounce);
}

namespace
{
/// Finds the outside of a solid that does not fall, on the way of a thing's middle.
struct Barrier : btCollisionWorld::ClosestRayResultCallback
{
    Barrier(const Lump& lump, const btVector3& to) : ClosestRayResultCallback(lump.before.getOrigin(), to), lump(lump)
    {
        // Triangles are hit from their front only, so a middle that is on its way out of a mesh is
        // not stopped.
        m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override
    {
        const Lump& other = LumpOf(*proxy);
        return !other.isDynamic && !other.isTrigger && PhysicsWorld::CanMeet(lump, other);
    }
    const Lump& lump;
};
}  // namespace

/// Contacts alone let small things sink into a floor, and from inside nothing holds them up.
static void StayOutside(Lump& lump)
{
    btRigidBody& rigid = *lump.rigid;
    btTransform place = rigid.getWorldTransform();
    Barrier barrier(lump, place.getOrigin());
    BulletWorld::Get().rayTest(barrier.m_rayFromWorld, barrier.m_rayToWorld, barrier);
    if (!barrier.hasHit() || barrier.m_closestHitFraction == 0)
        return;
    const btVector3 outwards = barrier.m_hitNormalWorld;
    // With a floor at height 0 and a thickness of 0.2 the middle goes to 0.1.
    place.setOrigin(barrier.m_hitPointWorld + outwards * lump.GetThickness() / 2);
    rigid.setWorldTransform(place);
    const btVector3 velocity = rigid.getLinearVelocity();
    // Only the part that leads into the barrier is taken away: on a floor (3, -4, 0) becomes (3,
    // 0, 0), while a velocity upwards stays as it is.
    rigid.setLinearVelocity(velocity - outwards * std::min(0.0f, velocity.dot(outwards)));
}

void PhysicsStep::Finish(Lump& lump)
{
    // A lump that has just fallen asleep is still copied once, so that its body gets the final
    // place and velocity.
    const bool wasAwake = std::exchange(lump.isAwake, lump.rigid->isActive());
    if (!wasAwake && !lump.isAwake)
        return;
    if (lump.body->isFast)
        StayOutside(lump);
    lump.body->velocity = FromBullet(lump.rigid->getLinearVelocity());
    lump.body->spin = FromBullet(lump.rigid->getAngularVelocity());
    PhysicsWorld::Show(*lump.body, lump.rigid->getWorldTransform());
    lump.movedIn = PhysicsWorld::stepNumber;
    BulletWorld::Get().updateSingleAabb(lump.rigid.get());
}

/// All that are dynamic. None may come or go meanwhile.
template <class Visitor> static void VisitLumps(const Visitor& visit)
{
    const btAlignedObjectArray<btRigidBody*>& dynamic = BulletWorld::Get().getNonStaticRigidBodies();
    for (int i = 0; i < dynamic.size(); ++i)
        visit(LumpOf(*dynamic[i]));
}

void PhysicsStep::Run()
{
    PhysicsWorld::NoticeSettings();
    PhysicsWorld::TakeUpChanges();
    // Emptied before the visits, so that what Arrive sends again is kept for the next step.
    const std::vector<Ref<Body>> travellers = std::exchange(sentBodies, {});
    const auto visitTravellers = [&travellers](void (*visit)(Body&))
    {
        for (const Ref<Body>& body : travellers)
            if (body && body->IsRunning())
                visit(*body);
    };
    visitTravellers(SetOff);
    PhysicsWorld::TakeUpChanges();

    VisitLumps(Prepare);
    // With 0 substeps Bullet makes exactly one step of the given length and keeps no remainder.
    BulletWorld::Get().stepSimulation(Time::PhysicsStep, 0);
    VisitLumps(Finish);
    // Has to wait until Bullet has stepped, as a stirred collider must be active to wake what it
    // touches.
    PhysicsWorld::SettleStirred();
    visitTravellers(Arrive);
    PhysicsWorld::TakeUpChanges();  // triggers go with their bodies

    VisitLumps(Meetings::FindPassed);
    Meetings::Find();
    ++PhysicsWorld::stepNumber;  // what listeners change belongs to the next one
    Meetings::Tell();
}

/// Unless somebody has put it elsewhere since.
void PhysicsStep::ShowKinematic(Body& body, float share)
{
    if (body.object->GetPosition() != body.shownPosition || body.object->GetRotation() != body.shownRotation)
        return;
    if (share == 1)  // exactly
        return PhysicsWorld::Show(body, body.after.position, body.after.rotation);
    // From x = 2 to x = 4 a share of 0.25 shows 2.5.
    PhysicsWorld::Show(body, glm::mix(body.before.position, body.after.position, share),
                       glm::slerp(body.before.rotation, body.after.rotation, share));
}

void PhysicsStep::ShowSmoothBodies(float share)
{
    for (const Ref<Body>& body : sentBodies)  // all that went in the last step, and maybe others
        if (body && body->isSmooth && body->isKinematic && body->IsRunning())
            ShowKinematic(*body, share);

    const auto show = [share](const Lump& lump)
    {
        if (!lump.body->isSmooth || !lump.isAwake)
            return;
        const btTransform& now = lump.rigid->getWorldTransform();
        const btQuaternion rotation = lump.before.getRotation().slerp(now.getRotation(), share);
        PhysicsWorld::Show(*lump.body, btTransform(rotation, lump.before.getOrigin().lerp(now.getOrigin(), share)));
    };
    // Places given by others must be taken up first, else Show would overwrite them.
    PhysicsWorld::TakeUpChanges();
    VisitLumps(show);
}
