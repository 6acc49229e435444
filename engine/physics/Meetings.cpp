/*
 * Keeps a table of touches between colliders, two entries for a pair, one from each side. After a
 * physics step FindPassed and Find enter who touches whom, from sweeps, overlapping boxes and
 * Bullet's contacts, and Find marks those that have parted. Tell then reports exits, entries and
 * stays, in this order. FindPassed has to come before Find, which takes what was not seen in this
 * step for parted if one of the two has moved. Listeners may end touches while they are told, so
 * entries are only marked as over until the outermost Teller is gone.
 */
#include "engine/physics/Meetings.h"

#include "engine/physics/Body.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Gap.h"
#include "engine/physics/Layers.h"

#include <algorithm>
#include <map>
#include <typeinfo>
#include <unordered_map>
#include <utility>

namespace
{
template <class Listener> Listener* AsListener(Component& component)
{
    // Most components listen to nothing. To find that out anew would cost more than all the rest.
    static std::unordered_map<const std::type_info*, bool> listens;
    // The answer is the same for all components of one exact type, so the first one decides. The
    // pointer is still cast for each component, as it differs.
    const auto [known, isNew] = listens.try_emplace(&typeid(component));
    if (isNew)
        known->second = dynamic_cast<Listener*>(&component);
    return known->second ? dynamic_cast<Listener*>(&component) : nullptr;
}

template <class Listener, class Call> void TellComponents(const SceneObject& object, const Call& call)
{
    // Goes by index, because a listener may add components and so move the list. Those added
    // meanwhile are not told, and the rest are not once the object is inactive. The list must not
    // shrink during the loop.
    for (std::size_t i = 0, count = object.GetComponents().size(); i < count && object.IsActive(); ++i)
    {
        Component& component = *object.GetComponents()[i];
        Listener* const listener = component.AwaitsDestruction() ? nullptr : AsListener<Listener>(component);
        if (listener)
            call(*listener);
    }
}
}  // namespace

/// Those of the collider's object and, if that is another one, of its body's object.
template <class Listener, class Call> static void TellListeners(const Collider& collider, const Call& call)
{
    TellComponents<Listener>(*collider.object, call);
    // Asked only now, since the listeners before may have changed it.
    const Body* const body = collider.GetBody();
    if (body && body->object != collider.object)
        TellComponents<Listener>(*body->object, call);
}

