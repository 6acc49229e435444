#include "engine/physics/BulletWorld.h"

#include "engine/physics/PhysicsWorld.h"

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
        broadphase.setVelocityPrediction(0.5f);  // what moves on is found ahead of itself, and sorted in less often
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
}  // namespace

btDiscreteDynamicsWorld& BulletWorld::Get()
{
    if (!bullet)
        bullet = new Bullet;
    return bullet->world;
}

void BulletWorld::EndRun() { delete std::exchange(bullet, nullptr); }
