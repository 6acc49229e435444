/*
 * Answers questions about the world: what a ray or a moving capsule hits, and which colliders lie
 * in a shape. The queries first let PhysicsWorld take up its changes, then give Bullet a callback
 * that leaves out whole lumps by Sight and looks at the single collider once something is found.
 * Balls are capsules without length, so they take the same path. FindInTrigger uses the limit for
 * leaning from Gap.h, so that it agrees with the trigger's events.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Body.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Gap.h"
#include "engine/physics/PhysicsStep.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <algorithm>

void Physics::RunStep() { PhysicsStep::Run(); }
void Physics::ShowSmoothBodies(float share) { PhysicsStep::ShowSmoothBodies(share); }

void Physics::EndRun()
{
    PhysicsWorld::EndRun();
    BulletWorld::EndRun();
}

namespace
{
/// Which colliders a query sees.
struct Sight
{
    LayerMask layers;
    Triggers triggers;

    bool Sees(const Collider& collider) const
    {
        return layers.Has(collider.object->layer) && (triggers == Triggers::Seen || !collider.isTrigger);
    }
    // A first sieve: one visible collider lets the whole lump through. Which of them was hit is
    // known only later, so MakeHit asks again.
    bool SeesAny(const btBroadphaseProxy& proxy) const
    {
        return std::ranges::any_of(LumpOf(proxy).colliders,
                                   [this](const Collider* collider) { return Sees(*collider); });
    }
};

using LocalShape = btCollisionWorld::LocalShapeInfo;

/// The hit without its distance. Null as collider if that one is not seen.
Hit MakeHit(const btCollisionObject& rigid, const LocalShape* shape, const btVector3& point, const btVector3& normal,
            const Sight& sight)
{
    const Lump& lump = LumpOf(rigid);
    const bool hasParts = lump.colliders.size() > 1;
    // In a compound the index is that of the part, in the order of the colliders. A collider that
    // is alone may come without shape info, so it is not read then.
    Collider& collider = *lump.colliders[hasParts ? shape->m_triangleIndex : 0];
    if (!sight.Sees(collider))
        return {};
    const Body* const body = collider.GetBody();
    Hit hit{&collider, collider.object, body ? body->object : collider.object, FromBullet(point), FromBullet(normal)};
    if (shape && rigid.getCollisionShape()->isConcave())
        hit.triangle =
            shape->m_triangleIndex + (shape->m_shapePart > 0 ? rigid.getCollisionShape()->getUserIndex() : 0);
    return hit;
}

struct RaySearch : btCollisionWorld::RayResultCallback
{
    RaySearch(const Sight& sight, btVector3 from, btVector3 to, bool goesThrough)
        : sight(sight), from(from), to(to), goesThrough(goesThrough)
    {
        // Triangles that the ray meets from behind are not hit.
        m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    }

    bool needsCollision(btBroadphaseProxy* proxy) const override { return sight.SeesAny(*proxy); }

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& found, bool) override
    {
        const btVector3 way = (to - from) * found.m_hitFraction;
        Hit hit = MakeHit(*found.m_collisionObject, found.m_localShapeInfo, from + way, found.m_hitNormalLocal, sight);
        if (!hit.collider)
            return m_closestHitFraction;
        hit.distance = way.length();
        if (!goesThrough)
        {
            // Bullet reports only what is nearer than the fraction, so a new hit always replaces
            // the one before. When the ray goes through, the fraction stays at 1 and the hits come
            // in no particular order.
            hits.clear();
            m_closestHitFraction = found.m_hitFraction;
        }
        hits.push_back(hit);
        return m_closestHitFraction;
    }

    Sight sight;
    btVector3 from, to;
    bool goesThrough;
    std::vector<Hit> hits;
};

struct SweepSearch : btCollisionWorld::ConvexResultCallback
{
    SweepSearch(const Sight& sight, float distance) : sight(sight), distance(distance) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override { return sight.SeesAny(*proxy); }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& found, bool) override
    {
        // What the shape touches at its start has the fraction 0 and is passed over, so a capsule
        // that already stands against something can move away from it.
        Hit hit = found.m_hitFraction > 0 ? MakeHit(*found.m_hitCollisionObject, found.m_localShapeInfo,
                                                    found.m_hitPointLocal, found.m_hitNormalLocal, sight)
                                          : Hit();
        if (!hit.collider)
            return m_closestHitFraction;
        hit.distance = found.m_hitFraction * distance;
        nearest = hit;
        // Narrows the search, so the last hit that is kept is the nearest.
        return m_closestHitFraction = found.m_hitFraction;
    }

    Sight sight;
    float distance;
    std::optional<Hit> nearest;
};

// Looks closely at the lumps whose boxes overlap that of the shape. The shape must be convex, and
// the widest gap not above 0, as FindGap is called without a reach and may overlook triangles
// farther away.
struct TouchSearch : btBroadphaseAabbCallback
{
    TouchSearch(const Sight& sight, const PhysicsWorld::PlacedShape& shape, float widestGap)
        : sight(sight), shape(shape), widestGap(widestGap)
    {
    }

    bool process(const btBroadphaseProxy* proxy) override
    {
        for (Collider* collider : LumpOf(*proxy).colliders)
            if (sight.Sees(*collider) && FindGap(shape, PhysicsWorld::GetShape(*collider)).width <= widestGap)
                found.push_back(collider);
        // Goes on to the next lump; false would end the search.
        return true;
    }

    Sight sight;
    PhysicsWorld::PlacedShape shape;
    float widestGap;
    std::vector<Collider*> found;
};

glm::vec3 DirectionOf(glm::vec3 vector)
{
    const float length = glm::length(vector);
    // Zero stays zero instead of becoming a division by zero. PlaceOf relies on that for balls.
    return length > 0 ? vector / length : glm::vec3(0);
}

/// With all that was added, changed or moved until now in its place.
btCollisionWorld& GetWorldUpToDate()
{
    PhysicsWorld::TakeUpChanges();
    return BulletWorld::Get();
}

std::vector<Hit> SearchRay(glm::vec3 from, glm::vec3 direction, float distance, const Sight& sight, bool goesThrough)
{
    // Only the distance counts, not the length of the direction.
    const btVector3 begin = ToBullet(from), end = ToBullet(from + DirectionOf(direction) * distance);
    RaySearch search(sight, begin, end, goesThrough);
    GetWorldUpToDate().rayTest(begin, end, search);
    return search.hits;
}

/// Turns an upright capsule so that its ends are where they shall be.
btTransform PlaceOf(const Physics::Capsule& capsule)
{
    // Bullet's capsule stands along y around its middle, and its height is that between the
    // centres of its round ends. Ends at y = 0 and 2 with a radius of 0.5 give a height of 2, a
    // middle at 1 and 3 from tip to tip.
    const btVector3 up(0, 1, 0);
    const btVector3 axis = ToBullet(DirectionOf(capsule.end - capsule.begin));
    const btQuaternion turn = axis.isZero() ? btQuaternion::getIdentity() : shortestArcQuat(up, axis);
    return btTransform(turn, ToBullet((capsule.begin + capsule.end) * 0.5f));
}
}  // namespace

std::optional<Hit> Physics::CastRay(glm::vec3 from, glm::vec3 direction, float distance, LayerMask layers,
                                    Triggers triggers)
{
    const std::vector<Hit> hits = SearchRay(from, direction, distance, {layers, triggers}, /*goesThrough*/ false);
    // There is one at most, since a nearer hit clears the list.
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<Hit> Physics::CastRayThrough(glm::vec3 from, glm::vec3 direction, float distance, LayerMask layers,
                                         Triggers triggers)
{
    std::vector<Hit> hits = SearchRay(from, direction, distance, {layers, triggers}, /*goesThrough*/ true);
    // Sorted before the double ones are dropped, so that the nearest hit of each collider is the
    // one that stays.
    std::ranges::sort(hits, {}, &Hit::distance);
    std::vector<Hit> first;  // of each collider, for a model may be hit more than once
    for (const Hit& hit : hits)
        if (std::ranges::find(first, hit.collider, &Hit::collider) == first.end())
            first.push_back(hit);
    return first;
}

