#include "engine/physics/Scenery.h"

#include "engine/physics/BulletWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/PhysicsWorld.h"

bool Scenery::Has(const Lump& lump)
{
    return !lump.isDynamic && !lump.isTrigger && GetLayer(lump.colliders[0]->object->layer).isScenery;
}

std::vector<const Collider*> Scenery::GetWithin(const Bounds& bounds)
{
    struct Search : btBroadphaseAabbCallback
    {
        bool process(const btBroadphaseProxy* proxy) override
        {
            if (Scenery::Has(LumpOf(*proxy)))
                found.push_back(LumpOf(*proxy).colliders[0]);
            return true;
        }
        std::vector<const Collider*> found;
    };
    PhysicsWorld::TakeUpChanges();
    Search search;
    BulletWorld::Get().getBroadphase()->aabbTest(ToBullet(bounds.low), ToBullet(bounds.high), search);
    return search.found;
}

std::vector<const Collider*> Scenery::GetAll()
{
    constexpr float far = 1e6f;
    return GetWithin({glm::vec3(-far), glm::vec3(far)});
}
