/*
 * Supplies the measures of the floor and derives from them what each tile must look at.
 */
#include "engine/navigation/FloorMeasures.h"

#include "engine/data/Describe.h"

#include <cmath>

DESCRIBE(FloorMeasures)
{
    FIELDS(furniture, cellSize, cellHeight, cellsPerTile, reach, walkerRadius, walkerHeight, stepHeight, steepestSlope,
           smallestIsland);
}

const FloorMeasures& FloorMeasures::Get()
{
    static const FloorMeasures usual;
    // Without the asset the defaults of the struct apply.
    const auto* const measures = LoadAsset<FloorMeasures>("data/navigation.json");
    return measures ? *measures : usual;
}

int FloorMeasures::GetRadiusInCells() const
{
    // Dividing 0.2 by 0.1 may come out slightly above 2, which would round up to 3 cells.
    constexpr float rounding = 0.01f;
    return static_cast<int>(std::ceil(walkerRadius / cellSize - rounding));
}

Bounds FloorMeasures::GetTileBounds(glm::ivec2 tile) const
{
    constexpr float lowest = -100, highest = 200;
    const float rim = GetRimInCells() * cellSize;
    // With the default measures tile 0 reaches from -0.5 to 4.5.
    const glm::vec2 low = glm::vec2(tile) * GetTileSize() - rim;
    const glm::vec2 high = glm::vec2(tile + 1) * GetTileSize() + rim;
    return {{low.x, lowest, low.y}, {high.x, highest, high.y}};
}