std::optional<Hit> Physics::CastCapsule(const Capsule& capsule, glm::vec3 direction, float distance, LayerMask layers)
{
    const btCapsuleShape shape(capsule.radius, glm::length(capsule.end - capsule.begin));
    const btTransform begin = PlaceOf(capsule);
    // Begin and end share their turn, so the capsule slides without turning.
    btTransform end = begin;
    end.getOrigin() += ToBullet(DirectionOf(direction) * distance);
    SweepSearch search({layers, Triggers::Ignored}, distance);
    GetWorldUpToDate().convexSweepTest(&shape, begin, end, search);
    return search.nearest;
}

std::optional<Hit> Physics::CastBall(glm::vec3 middle, float radius, glm::vec3 direction, float distance,
                                     LayerMask layers)
{
    return CastCapsule({middle, middle, radius}, direction, distance, layers);
}

static std::vector<Collider*> FindInShape(const PhysicsWorld::PlacedShape& shape, const Sight& sight,
                                          float widestGap = 0)
{
    // Before the search, so that the boxes it goes by are those of the present places.
    btCollisionWorld& world = GetWorldUpToDate();
    TouchSearch search(sight, shape, widestGap);
    btVector3 low, high;
    shape.shape->getAabb(shape.place, low, high);
    // Finds only overlapping boxes; the search then measures the shapes themselves.
    world.getBroadphase()->aabbTest(low, high, search);
    return search.found;
}

std::vector<Collider*> Physics::FindInCapsule(const Capsule& capsule, LayerMask layers, Triggers triggers)
{
    const btCapsuleShape shape(capsule.radius, glm::length(capsule.end - capsule.begin));
    return FindInShape({&shape, PlaceOf(capsule)}, {layers, triggers});
}

std::vector<Collider*> Physics::FindInBall(glm::vec3 middle, float radius, LayerMask layers)
{
    return FindInCapsule({middle, middle, radius}, layers);
}

std::vector<Collider*> Physics::FindInTrigger(const Collider& trigger, LayerMask layers)
{
    // Has to come before GetShape, because taking up changes may make the trigger's form anew or
    // move it.
    GetWorldUpToDate();
    const PhysicsWorld::PlacedShape shape = PhysicsWorld::GetShape(trigger);
    // A trigger without a shape holds nothing. Since triggers are ignored, it does not find
    // itself. What reaches in by 0.003 only leans on it and is left out, while 0.006 is inside.
    return shape.shape ? FindInShape(shape, {layers, Triggers::Ignored}, -Leaning) : std::vector<Collider*>();
}
