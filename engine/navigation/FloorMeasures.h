#pragma once
#include "engine/physics/Bounds.h"
#include "engine/physics/Layers.h"

#include <glm/vec2.hpp>

/// How the floor is measured, and those who walk on it.
struct FloorMeasures
{
    LayerMask furniture;
    float cellSize = 0.1f;
    float cellHeight = 0.05f;
    int cellsPerTile = 40;
    float reach = 40;
    float walkerRadius = 0.2f;
    float walkerHeight = 1.6f;
    float stepHeight = 0.3f;
    float steepestSlope = 45;
    float smallestIsland = 1;

    void Describe(Description& description);
    static const FloorMeasures& Get();  // those of data/navigation.json

    int GetRadiusInCells() const;
    int GetRimInCells() const { return GetRadiusInCells() + 3; }
    float GetTileSize() const { return cellSize * cellsPerTile; }

    /// All that matters to a tile: with a rim, so that it fits its neighbours.
    Bounds GetTileBounds(glm::ivec2 tile) const;
};
