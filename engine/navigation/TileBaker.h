#pragma once
#include "engine/navigation/FloorMeasures.h"

#include <glm/vec3.hpp>
#include <vector>

/// Something that stands still, as far as it reaches into a tile.
struct SceneryPiece
{
    std::vector<glm::vec3> corners;  // three a triangle, clockwise seen from outside
    bool isGround = false;           // people may walk on it, not only around
};

/// A square of the floor, ready for the mesh.
struct BakedTile
{
    std::vector<unsigned char> polygons;  // none where nobody can walk
    std::vector<glm::vec3> ground;        // where feet stand, three corners a triangle
};

/// Finds out where one can walk on that tile.
BakedTile BakeTile(const FloorMeasures& measures, glm::ivec2 tile, const std::vector<SceneryPiece>& scenery);
