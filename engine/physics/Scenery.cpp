/*
 * Asks Bullet's broadphase which lumps overlap a box and keeps those marked as scenery, each
 * represented by its first collider.
 */
#include "engine/physics/Scenery.h"

#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsWorld.h"

std::vector<const Collider*> Scenery::GetWithin(const Bounds& bounds)
{
    struct Search : btBroadphaseAabbCallback
    {
        bool process(const btBroadphaseProxy* proxy) override
        {
            if (const Lump& lump = LumpOf(*proxy); lump.isScenery)
                found.push_back(lump.colliders[0]);
            return true;
        }
        std::vector<const Collider*> found;
    };
    // Pending changes must be in Bullet's world first, or the search would find the old places.
    PhysicsWorld::TakeUpChanges();
    Search search;
    // This compares boxes only, so a shape found may still lie outside the bounds.
    BulletWorld::Get().getBroadphase()->aabbTest(ToBullet(bounds.low), ToBullet(bounds.high), search);
    return search.found;
}

std::vector<const Collider*> Scenery::GetAll()
{
    constexpr float far = 1e6f;
    return GetWithin({glm::vec3(-far), glm::vec3(far)});
}
