/*
 * Gives an upright capsule to Bullet and to others as triangles, and asks for a new form only when
 * a size really changes.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/RoundSurface.h"
#include "engine/scene/Describe.h"

#include <btBulletCollisionCommon.h>

DESCRIBE(CapsuleCollider)
{
    Collider::Describe(description);
    FIELDS(middle, radius, height);
}

void CapsuleCollider::SetHeight(float newHeight)
{
    if (height == newHeight)
        return;
    height = newHeight;
    ChangeForm();
}

void CapsuleCollider::SetRadius(float newRadius)
{
    if (radius == newRadius)
        return;
    radius = newRadius;
    ChangeForm();
}

Collider::Form CapsuleCollider::MakeForm(glm::vec3 scale, bool) const
{
    const float across = std::max(radius * std::max(std::abs(scale.x), std::abs(scale.z)), 0.001f);
    // Bullet wants the height between the centres of the round ends: radius 0.5 and height 2 leave
    // 1. A height of 0.8 would leave less than nothing, so it becomes 0, a ball.
    const float straightHeight = std::max(height * std::abs(scale.y) - 2 * across, 0.0f);
    return {std::make_unique<btCapsuleShape>(across, straightHeight), middle};
}

void CapsuleCollider::AddTriangles(std::vector<glm::vec3>& corners, const Bounds&) const
{
    AddRoundSurface(corners, *object, middle, radius, std::max(height - 2 * radius, 0.0f));
}
