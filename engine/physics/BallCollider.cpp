/*
 * Gives a ball to Bullet as a sphere and to others as triangles, both from the same middle and
 * radius.
 */
#include "engine/physics/BallCollider.h"

#include "engine/physics/RoundSurface.h"
#include "engine/scene/Describe.h"

#include <algorithm>
#include <btBulletCollisionCommon.h>

DESCRIBE(BallCollider)
{
    Collider::Describe(description);
    FIELDS(middle, radius);
}

void BallCollider::SetRadius(float newRadius)
{
    radius = newRadius;
    ChangeForm();
}

Collider::Form BallCollider::MakeForm(glm::vec3 scale, bool) const
{
    // A Bullet sphere cannot be stretched, so the largest scale counts: radius 0.5 at scale (1,
    // -2, 1) becomes 1.
    const float size = std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    return {std::make_unique<btSphereShape>(std::max(radius * size, 0.001f)), middle};
}

void BallCollider::AddTriangles(std::vector<glm::vec3>& corners, const Bounds&) const
{
    AddRoundSurface(corners, *object, middle, radius);
}
