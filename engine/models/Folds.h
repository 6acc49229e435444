#pragma once
#include <glm/glm.hpp>

struct Solid;

/// Waves round a slab, as skirts and hair have them: deepest at the hem, none at the top.
struct Folds
{
    int perQuarter = 0;  // of a turn
    float depth = 0;

    /// How far the surface stands out at that place beside the middle. `rise` is 0 at the hem and 1 at the top.
    static float Lift(const Solid& solid, glm::vec2 beside, float rise);

    /// Moves a point of the plain slab, and turns its normal towards the valley beside it.
    static void Bend(const Solid& solid, glm::vec3& position, glm::vec3& normal);

    // Points that an outline needs to show them: on a quarter turn, and on a straight side of that length.
    static int PointsOnCorner(const Solid& solid);
    static int PointsOnSide(const Solid& solid, float length);
};
