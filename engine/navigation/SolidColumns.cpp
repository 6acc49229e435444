/*
 * Builds a Recast heightfield for one tile from triangles. Add draws surfaces into it; Fill
 * afterwards closes the inside of solids, by finding where the upright line through each cell
 * enters and leaves them and adding the stretch between. This needs closed solids whose triangles
 * all turn the same way, for that decides between entering and leaving.
 */
#include "engine/navigation/SolidColumns.h"

#include <algorithm>
#include <glm/glm.hpp>
#include <utility>

using glm::vec2;
using glm::vec3;

// Where the tops of overlapping spans differ by no more, Recast keeps the larger area number, so
// ground wins over an obstacle.
constexpr int sameHeight = 1;  // in cells

SolidColumns::SolidColumns(const FloorMeasures& measures, const Bounds& bounds) : measures(measures), bounds(bounds)
{
    rcContext context(false);
    const int width = measures.cellsPerTile + 2 * measures.GetRimInCells();
    rcCreateHeightfield(&context, *heights, width, width, &bounds.low.x, &bounds.high.x, measures.cellSize,
                        measures.cellHeight);
}

void SolidColumns::Add(const std::vector<vec3>& corners, unsigned char area)
{
    if (corners.empty())
        return;
    rcContext context(false);
    const std::vector<unsigned char> areas(corners.size() / 3, area);
    rcRasterizeTriangles(&context, &corners[0].x, areas.data(), static_cast<int>(areas.size()), *heights, sameHeight);
}

void SolidColumns::Fill(const std::vector<vec3>& solid)
{
    std::vector<Crossing> crossings;
    for (std::size_t i = 0; i < solid.size(); i += 3)
        FindCrossings(&solid[i], crossings);
    // By column, then height, entering before leaving: a solid that stands on another merges with
    // it.
    std::ranges::sort(crossings);

    rcContext context(false);
    const int walkerHeight = static_cast<int>(measures.walkerHeight / measures.cellHeight);
    int column = -1, begin = 0;
    int depth = 0;  // in solids that overlap
    for (const Crossing& here : crossings)
    {
        // A solid with a hole may leave some depth behind, which must not reach the next column.
        if (here.GetColumn() != std::exchange(column, here.GetColumn()))
            depth = 0;
        if (!here.Leaves() && depth++ == 0)
            begin = here.GetHeight();
        // Goes on only where the outermost solid ends: entering at 2 and 5 and leaving at 8 and 12
        // gives depths 1, 2, 1, 0 and one span from 2 to 13.
        if (!here.Leaves() || depth == 0 || --depth > 0 || here.GetHeight() - begin < walkerHeight)
            continue;  // nobody fits inside
        rcAddSpan(&context, *heights, column % heights->width, column / heights->width, begin, here.GetHeight() + 1,
                  RC_NULL_AREA, sameHeight);
    }
}

static float Cross(vec2 a, vec2 b) { return a.x * b.y - a.y * b.x; }

void SolidColumns::FindCrossings(const vec3* triangle, std::vector<Crossing>& crossings) const
{
    const auto fromAbove = [&](vec3 corner)
    { return vec2(corner.x - bounds.low.x, corner.z - bounds.low.z) / measures.cellSize; };
    const vec2 a = fromAbove(triangle[0]), b = fromAbove(triangle[1]), c = fromAbove(triangle[2]);
    // Twice the area, signed: negative if the triangle faces up, where a column leaves the solid.
    // Upright ones have 0 and cross no column.
    const float area = Cross(b - a, c - a);
    if (area == 0)
        return;

    const vec2 middle(0.501f, 0.497f);  // of a cell, but off the edges that solids like to have
    // First and last cell whose middle can lie inside: from 2.3 to 4.2 these are 2 and 3.
    const glm::ivec2 low = glm::max(glm::ceil(glm::min(a, glm::min(b, c)) - middle), 0.0f);
    const glm::ivec2 high = glm::min(glm::max(a, glm::max(b, c)) - middle, static_cast<float>(heights->width - 1));
    for (int z = low.y; z <= high.y; ++z)
        for (int x = low.x; x <= high.x; ++x)
        {
            const vec2 here = vec2(x, z) + middle;
            const float shareOfB = Cross(here - a, c - a) / area;
            const float shareOfC = Cross(b - a, here - a) / area;
            const float shareOfA = 1 - shareOfB - shareOfC;
            if (shareOfA < 0 || shareOfB < 0 || shareOfC < 0)
                continue;
            const float height = triangle[0].y * shareOfA + triangle[1].y * shareOfB + triangle[2].y * shareOfC;
            crossings.emplace_back(z * heights->width + x,
                                   static_cast<int>((height - bounds.low.y) / measures.cellHeight), area < 0);
        }
}
