/*
 * Lays a cosine wave round the outline of a slab. Lift() gives its height at a place, Bend() moves
 * points and tilts normals by it, and the point counts tell how finely an outline must be cut to
 * show it. All of them take the folds of a side from FoldsOnSide(), so points and waves agree.
 */
#include "engine/models/Folds.h"

#include "engine/models/Solid.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>

using namespace glm;

static constexpr int PointsPerFold = 3;  // one on the ridge, two in the valley

/// They are as wide as those on the corners.
static int FoldsOnSide(const Solid& solid, float length)
{
    constexpr float most = 100;
    // Needs `perQuarter` above 0. With a corner radius of 0.2 and 2 folds per quarter they are
    // 0.157 wide, so a side of 1 m gets 6. Whole numbers let the waves meet at the corners.
    const float width = solid.cornerRadius * half_pi<float>() / solid.folds.perQuarter;
    return static_cast<int>(std::lround(std::min(length / std::max(width, 0.001f), most)));
}

/// From the middle to where the corners begin.
static vec2 StraightHalf(const Solid& solid) { return vec2(solid.half.x, solid.half.z) - solid.cornerRadius; }

float Folds::Lift(const Solid& solid, vec2 beside, float rise)
{
    const Folds& folds = solid.folds;
    if (folds.perQuarter == 0)
        return 0;
    const vec2 straight = StraightHalf(solid), corner = abs(beside) - straight;
    float passed = 0;  // since the corner began or ended
    // Either way this is a whole number where side and corner meet, so both have a ridge there.
    if (corner.x > 0 && corner.y > 0)
        passed = folds.perQuarter * std::atan2(corner.y, corner.x) / half_pi<float>();
    else if (const int along = corner.x < corner.y ? 0 : 1; straight[along] > 0)
        passed = FoldsOnSide(solid, 2 * straight[along]) * corner[along] / (2 * straight[along]);
    return folds.depth * (1 - rise) * std::cos(passed * two_pi<float>());
}

void Folds::Bend(const Solid& solid, vec3& position, vec3& normal)
{
    const vec2 beside{position.x, position.z};
    const vec2 corner = max(abs(beside) - StraightHalf(solid), vec2(0));
    // Places within the straight part in both directions have no outward direction; normalizing
    // zero would give NaN.
    if (solid.folds.perQuarter == 0 || corner == vec2(0))
        return;
    constexpr float step = 0.002f;
    const float rise = position.y / (2 * solid.half.y) + 0.5f;
    const vec2 outward = sign(beside) * normalize(corner), along{-outward.y, outward.x};
    // The steepness along the outline, measured over 2 mm to either side.
    const float slope =
        (Lift(solid, beside + along * step, rise) - Lift(solid, beside - along * step, rise)) / (2 * step);

    const vec2 moved = beside + outward * Lift(solid, beside, rise);
    // Scaled by the flat part of the normal, so one that points straight up stays as it is.
    const vec2 flat{normal.x, normal.z}, turned = flat - along * (slope * length(flat));
    position = {moved.x, position.y, moved.y};
    normal = {turned.x, normal.y, turned.y};
}

int Folds::PointsOnCorner(const Solid& solid) { return PointsPerFold * solid.folds.perQuarter; }

int Folds::PointsOnSide(const Solid& solid, float length)
{
    return solid.folds.perQuarter == 0 ? 0 : PointsPerFold * FoldsOnSide(solid, length);
}
