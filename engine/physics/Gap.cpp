/*
 * Measures the gap between two placed shapes with Bullet's GJK solver. A concave shape is taken
 * apart into its triangles near the convex one, and the narrowest gap counts. AreTouching hands
 * over the concave shape second, if there is one, and draws the line between leaning and touching.
 */
#include "engine/physics/Gap.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

using PlacedShape = PhysicsWorld::PlacedShape;

static Gap FindConvexGap(const PlacedShape& first, const PlacedShape& second)
{
    const auto& a = static_cast<const btConvexShape&>(*first.shape);
    const auto& b = static_cast<const btConvexShape&>(*second.shape);
    btGjkEpaSolver2::sResults found;  // between the shapes without their rounding
    const btVector3 guess = first.place.getOrigin() - second.place.getOrigin();
    // No distance is found when the cores overlap, so the width becomes the lowest there is.
    if (!btGjkEpaSolver2::Distance(&a, first.place, &b, second.place, guess, found))
        return {-BT_LARGE_FLOAT, first.place.getOrigin()};
    const btVector3 way = found.witnesses[0] - found.witnesses[1];
    const float length = way.length();
    const float width = length - a.getMargin() - b.getMargin();
    if (width <= 0)
        return {width, first.place.getOrigin()};
    // With cores 0.5 apart and margins of 0.1 and 0.2 the width is 0.2, and the point moves from
    // the second core 0.2 towards the first.
    return {width, found.witnesses[1] + way * (b.getMargin() / length)};
}

namespace
{
struct NearestTriangle : btTriangleCallback
{
    NearestTriangle(const PlacedShape& convex, const PlacedShape& mesh) : convex(convex), mesh(mesh) {}

    void processTriangle(btVector3* corners, int, int) override
    {
        if (nearest.width == -BT_LARGE_FLOAT)
            return;  // no other one can be nearer
        btTriangleShape triangle(corners[0], corners[1], corners[2]);
        // Its default margin would make the gap too narrow.
        triangle.setMargin(0);
        const Gap gap = FindConvexGap(convex, {&triangle, mesh.place});
        if (gap.width < nearest.width)
            nearest = gap;
    }

    const PlacedShape &convex, &mesh;
    Gap nearest;
};
}  // namespace

Gap FindGap(const PlacedShape& convex, const PlacedShape& other, float reach)
{
    if (!other.shape->isConcave())
        return FindConvexGap(convex, other);
    btVector3 low, high;
    // The box is in the mesh's own space, where its triangles are asked for. If none is near, the
    // width stays BT_LARGE_FLOAT.
    convex.shape->getAabb(other.place.inverseTimes(convex.place), low, high);
    const btVector3 around(reach, reach, reach);
    NearestTriangle search(convex, other);
    static_cast<const btConcaveShape&>(*other.shape).processAllTriangles(&search, low - around, high + around);
    return search.nearest;
}

bool AreTouching(const Collider& a, const Collider& b)
{
    const PlacedShape first = PhysicsWorld::GetShape(a), second = PhysicsWorld::GetShape(b);
    const Gap gap = first.shape->isConcave() ? FindGap(second, first) : FindGap(first, second);
    return gap.width < -Leaning;
}
