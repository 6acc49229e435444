/*
 * Gives a box to Bullet by its half sizes and to others as twelve triangles, two for each side.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/scene/Describe.h"

#include <btBulletCollisionCommon.h>

DESCRIBE(BoxCollider)
{
    Collider::Describe(description);
    FIELDS(middle, size);
}

void BoxCollider::SetSize(glm::vec3 newSize, glm::vec3 newMiddle)
{
    size = newSize;
    middle = newMiddle;
    ChangeForm();
}

Collider::Form BoxCollider::MakeForm(glm::vec3 scale, bool) const
{
    // Size (2, 1, 1) at scale (1, -3, 1) gives (1, 1.5, 0.5). The lower limit keeps flat boxes
    // from having no thickness.
    const glm::vec3 half = glm::max(glm::abs(size * scale) * 0.5f, 0.001f);
    return {std::make_unique<btBoxShape>(btVector3(half.x, half.y, half.z)), middle};
}

void BoxCollider::AddTriangles(std::vector<glm::vec3>& corners, const Bounds&) const
{
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-0.5f, 0.5f})
        {
            // u and v run along the two axes after this one. For the high x side these are y and
            // z, whose cross product points along +x; swapping them turns the low side round.
            const auto corner = [&](float u, float v)
            {
                glm::vec3 local;
                local[axis] = side;
                local[(axis + 1) % 3] = side < 0 ? v : u;  // so that the face looks outwards
                local[(axis + 2) % 3] = side < 0 ? u : v;
                return object->ToWorld(middle + local * size);
            };
            const glm::vec3 a = corner(-0.5f, -0.5f), b = corner(0.5f, -0.5f), c = corner(0.5f, 0.5f),
                            d = corner(-0.5f, 0.5f);
            corners.insert(corners.end(), {a, b, c, a, c, d});
        }
}