namespace
{
/// What one collider knows of another one that it touches. That one has a twin of it.
struct Touch
{
    Collider* own = nullptr;
    Collider* other = nullptr;
    bool isOfTrigger = false;
    // Set just before the entry is told. Without it there is no exit either.
    bool isTold = false;
    bool hasParted = false;
    bool isOver = false;  // kept until nobody is being told any more
    long seenIn = 0;      // a physics step
    Collision collision;
};

using Pair = std::pair<std::uint32_t, std::uint32_t>;  // the ids of both; their order is the same in each run
// Sorted by the first id, so the touches of one collider lie side by side and lower_bound finds
// their beginning. A map also leaves its entries in place when others are added, so references to
// them stay good.
std::map<Pair, Touch> touches;
int tellers = 0;  // at work

/// While one lives, touches that are over stay where they are.
struct Teller
{
    Teller() { ++tellers; }
    ~Teller()
    {
        // Tellers nest when a listener destroys or switches off something. Erasing before the
        // outermost one ends would pull an entry from under a loop further out.
        if (--tellers == 0)
            std::erase_if(touches, [](const auto& touch) { return touch.second.isOver; });
    }
};

// Makes the entry or renews it. It fills one side only, so callers call it twice with the
// colliders swapped.
Touch& See(Collider& own, Collider& other)
{
    Touch& touch = touches[{own.id, other.id}];
    touch.own = &own;
    touch.other = &other;
    touch.seenIn = PhysicsWorld::stepNumber;
    return touch;
}

bool HasMoved(const Lump& lump) { return lump.movedIn == PhysicsWorld::stepNumber; }

void FindTriggered(const Lump& a, const Lump& b)
{
    if (!(a.isTrigger || b.isTrigger) || !(HasMoved(a) || HasMoved(b)))
        return;
    // The pair of lumps comes from overlapping boxes, and their masks join the layers of all their
    // colliders. So the layers and the shapes are compared again for single colliders.
    for (Collider* first : a.colliders)
        for (Collider* second : b.colliders)
            if (GetLayer(first->object->layer).meets.Has(second->object->layer) && AreTouching(*first, *second))
                See(*first, *second).isOfTrigger = See(*second, *first).isOfTrigger = true;
}

/// Those between two places of something fast.
struct PassedTriggers : btCollisionWorld::ConvexResultCallback
{
    explicit PassedTriggers(const Lump& lump) : lump(lump) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override
    {
        const Lump& other = LumpOf(*proxy);
        return other.isTrigger && PhysicsWorld::CanMeet(lump, other);
    }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& found, bool) override
    {
        if (found.m_hitFraction <= 0)  // it begins there, which is old news
            return m_closestHitFraction;
        // A trigger is alone in its lump. The sweep is made for the whole lump, so all its
        // colliders count as having passed.
        Collider& trigger = *LumpOf(*found.m_hitCollisionObject).colliders[0];
        for (Collider* collider : lump.colliders)
            See(*collider, trigger).isOfTrigger = See(trigger, *collider).isOfTrigger = true;
        // Left as it was, so the sweep is not cut short and also finds the triggers farther on.
        return m_closestHitFraction;
    }

    const Lump& lump;
};

/// Bullet does not know which part of something fast will be the one that hits.
Collider& PartOf(const Lump& lump, int number)
{
    // For a collider that is alone the number may be that of a triangle, and is ignored. Among
    // several it is the place in the list, and a negative one falls back to the first.
    return *lump.colliders[lump.colliders.size() > 1 && number > 0 ? number : 0];
}

void FindCollisions(const btPersistentManifold& contact)
{
    const Lump &a = LumpOf(*contact.getBody0()), &b = LumpOf(*contact.getBody1());
    if (!HasMoved(a) && !HasMoved(b))
        return;
    // From the velocities before the step, since the impact has already changed the present ones.
    // 3 and -2 along one axis give 5.
    const float speed = (a.velocity - b.velocity).length();
    for (int i = 0; i < contact.getNumContacts(); ++i)
    {
        const btManifoldPoint& point = contact.getContactPoint(i);
        // A point 0.02 apart counts only if an impulse was applied there.
        if (point.getDistance() > 0.01f && point.getAppliedImpulse() == 0)  // Bullet sees them come
            continue;
        Collider &first = PartOf(a, point.m_index0), &second = PartOf(b, point.m_index1);
        const glm::vec3 place = FromBullet(point.m_positionWorldOnB);
        // Of several points the last one stays.
        See(first, second).collision = {&second, place, speed};
        See(second, first).collision = {&first, place, speed};
    }
}

void TellExit(const Touch& touch)
{
    if (!touch.isTold)
        return;
    if (touch.isOfTrigger)
        TellListeners<TriggerListener>(*touch.own, [&](auto& listener) { listener.OnTriggerExit(*touch.other); });
    else
        TellListeners<CollisionListener>(*touch.own, [&](auto& listener) { listener.OnCollisionExit(*touch.other); });
}

void End(Touch& touch)
{
    Touch& twin = touches[{touch.other->id, touch.own->id}];
    // Both sides are marked before anyone hears of it, so a listener that ends the same touch
    // again does not cause a second exit.
    touch.isOver = twin.isOver = true;
    TellExit(touch);
    TellExit(twin);
}

