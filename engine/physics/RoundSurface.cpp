/*
 * Samples a capsule's surface as a grid of 8 sides and 5 bands, puts each corner into the world
 * through the object, and appends the triangles three corners at a time, keeping what the list
 * already holds.
 */
#include "engine/physics/RoundSurface.h"

#include <glm/gtc/constants.hpp>

void AddRoundSurface(std::vector<glm::vec3>& corners, const SceneObject& object, glm::vec3 middle, float radius,
                     float straightHeight)
{
    constexpr int sides = 8, rings = 5;  // from the lowest point to the highest one; an odd number has none at the belt
    const auto corner = [&](int side, int ring)
    {
        const float turn = glm::two_pi<float>() * side / sides;
        const float rise = glm::pi<float>() * (static_cast<float>(ring) / rings - 0.5f);
        const glm::vec3 outwards(std::cos(turn) * std::cos(rise), std::sin(rise), std::sin(turn) * std::cos(rise));
        // Rings 0 to 2 go down and 3 to 5 up, so the band between 2 and 3 also spans the straight
        // part.
        const float lift = ring * 2 > rings ? straightHeight / 2 : -straightHeight / 2;
        return object.ToWorld(middle + outwards * radius + glm::vec3(0, lift, 0));
    };
    for (int ring = 0; ring < rings; ++ring)
        for (int side = 0; side < sides; ++side)
        {
            const glm::vec3 a = corner(side, ring), b = corner(side, ring + 1), c = corner(side + 1, ring + 1),
                            d = corner(side + 1, ring);
            // At the poles two corners of the square coincide, so the bands there get one triangle
            // per side: 64 in all.
            if (ring + 1 < rings)
                corners.insert(corners.end(), {a, b, c});
            if (ring > 0)
                corners.insert(corners.end(), {a, c, d});
        }
}
