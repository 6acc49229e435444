/*
 * Builds what Bullet needs for one lump: JoinShapes makes a single shape around the middle of its
 * mass, then MakeRigid makes the rigid body from the last shape in the list and gathers the layers
 * of its colliders.
 */
#include "engine/physics/Lump.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"

static btVector3 SizeOf(const btCollisionShape& shape)
{
    btVector3 low, high;
    shape.getAabb(btTransform::getIdentity(), low, high);
    return high - low;
}

float Lump::GetThickness() const
{
    const btVector3 size = SizeOf(*shapes.back());
    return size[size.minAxis()];
}

void Lump::JoinShapes(const std::vector<btTransform>& shapePlaces)
{
    if (shapes.empty())  // it still falls, and its triggers go with it
    {
        shapes.push_back(std::make_unique<btSphereShape>(0.1f));
        return;
    }
    float volume = 0;
    for (std::size_t i = 0; i < shapes.size(); ++i)
    {
        const btVector3 size = SizeOf(*shapes[i]);
        const float share = size.x() * size.y() * size.z();
        // Weighed by the volume of its box: 1 at x = 0 and 3 at x = 4 give a middle at x = 3.
        middle += shapePlaces[i].getOrigin() * share;
        volume += share;
    }
    middle /= volume;
    // A turned shape needs the compound even when it is alone, to hold its turn.
    if (shapes.size() == 1 && shapePlaces[0].getBasis() == btMatrix3x3::getIdentity())
        return;

    auto whole = std::make_unique<btCompoundShape>(/*enableDynamicAabbTree*/ true, static_cast<int>(shapes.size()));
    // Bullet takes a body's origin for its centre of mass, so the parts move by the middle. The
    // compound does not own them; they must stay in the list.
    for (std::size_t i = 0; i < shapes.size(); ++i)
        whole->addChildShape(btTransform(shapePlaces[i].getBasis(), shapePlaces[i].getOrigin() - middle),
                             shapes[i].get());
    shapes.push_back(std::move(whole));
}

void Lump::MakeRigid(float mass, const btTransform& place)
{
    btVector3 inertia(0, 0, 0);
    if (mass > 0)
        shapes.back()->calculateLocalInertia(mass, inertia);
    rigid = std::make_unique<btRigidBody>(mass, nullptr, shapes.back().get(), inertia);
    rigid->setWorldTransform(place);
    // There is no motion state to set this, nor the place from which FindPassed sweeps first.
    rigid->setInterpolationWorldTransform(place);
    rigid->setUserPointer(this);
    before = place;
    const bool standsStill = !isDynamic && !(body && body->isSmooth);
    for (const Collider* collider : colliders)
    {
        const int layer = collider->object->layer;
        // Layers() shifts by the number, so it must be from 0 to 31.
        layers |= allLayers.Has(layer) ? Layers({layer}).bits : 0;
        meets |= GetLayer(layer).meets.bits;
        isScenery = GetLayer(layer).isScenery && standsStill && !isTrigger;
    }
}
