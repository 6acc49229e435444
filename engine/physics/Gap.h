#pragma once
#include "engine/physics/PhysicsWorld.h"

/// How far apart two shapes are.
struct Gap
{
    float width = BT_LARGE_FLOAT;  // 0 or less if they touch or overlap
    btVector3 point{0, 0, 0};      // of the second shape, where it is nearest to the first
};

/// The first shape must be convex. What is farther away than `reach` may be overlooked.
Gap FindGap(const PhysicsWorld::PlacedShape& convex, const PhysicsWorld::PlacedShape& other, float reach = 0);

inline constexpr float Leaning = 0.005f;  // so deep it may reach in without touching: it stands, lies or leans there

/// Whether one reaches into the other.
bool AreTouching(const Collider& a, const Collider& b);
