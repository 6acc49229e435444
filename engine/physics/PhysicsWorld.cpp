#include "engine/physics/PhysicsWorld.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Meetings.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Scenery.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace
{
/// Decides who may meet at all, before anybody looks closer.
struct MeetingFilter : btOverlapFilterCallback
{
    bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override
    {
        return PhysicsWorld::CanMeet(LumpOf(*first), LumpOf(*second));
    }
};

/// Triggers are none of Bullet's business: Meetings looks at them.
void LetSolidsCollide(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info)
{
    if (!LumpOf(*pair.m_pProxy0).isTrigger && !LumpOf(*pair.m_pProxy1).isTrigger)
        btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
}

/// Bullet would look at each thing in each step. Here those that move say so, and how fast they go.
struct CalmWorld : btDiscreteDynamicsWorld
{
    using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
    void updateAabbs() override {}
    void saveKinematicState(btScalar) override {}
};

struct Bullet
{
    Bullet()
    {
        dispatcher.setNearCallback(LetSolidsCollide);
        broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
        world.setGravity({0, 0, 0});                               // each body has its own
        world.getSolverInfo().m_restitutionVelocityThreshold = 1;  // slower, nothing bounces, else it never ends
    }

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    MeetingFilter filter;
    CalmWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

Bullet* bullet = nullptr;  // a plain pointer, for colliders of a static object may outlive the run

std::vector<Collider*> colliders;                      // all that are switched on
std::unordered_map<const SceneObject*, Body*> bodies;  // by their objects
std::vector<Ref<Collider>> notedColliders;
std::vector<Ref<Body>> notedBodies;
std::vector<Ref<Body>> sentBodies;
std::vector<btRigidBody*> stirred;  // kinematic ones that moved; they wake what they touch

CalmWorld& GetWorld()
{
    if (!bullet)
        bullet = new Bullet;
    return bullet->world;
}

btTransform PlaceInWorld(const SceneObject& object, glm::vec3 local)
{
    return btTransform(ToBullet(object.GetRotation()), ToBullet(object.ToWorld(local)));
}

/// Exactly the same as long as the collider has not moved within the body, wherever that is.
btTransform PlaceInBody(const Collider& collider, const Body& body, glm::vec3 local)
{
    glm::quat rotation(1, 0, 0, 0);
    for (const SceneObject* part = collider.object; part != body.object; part = part->GetParent())
    {
        local = part->GetLocalPosition() + part->GetLocalRotation() * (part->GetLocalScale() * local);
        rotation = part->GetLocalRotation() * rotation;
    }
    return btTransform(ToBullet(rotation), ToBullet(body.object->GetWorldScale() * local));
}

Bounds BoundsOf(const btRigidBody& rigid)
{
    btVector3 low, high;
    rigid.getAabb(low, high);
    return {FromBullet(low), FromBullet(high)};
}

void TellScenery(const Lump& lump, const Bounds& bounds)
{
    if (Scenery::Has(lump))
        Scenery::changed.Raise(bounds);
}

void Stir(btRigidBody& rigid)
{
    rigid.setActivationState(ACTIVE_TAG);
    stirred.push_back(&rigid);
}

void Discard(std::unique_ptr<Lump>& lump)
{
    if (!lump)
        return;
    std::erase(stirred, lump->rigid.get());
    GetWorld().removeCollisionObject(lump->rigid.get());
    TellScenery(*lump, BoundsOf(*lump->rigid));
    lump.reset();
}

/// What its colliders say, before it comes into the world.
void SetUp(Lump& lump, float mass, const btTransform& place)
{
    btVector3 inertia(0, 0, 0);
    btCollisionShape* const shape = lump.shapes.back().get();
    if (mass > 0)
        shape->calculateLocalInertia(mass, inertia);
    lump.rigid = std::make_unique<btRigidBody>(mass, nullptr, shape, inertia);
    lump.rigid->setWorldTransform(place);
    lump.rigid->setInterpolationWorldTransform(place);
    lump.rigid->setUserPointer(&lump);
    lump.before = place;
    for (const Collider* collider : lump.colliders)
    {
        lump.layers |= Layers({collider->object->layer & 31}).bits;
        lump.meets |= GetLayer(collider->object->layer).meets.bits;
    }
    lump.movedIn = PhysicsWorld::GetStepNumber();
}
}  // namespace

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
    return (first.hasMoved || second.hasMoved) && !areOne;
}