/// Two that have both stayed where they were are not looked at, and still touch.
bool HasParted(const Touch& touch)
{
    const Lump *own = PhysicsWorld::GetLump(*touch.own), *other = PhysicsWorld::GetLump(*touch.other);
    // A collider without a lump has left the world, which parts it from all that was not seen in
    // this step.
    return touch.seenIn != PhysicsWorld::stepNumber && (!own || !other || HasMoved(*own) || HasMoved(*other));
}
}  // namespace

void Meetings::Find()
{
    btDiscreteDynamicsWorld& world = BulletWorld::Get();
    const btBroadphasePairArray& pairs = world.getPairCache()->getOverlappingPairArray();
    for (int i = 0; i < pairs.size(); ++i)
        FindTriggered(LumpOf(*pairs[i].m_pProxy0), LumpOf(*pairs[i].m_pProxy1));
    btDispatcher& dispatcher = *world.getDispatcher();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
        FindCollisions(*dispatcher.getManifoldByIndexInternal(i));
    // Only after both searches, as either may have renewed a touch.
    for (auto& [pair, touch] : touches)
        touch.hasParted = HasParted(touch);
}

void Meetings::FindPassed(const Lump& lump)
{
    // Needs a lump with a body.
    if (!lump.body->isFast || !HasMoved(lump))
        return;
    // A ball as wide as the lump is thin, 0.1 in radius for a thickness of 0.2. So the middle has
    // to go through the trigger, not just an edge, and the turn of the lump does not matter.
    const btSphereShape core(lump.GetThickness() / 2);
    const btQuaternion straight = btQuaternion::getIdentity();
    PassedTriggers passed(lump);
    BulletWorld::Get().convexSweepTest(&core, btTransform(straight, lump.before.getOrigin()),
                                       btTransform(straight, lump.rigid->getWorldTransform().getOrigin()), passed);
}

/// First who has left, so that one who goes from here to there is never in neither place afterwards.
void Meetings::Tell()
{
    const Teller teller;
    for (auto& [pair, touch] : touches)
        if (touch.hasParted && !touch.isOver)
            End(touch);
    for (auto& [pair, touch] : touches)
    {
        // Marked as told before the call: if the listener ends the touch at once, this side still
        // gets its exit, while a twin that has not heard of the entry gets none.
        if (touch.isOver || std::exchange(touch.isTold, true))
            continue;
        if (touch.isOfTrigger)
            TellListeners<TriggerListener>(*touch.own, [&](auto& listener) { listener.OnTriggerEnter(*touch.other); });
        else
            TellListeners<CollisionListener>(*touch.own,
                                             [&](auto& listener) { listener.OnCollisionEnter(touch.collision); });
    }
    for (auto& [pair, touch] : touches)
    {
        // Asked again here, as the listeners above may have ended it.
        if (touch.isOver)
            continue;
        if (touch.isOfTrigger)
            TellListeners<TriggerListener>(*touch.own, [&](auto& listener) { listener.OnTriggerStay(*touch.other); });
        else
            TellListeners<CollisionListener>(*touch.own,
                                             [&](auto& listener) { listener.OnCollisionStay(touch.collision); });
    }
}

void Meetings::End(const Collider& collider)
{
    // Keeps the iterator good while listeners end other touches.
    const Teller teller;
    for (auto touch = touches.lower_bound({collider.id, 0}); touch != touches.end(); ++touch)
        if (touch->second.own != &collider)
            break;
        else if (!touch->second.isOver)
            ::End(touch->second);
}

// What rests on this collider may be asleep and would not notice that it goes or moves. To be
// called before End, after which the touches may be gone.
void Meetings::WakeTouching(const Collider& collider)
{
    for (auto touch = touches.lower_bound({collider.id, 0}); touch != touches.end(); ++touch)
        if (touch->second.own != &collider)
            break;
        else if (Body* body = touch->second.isOfTrigger ? nullptr : touch->second.other->GetBody())
            body->WakeUp();
}
