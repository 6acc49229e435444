#pragma once
#include "engine/navigation/FloorMeasures.h"

#include <memory>
#include <recastnavigation/Recast.h>
#include <vector>

/// What is solid over a tile, in an upright column for each of its cells.
class SolidColumns
{
public:
    SolidColumns(const FloorMeasures& measures, const Bounds& bounds);

    // Three corners a triangle. The ground comes first, for what is added later may stand on it.
    void AddGround(const std::vector<glm::vec3>& corners) { Add(corners, RC_WALKABLE_AREA); }
    void AddObstacles(const std::vector<glm::vec3>& corners) { Add(corners, RC_NULL_AREA); }

    /// Only surfaces have been added. Without this people could walk about inside a house that has no rooms.
    void Fill(const std::vector<glm::vec3>& solid);

    rcHeightfield& Get() { return *heights; }

private:
    /// Where a column enters a solid from below, or leaves it.
    struct Crossing
    {
        int x, z;
        float height;
        bool leaves;

        auto operator<=>(const Crossing&) const = default;
    };

    void Add(const std::vector<glm::vec3>& corners, unsigned char area);
    void FindCrossings(const glm::vec3* triangle, std::vector<Crossing>& crossings) const;

    const FloorMeasures& measures;
    const Bounds& bounds;
    std::unique_ptr<rcHeightfield, void (*)(rcHeightfield*)> heights{rcAllocHeightfield(), rcFreeHeightField};
};