Body* PhysicsWorld::FindBody(const SceneObject& object)
{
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
    bodies.erase(body.object);
    while (!body.colliders.empty())
    {
        Collider& collider = *body.colliders.back();
        TakeOut(collider);
        Remake(collider);
    }
    Discard(body.lump);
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

void PhysicsWorld::Send(Body& body)
{
    if (std::ranges::count(sentBodies, Ref<Body>(&body)) == 0)
        sentBodies.push_back(&body);
}

btCollisionWorld& PhysicsWorld::GetUpToDate()
{
    TakeUpChanges();
    return GetWorld();
}

void PhysicsWorld::TakeUpChanges()
{
    // Whoever is told of a change may bring more.
    for (std::size_t i = 0; i < notedColliders.size(); ++i)
        if (Collider* collider = notedColliders[i].Get(); collider && std::exchange(collider->isNoted, false))
            TakeUp(*collider);
    notedColliders.clear();
    for (std::size_t i = 0; i < notedBodies.size(); ++i)
        if (Body* body = notedBodies[i].Get(); body && std::exchange(body->isNoted, false))
            TakeUp(*body);
    notedBodies.clear();
}

void PhysicsWorld::TakeUp(Collider& collider)
{
    Body* const body = FindBody(*collider.object);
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
        if (body && !body->isKinematic && !collider.isTrigger)
            Remake(*body);
        else
            Make(collider);
    }
    else if (collider.lump)
        Move(collider);
    else if (body && body->lump)
    {
        const Lump& lump = *body->lump;
        const auto part = std::ranges::find(lump.colliders, &collider) - lump.colliders.begin();
        if (!(lump.places[part] == PlaceInBody(collider, *body, glm::vec3(0))))
            Remake(*body);
    }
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
    if (!form.shape)
        return;
    collider.lump = std::make_unique<Lump>();
    Lump& lump = *collider.lump;
    lump.colliders = {&collider};
    lump.body = collider.body;
    lump.isTrigger = collider.isTrigger;
    lump.middle = ToBullet(form.middle);
    lump.shapes.push_back(std::move(form.shape));
    SetUp(lump, 0, PlaceInWorld(*collider.object, form.middle));
    lump.rigid->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT
                                  | (lump.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    lump.rigid->setActivationState(ISLAND_SLEEPING);
    lump.rigid->setFriction(collider.friction);
    lump.rigid->setRestitution(1);  // so that the bounce of the thrown thing counts
    GetWorld().btCollisionWorld::addCollisionObject(lump.rigid.get(), lump.layers, lump.meets);
    TellScenery(lump, BoundsOf(*lump.rigid));
}

void PhysicsWorld::Move(Collider& collider)
{
    Lump& lump = *collider.lump;
    btRigidBody& rigid = *lump.rigid;
    const btTransform place = PlaceInWorld(*collider.object, FromBullet(lump.middle));
    if (place == rigid.getWorldTransform())
        return;

    Meetings::WakeTouching(collider);
    TellScenery(lump, BoundsOf(rigid));
    rigid.setWorldTransform(place);
    TellScenery(lump, BoundsOf(rigid));
    lump.movedIn = stepNumber;
    Stir(rigid);
    if (std::exchange(collider.hasMoved, true))
        GetWorld().updateSingleAabb(&rigid);
    else
        GetWorld().refreshBroadphaseProxy(&rigid);  // meets triggers from now on
}

/// A smooth body may be shown a little behind. What nobody else has changed since is as physics has it.
btTransform PhysicsWorld::GetPlace(const Body& body, const btVector3& middle)
{
    btTransform place(ToBullet(body.object->GetRotation()), ToBullet(body.object->GetPosition()));
    if (const Lump* lump = body.lump.get())
    {
        const btTransform& known = lump->rigid->getWorldTransform();
        if (body.object->GetRotation() == body.shownRotation)
            place.setBasis(known.getBasis());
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
    lump.rigid->setWorldTransform(place);
    lump.rigid->setInterpolationWorldTransform(place);
    lump.rigid->activate(true);
    lump.before.setBasis(place.getBasis());
    if (hasMoved)
        lump.before.setOrigin(place.getOrigin());
    lump.movedIn = stepNumber;
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
    GetWorld().updateSingleAabb(lump.rigid.get());
}

void PhysicsWorld::Make(Body& body)
{
    if (body.isKinematic)
        return Discard(body.lump);
    auto made = std::make_unique<Lump>();
    Lump& lump = *made;
    lump.body = &body;
    lump.isDynamic = true;

    std::vector<btTransform> places;
    float volume = 0;
    for (Collider* collider : body.colliders)
    {
        if (collider->wasTrigger)
            continue;
        Collider::Form form = collider->MakeForm(collider->scale, /*isConvex*/ true);
        if (!form.shape)
            continue;
        lump.colliders.push_back(collider);
        lump.places.push_back(PlaceInBody(*collider, body, glm::vec3(0)));
        places.push_back(PlaceInBody(*collider, body, form.middle));
        btVector3 low, high;
        form.shape->getAabb(btTransform::getIdentity(), low, high);
        const btVector3 size = high - low;
        const float part = size.x() * size.y() * size.z();
        lump.middle += places.back().getOrigin() * part;
        volume += part;
        lump.shapes.push_back(std::move(form.shape));
    }
    if (lump.shapes.empty())  // it still falls, and its triggers go with it
        lump.shapes.push_back(std::make_unique<btSphereShape>(0.1f));
    else
        lump.middle /= volume;
    if (places.size() > 1 || (places.size() == 1 && !(places[0].getBasis() == btMatrix3x3::getIdentity())))
    {
        auto whole = std::make_unique<btCompoundShape>(true, static_cast<int>(places.size()));
        for (std::size_t i = 0; i < places.size(); ++i)
            whole->addChildShape(btTransform(places[i].getBasis(), places[i].getOrigin() - lump.middle),
                                 lump.shapes[i].get());
        lump.shapes.push_back(std::move(whole));
    }

    SetUp(lump, body.mass, GetPlace(body, lump.middle));
    lump.rigid->setSleepingThresholds(0.1f, 0.2f);
    lump.rigid->setRollingFriction(0.002f);  // else a ball would roll for ever
    GetWorld().addRigidBody(lump.rigid.get(), static_cast<int>(lump.layers), static_cast<int>(lump.meets));
    if (body.IsAsleep())
        lump.rigid->forceActivationState(ISLAND_SLEEPING);
    Discard(body.lump);
    body.lump = std::move(made);
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
}

const Lump* PhysicsWorld::GetLump(const Collider& collider)
{
    return collider.lump || !collider.body ? collider.lump.get() : collider.body->lump.get();
}

float PhysicsWorld::GetThickness(const Lump& lump)
{
    btVector3 low, high;
    lump.shapes.back()->getAabb(btTransform::getIdentity(), low, high);
    const btVector3 size = high - low;
    return size[size.minAxis()];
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
    if (lump->shapes.size() > lump->colliders.size())
        place =
            place * static_cast<const btCompoundShape&>(*lump->shapes.back()).getChildTransform(static_cast<int>(part));
    return {lump->shapes[part].get(), place, lump->rigid.get()};
}

void PhysicsWorld::NoticeSettings()
{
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

/// A dynamic body is put there. A kinematic one sets off, so that it takes along what it touches, and arrives with the
/// end of the step.
void PhysicsWorld::SetOff(Body& body)
{
    const btTransform here(ToBullet(body.object->GetRotation()), ToBullet(body.object->GetPosition()));
    const btTransform there(body.nextRotation ? ToBullet(*body.nextRotation) : here.getRotation(),
                            body.nextPosition ? ToBullet(*body.nextPosition) : here.getOrigin());
    if (!body.isKinematic)
        return Arrive(body);
    btVector3 velocity, spin;
    btTransformUtil::calculateVelocity(here, there, Time::PhysicsStep, velocity, spin);
    body.velocity = FromBullet(velocity);
    body.spin = FromBullet(spin);
    for (const Collider* collider : body.colliders)
    {
        if (!collider->lump)
            continue;
        Lump& lump = *collider->lump;
        lump.velocity = ToBullet(body.GetVelocityAt(FromBullet(lump.rigid->getWorldTransform().getOrigin())));
        lump.rigid->setLinearVelocity(lump.velocity);
        lump.rigid->setAngularVelocity(spin);
        Stir(*lump.rigid);
    }
}

void PhysicsWorld::Arrive(Body& body)
{
    if (body.isKinematic && (body.nextPosition || body.nextRotation))
        Send(body);  // once more, to stand still if nobody sends it on
    if (body.nextPosition)
        body.object->SetPosition(*body.nextPosition);
    if (body.nextRotation)
        body.object->SetRotation(*body.nextRotation);
    body.nextPosition.reset();
    body.nextRotation.reset();
}

/// The body's own account of its speed is the one that counts between the steps.
void PhysicsWorld::Prepare(Body& body)
{
    btRigidBody& rigid = *body.lump->rigid;
    body.lump->isAwake = rigid.isActive();
    if (!body.lump->isAwake)
        return;
    if (body.hasGravity)
        body.velocity += Physics::gravity * Time::PhysicsStep;
    body.velocity *= std::max(0.0f, 1 - body.drag * Time::PhysicsStep);
    body.spin *= std::max(0.0f, 1 - body.spinDrag * Time::PhysicsStep);
    body.lump->velocity = ToBullet(body.velocity);
    body.lump->before = rigid.getWorldTransform();
    rigid.setLinearVelocity(body.lump->velocity);
    rigid.setAngularVelocity(ToBullet(body.spin));
    rigid.setAngularFactor(ToBullet(body.turning));
    const float reach = body.isFast ? GetThickness(*body.lump) / 2 : 0;  // farther in a step, it may miss a wall
    rigid.setCcdMotionThreshold(reach);
    rigid.setCcdSweptSphereRadius(reach * 0.8f);
    if (body.lump->colliders.empty())
        return;
    rigid.setFriction(body.lump->colliders[0]->friction);
    rigid.setRestitution(body.lump->colliders[0]->bounce);
}

void PhysicsWorld::Finish(Body& body)
{
    Lump& lump = *body.lump;
    body.velocity = FromBullet(lump.rigid->getLinearVelocity());
    body.spin = FromBullet(lump.rigid->getAngularVelocity());
    const bool wasAwake = std::exchange(lump.isAwake, lump.rigid->isActive());
    if (!wasAwake && !lump.isAwake)
        return;
    Show(body, lump.rigid->getWorldTransform());
    lump.movedIn = stepNumber;
    GetWorld().updateSingleAabb(lump.rigid.get());
}

void PhysicsWorld::Show(Body& body, const btTransform& place)
{
    shownBody = &body;
    body.object->SetRotation(FromBullet(place.getRotation()));
    body.object->SetPosition(FromBullet(place * -body.lump->middle));
    shownBody = nullptr;
    body.shownPosition = body.object->GetPosition();
    body.shownRotation = body.object->GetRotation();
}

void PhysicsWorld::ShowSmoothBodies(float share)
{
    TakeUpChanges();
    const btAlignedObjectArray<btRigidBody*>& dynamic = GetWorld().getNonStaticRigidBodies();
    for (int i = 0; i < dynamic.size(); ++i)
    {
        const Lump& lump = LumpOf(*dynamic[i]);
        if (!lump.body->isSmooth || !lump.isAwake)
            continue;
        const btTransform& now = dynamic[i]->getWorldTransform();
        const btQuaternion rotation = lump.before.getRotation().slerp(now.getRotation(), share);
        Show(*lump.body, btTransform(rotation, lump.before.getOrigin().lerp(now.getOrigin(), share)));
    }
}

void PhysicsWorld::Step()
{
    NoticeSettings();
    TakeUpChanges();
    const std::vector<Ref<Body>> travellers = std::exchange(sentBodies, {});
    const auto visitTravellers = [&travellers](void (*visit)(Body&))
    {
        for (const Ref<Body>& body : travellers)
            if (body && body->IsRunning())
                visit(*body);
    };
    visitTravellers(SetOff);
    TakeUpChanges();

    CalmWorld& world = GetWorld();
    const btAlignedObjectArray<btRigidBody*>& dynamic = world.getNonStaticRigidBodies();
    for (int i = 0; i < dynamic.size(); ++i)
        Prepare(*LumpOf(*dynamic[i]).body);
    world.stepSimulation(Time::PhysicsStep, 0);
    for (int i = 0; i < dynamic.size(); ++i)
        Finish(*LumpOf(*dynamic[i]).body);
    for (btRigidBody* rigid : std::exchange(stirred, {}))
        rigid->setActivationState(ISLAND_SLEEPING);
    visitTravellers(Arrive);
    TakeUpChanges();  // triggers go with their bodies

    for (int i = 0; i < dynamic.size(); ++i)
        if (const Lump& lump = LumpOf(*dynamic[i]); lump.body->isFast && lump.movedIn == stepNumber)
            Meetings::FindPassed(world, lump);
    Meetings::Find(world);
    ++stepNumber;  // what listeners change belongs to the next one
    Meetings::Tell();
}

void PhysicsWorld::EndRun()
{
    delete std::exchange(bullet, nullptr);
    stepNumber = 1;
}
