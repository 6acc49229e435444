/*
 * Keeps Bullet's world and the scene in agreement, in both directions. Remove takes things out at
 * once, while additions and changes are noted and TakeUpChanges works them off later: colliders
 * first, as these may demand that their body be made anew, then bodies, then the news about
 * scenery. A solid collider of a dynamic body becomes a part of that body's lump, while others
 * that have a shape get a kinematic lump of their own. Show leads back from Bullet to the objects
 * and remembers what it has shown, so that a differing place means that somebody else has moved
 * the object.
 */
#include "engine/physics/PhysicsWorld.h"

#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Meetings.h"
#include "engine/physics/Scenery.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <utility>

namespace
{
std::vector<Collider*> colliders;                      // all that are switched on
std::unordered_map<const SceneObject*, Body*> bodies;  // by their objects
std::vector<Ref<Collider>> notedColliders;
std::vector<Ref<Body>> notedBodies;
// Plain pointers, so Discard has to take a rigid body out before it is freed.
std::vector<btRigidBody*> stirred;
std::vector<Bounds> changedScenery;  // not told yet

btTransform PlaceInWorld(const SceneObject& object, glm::vec3 local)
{
    return btTransform(ToBullet(object.GetRotation()), ToBullet(object.ToWorld(local)));
}

/// Exactly the same as long as the collider has not moved within the body, wherever that is.
btTransform PlaceInBody(const Collider& collider, const Body& body, glm::vec3 local)
{
    // Climbs from the collider to the body and leaves out the body's own position and rotation,
    // whose rounding would spoil the exact comparison in HasMovedInBody. The body's object must be
    // the collider's own or one above it, else the climb would not end there.
    glm::quat rotation(1, 0, 0, 0);
    for (const SceneObject* part = collider.object; part != body.object; part = part->GetParent())
    {
        // A point (1, 0, 0) in a part at (0, 2, 0) with scale 2 and no rotation becomes (2, 2, 0),
        // and in a body of scale 3 finally (6, 6, 0).
        local = part->GetLocalPosition() + part->GetLocalRotation() * (part->GetLocalScale() * local);
        rotation = part->GetLocalRotation() * rotation;
    }
    return btTransform(ToBullet(rotation), ToBullet(body.object->GetWorldScale() * local));
}

/// One thing that is nowhere would make Bullet lose all others.
bool IsSomewhere(const btCollisionShape& shape, const btTransform& place, const SceneObject& object)
{
    btVector3 low, high;
    shape.getAabb(place, low, high);
    // The size is tested apart from the place. Squares that overflow count as nowhere too, such as
    // that of 1e20 in single precision.
    const bool isSomewhere = std::isfinite((high - low).length2()) && std::isfinite(low.length2());
    if (!isSomewhere)
        LogWarning("{} has a place or a size that is no number, so nothing can touch it there", object.name);
    return isSomewhere;
}

void NoteScenery(const Lump& lump)
{
    if (!lump.isScenery)
        return;
    btVector3 low, high;
    lump.rigid->getAabb(low, high);
    changedScenery.push_back({FromBullet(low), FromBullet(high)});
}

void Discard(std::unique_ptr<Lump>& lump)
{
    if (!lump)
        return;
    NoteScenery(*lump);
    std::erase(stirred, lump->rigid.get());
    BulletWorld::Get().removeCollisionObject(lump->rigid.get());
    lump.reset();
}
}  // namespace

/// Two things that never move have no news for each other, nor have two parts of one thing.
bool PhysicsWorld::CanMeet(const Lump& a, const Lump& b)
{
    if (!(a.meets & b.layers) || (a.body && a.body == b.body))
        return false;
    if (!a.isTrigger && !b.isTrigger)
        return a.isDynamic || b.isDynamic;
    if (a.body || b.body)
        return true;
    const Collider &first = *a.colliders[0], &second = *b.colliders[0];
    const bool areOne = first.object->IsPartOf(*second.object) || second.object->IsPartOf(*first.object);
    // Two that have stood still since they were added are not paired, nor are two of which one
    // object is part of the other.
    return (first.hasMoved || second.hasMoved) && !areOne;
}

Body* PhysicsWorld::FindBody(const SceneObject& object)
{
    // The nearest body upwards wins, so a body within another one keeps its own colliders.
    for (const SceneObject* here = &object; here; here = here->GetParent())
        if (const auto found = bodies.find(here); found != bodies.end())
            return found->second;
    return nullptr;
}

