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
    /// Where a column enters a solid from below, or leaves it. One number, which is quickly sorted.
    class Crossing
    {
    public:
        Crossing(int column, int height, bool leaves) : order(std::uint64_t(column) << 32 | height << 1 | leaves) {}
        int GetColumn() const { return static_cast<int>(order >> 32); }
        std::uint16_t GetHeight() const { return static_cast<std::uint16_t>(order >> 1); }  // in cells
        bool Leaves() const { return order & 1; }
        auto operator<=>(const Crossing&) const = default;

    private:
        std::uint64_t order;
    };

    void Add(const std::vector<glm::vec3>& corners, unsigned char area);
    void FindCrossings(const glm::vec3* triangle, std::vector<Crossing>& crossings) const;

    const FloorMeasures& measures;
    const Bounds& bounds;
    std::unique_ptr<rcHeightfield, void (*)(rcHeightfield*)> heights{rcAllocHeightfield(), rcFreeHeightField};
};
