/*
 * Does what all colliders share: it reports them and their changes to PhysicsWorld, and answers
 * questions about their place and surface. Questions about the shape first let PhysicsWorld take
 * up waiting changes, so that the answers fit the present state.
 */
#include "engine/physics/Collider.h"

#include "engine/base/Hash.h"
#include "engine/physics/Body.h"
#include "engine/physics/Gap.h"
#include "engine/scene/Describe.h"

DESCRIBE(Collider) { FIELDS(isTrigger, friction, bounce); }

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnabled()
{
    WatchMoves();
    PhysicsWorld::Add(*this);
}

void Collider::OnMoved()
{
    // While physics shows its body, a move needs no note, except for a collider with its own lump
    // on a dynamic body.
    const bool isOnlyShown = PhysicsWorld::IsShowing(body) && (!lump || body->IsKinematic());
    if (!isOnlyShown)
        PhysicsWorld::Note(*this);
}

void Collider::OnDisabled() { PhysicsWorld::Remove(*this); }
void Collider::ChangeForm() { PhysicsWorld::Remake(*this); }
Body* Collider::GetBody() const { return PhysicsWorld::FindBody(*object); }

Bounds Collider::GetBounds() const
{
    PhysicsWorld::TakeUpChanges();
    const PhysicsWorld::PlacedShape placed = PhysicsWorld::GetShape(*this);
    // Without a shape, the answer is a box of no size at the object's position.
    if (!placed.shape)
        return {object->GetPosition(), object->GetPosition()};
    btVector3 low, high;
    placed.shape->getAabb(placed.place, low, high);
    return {FromBullet(low), FromBullet(high)};
}

std::size_t Collider::GetSurfaceHash() const
{
    std::vector<glm::vec3> corners;
    AddTriangles(corners, {});
    return HashOf(corners.data(), corners.size() * sizeof(glm::vec3));
}

glm::vec3 Collider::GetClosestPoint(glm::vec3 point) const
{
    PhysicsWorld::TakeUpChanges();
    const PhysicsWorld::PlacedShape placed = PhysicsWorld::GetShape(*this);
    if (!placed.shape)
        return object->GetPosition();
    // A ball of radius 0 stands for the point, so the search for the gap between two shapes also
    // finds the closest point.
    const btSphereShape dot(0);
    const btTransform place(btQuaternion::getIdentity(), ToBullet(point));
    return FromBullet(FindGap({&dot, place}, placed, /*reach*/ 1e6f).point);
}