void PhysicsWorld::Add(Collider& collider)
{
    collider.number = static_cast<int>(colliders.size());
    colliders.push_back(&collider);
    Remake(collider);
}

void PhysicsWorld::Remove(Collider& collider)
{
    TakeOut(collider);
    collider.isNoted = false;
    collider.hasMoved = false;
    // The last collider fills the gap, as a number is an index into the list: with a, b and c,
    // removing a puts c at 0.
    colliders.back()->number = collider.number;
    colliders[collider.number] = colliders.back();
    colliders.pop_back();
    Meetings::End(collider);
}

void PhysicsWorld::Note(Collider& collider)
{
    if (collider.IsRunning() && !std::exchange(collider.isNoted, true))
        notedColliders.push_back(&collider);
}

void PhysicsWorld::Remake(Collider& collider)
{
    collider.isOutdated = true;
    Note(collider);
}

void PhysicsWorld::Add(Body& body)
{
    bodies[body.object] = &body;
    for (Collider* collider : body.object->GetComponentsInChildren<Collider>())
        Note(*collider);  // it may belong to this body now
    Remake(body);
}

void PhysicsWorld::Remove(Body& body)
{
    // Has to come first, so that FindBody no longer leads the colliders here when they are taken
    // up again.
    bodies.erase(body.object);
    while (!body.colliders.empty())
    {
        Collider& collider = *body.colliders.back();
        TakeOut(collider);
        Remake(collider);
    }
    Discard(body.lump);
    // Comes last because TakeOut may have noted the body again.
    body.isNoted = false;
}

void PhysicsWorld::Note(Body& body)
{
    if (body.IsRunning() && !std::exchange(body.isNoted, true))
        notedBodies.push_back(&body);
}

void PhysicsWorld::Remake(Body& body)
{
    body.isOutdated = true;
    Note(body);
}

void PhysicsWorld::EndRun()
{
    changedScenery.clear();
    stepNumber = 1;
}

void PhysicsWorld::TakeUpChanges()
{
    // The list is swapped out, so what gets noted during the walk goes into a new one. Whoever is
    // in it twice is taken up once, as the first time clears the flag.
    for (const Ref<Collider>& collider : std::exchange(notedColliders, {}))
        if (collider && std::exchange(collider->isNoted, false))
            TakeUp(*collider);
    for (const Ref<Body>& body : std::exchange(notedBodies, {}))
        if (body && std::exchange(body->isNoted, false))
            TakeUp(*body);
    for (const Bounds& bounds : std::exchange(changedScenery, {}))
        Scenery::changed.Raise(bounds);
}

void PhysicsWorld::TakeUp(Collider& collider)
{
    Body* const body = FindBody(*collider.object);
    // The size is built into the shape, so a new scale needs a new lump, unlike a new place, for
    // which Move is enough.
    if (collider.isOutdated || body != collider.body || collider.scale != collider.object->GetWorldScale())
    {
        TakeOut(collider);
        collider.body = body;
        collider.scale = collider.object->GetWorldScale();
        collider.layer = collider.object->layer;
        collider.wasTrigger = collider.isTrigger;
        collider.isOutdated = false;
        if (body)
            body->colliders.push_back(&collider);
        // A solid part of a dynamic body has no lump of its own; the body is rebuilt with it later
        // in the same TakeUpChanges.
        if (body && !body->isKinematic && !collider.isTrigger)
            Remake(*body);
        else
            Make(collider);
    }
    else if (collider.lump)
        Move(collider);
    else if (body && HasMovedInBody(collider))
        Remake(*body);
}

bool PhysicsWorld::HasMovedInBody(const Collider& collider)
{
    const Lump* const lump = collider.body->lump.get();
    if (!lump)
        return false;
    // Colliders and places share their order. A collider without a shape is not in the lump, and
    // its index past the end counts as not moved.
    const auto part = std::ranges::find(lump->colliders, &collider) - lump->colliders.begin();
    return part < std::ssize(lump->places)
           && !(lump->places[part] == PlaceInBody(collider, *collider.body, glm::vec3(0)));
}

void PhysicsWorld::TakeOut(Collider& collider)
{
    Meetings::WakeTouching(collider);
    if (collider.lump)
        Discard(collider.lump);
    else if (collider.body)
        Remake(*collider.body);
    if (collider.body)
        std::erase(collider.body->colliders, &collider);
    collider.body = nullptr;
}

void PhysicsWorld::Make(Collider& collider)
{
    Collider::Form form = collider.MakeForm(collider.scale, collider.isTrigger);
    const btTransform place = PlaceInWorld(*collider.object, form.middle);
    if (!form.shape)
        return;
    // Staying outdated makes the next TakeUp try to build it again, even if nothing but its place
    // has changed.
    collider.isOutdated = !IsSomewhere(*form.shape, place, *collider.object);  // then with its next move
    if (collider.isOutdated)
        return;
    collider.lump = std::make_unique<Lump>();
    Lump& lump = *collider.lump;
    lump.colliders = {&collider};
    lump.body = collider.body;
    lump.isTrigger = collider.isTrigger;
    lump.movedIn = stepNumber;
    lump.middle = ToBullet(form.middle);
    lump.shapes.push_back(std::move(form.shape));
    lump.MakeRigid(0, place);
    lump.rigid->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT
                                  | (lump.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    lump.rigid->setActivationState(ISLAND_SLEEPING);
    lump.rigid->setFriction(collider.friction);
    lump.rigid->setRestitution(1);  // so that the bounce of the thrown thing counts
    // Added as a plain collision object, it stays out of Bullet's list of non-static rigid bodies,
    // which VisitLumps walks for the dynamic ones.
    BulletWorld::Get().btCollisionWorld::addCollisionObject(lump.rigid.get(), static_cast<int>(lump.layers),
                                                            static_cast<int>(lump.meets));
    NoteScenery(lump);
}

void PhysicsWorld::Move(Collider& collider)
{
    Lump& lump = *collider.lump;
    btRigidBody& rigid = *lump.rigid;
    const btTransform place = PlaceInWorld(*collider.object, FromBullet(lump.middle));
    if (place == rigid.getWorldTransform() || !IsSomewhere(*lump.shapes[0], place, *collider.object))
        return;

    Meetings::WakeTouching(collider);
    NoteScenery(lump);
    rigid.setWorldTransform(place);
    NoteScenery(lump);
    lump.movedIn = stepNumber;
    Stir(lump);
    // The first move gives it a new proxy, so that pairs are looked for afresh now that CanMeet
    // may answer differently. Later moves only need new bounds.
    if (std::exchange(collider.hasMoved, true))
        BulletWorld::Get().updateSingleAabb(&rigid);
    else
        BulletWorld::Get().refreshBroadphaseProxy(&rigid);  // meets triggers from now on
}

/// A smooth body may be shown a little behind. What nobody else has changed since is as physics has it.
btTransform PhysicsWorld::GetPlace(const Body& body, const btVector3& middle)
{
    btTransform place(ToBullet(body.object->GetRotation()), ToBullet(body.object->GetPosition()));
    if (const Lump* lump = body.lump.get())
    {
        const btTransform& known = lump->rigid->getWorldTransform();
        // Rotation and position are judged apart, so a body that was only turned keeps the exact
        // position it has in Bullet.
        if (body.object->GetRotation() == body.shownRotation)
            place.setBasis(known.getBasis());
        // Bullet's origin is the lump's middle. With a middle of (0, 1, 0) and no rotation, a
        // rigid body at (5, 3, 0) belongs to an object at (5, 2, 0).
        if (body.object->GetPosition() == body.shownPosition)
            place.setOrigin(known * -lump->middle);
    }
    place.setOrigin(place * middle);
    return place;
}

void PhysicsWorld::TakeUp(Body& body)
{
    if (std::exchange(body.isOutdated, false))
        return Make(body);
    const bool hasMoved = body.object->GetPosition() != body.shownPosition;
    if (!body.lump || (!hasMoved && body.object->GetRotation() == body.shownRotation))
        return;
    Lump& lump = *body.lump;
    const btTransform place = GetPlace(body, lump.middle);
    if (!IsSomewhere(*lump.shapes.back(), place, *body.object))
        return Show(body, lump.rigid->getWorldTransform());
    lump.rigid->setWorldTransform(place);
    lump.rigid->setInterpolationWorldTransform(place);
    lump.rigid->activate(true);
    // Smooth showing starts at the new place instead of gliding there. After a mere turn the
    // position goes on gliding.
    lump.before.setBasis(place.getBasis());
    if (hasMoved)
        lump.before.setOrigin(place.getOrigin());
    lump.movedIn = stepNumber;
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
    BulletWorld::Get().updateSingleAabb(lump.rigid.get());
}

void PhysicsWorld::Make(Body& body)
{
    if (body.isKinematic)
        return Discard(body.lump);
    auto lump = std::make_unique<Lump>();
    lump->body = &body;
    lump->isDynamic = true;
    lump->movedIn = stepNumber;
    std::vector<btTransform> shapePlaces;
    for (Collider* collider : body.colliders)
    {
        Collider::Form form =
            collider->wasTrigger ? Collider::Form() : collider->MakeForm(collider->scale, /*isConvex*/ true);
        if (!form.shape)
            continue;
        lump->colliders.push_back(collider);
        lump->shapes.push_back(std::move(form.shape));
        lump->places.push_back(PlaceInBody(*collider, body, glm::vec3(0)));
        shapePlaces.push_back(PlaceInBody(*collider, body, form.middle));
    }
    lump->JoinShapes(shapePlaces);
    // Reads the old lump, if there is one, so that one has to live until the new one is placed.
    const btTransform place = GetPlace(body, lump->middle);
    body.isOutdated = !IsSomewhere(*lump->shapes.back(), place, *body.object);  // then with its next move
    if (body.isOutdated)
        return Discard(body.lump);
    lump->MakeRigid(body.mass, place);
    lump->rigid->setSleepingThresholds(0.1f, 0.2f);
    lump->rigid->setRollingFriction(0.002f);  // else a ball would roll for ever
    BulletWorld::Get().addRigidBody(lump->rigid.get(), static_cast<int>(lump->layers), static_cast<int>(lump->meets));
    // A body at rest must not wake just because it was rebuilt.
    if (body.IsAsleep())
        lump->rigid->forceActivationState(ISLAND_SLEEPING);
    Discard(body.lump);
    body.lump = std::move(lump);
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
}

void PhysicsWorld::Show(Body& body, const btTransform& place)
{
    Show(body, FromBullet(place * -body.lump->middle), FromBullet(place.getRotation()));
}

void PhysicsWorld::Show(Body& body, glm::vec3 position, const glm::quat& rotation)
{
    shownBody = &body;
    body.object->SetRotation(rotation);
    body.object->SetPosition(position);
    shownBody = nullptr;
    // Read back instead of copied, since the object may round what it is given, and later
    // comparisons are exact.
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
}

void PhysicsWorld::Stir(Lump& lump)
{
    // An active solid that is kinematic wakes the sleeping things that it touches, which a
    // sleeping one would not.
    lump.rigid->setActivationState(ACTIVE_TAG);
    stirred.push_back(lump.rigid.get());
}

void PhysicsWorld::SettleStirred()
{
    for (btRigidBody* rigid : std::exchange(stirred, {}))
        rigid->setActivationState(ISLAND_SLEEPING);
}

const Lump* PhysicsWorld::GetLump(const Collider& collider)
{
    return collider.lump || !collider.body ? collider.lump.get() : collider.body->lump.get();
}

PhysicsWorld::PlacedShape PhysicsWorld::GetShape(const Collider& collider)
{
    const Lump* const lump = GetLump(collider);
    if (!lump)
        return {};
    const auto part = std::ranges::find(lump->colliders, &collider) - lump->colliders.begin();
    if (part == std::ssize(lump->colliders))
        return {};
    btTransform place = lump->rigid->getWorldTransform();
    // More shapes than colliders means that the last one is the compound, whose children are in
    // the order of the colliders. A single shape sits right at the rigid body's place.
    if (lump->shapes.size() > lump->colliders.size())
        place =
            place * static_cast<const btCompoundShape&>(*lump->shapes.back()).getChildTransform(static_cast<int>(part));
    return {lump->shapes[part].get(), place};
}

void PhysicsWorld::NoticeSettings()
{
    // Gathered first, so that nothing done to a collider below can disturb the walk over the list.
    std::vector<Ref<Collider>> changed;
    for (Collider* collider : colliders)
        if (collider->layer != collider->object->layer || collider->wasTrigger != collider->isTrigger)
            if (!collider->isOutdated)
                changed.push_back(collider);
    for (const Ref<Collider>& collider : changed)
    {
        Remake(*collider);
        Meetings::End(*collider);  // it may enter anew
    }
}
