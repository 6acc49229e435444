#include "engine/navigation/TileBaker.h"

#include "engine/navigation/SolidColumns.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>

using glm::vec3;

namespace
{
template <auto free> struct FreeWith
{
    void operator()(auto* memory) const { free(memory); }
};
using Cells = std::unique_ptr<rcCompactHeightfield, FreeWith<rcFreeCompactHeightfield>>;
using Contours = std::unique_ptr<rcContourSet, FreeWith<rcFreeContourSet>>;
using Polygons = std::unique_ptr<rcPolyMesh, FreeWith<rcFreePolyMesh>>;

/// Parts the triangles that one can stand on from all others. Those that do not reach the tile are left out.
void Sort(const SceneryPiece& piece, const FloorMeasures& measures, const Bounds& bounds, std::vector<vec3>& ground,
          std::vector<vec3>& obstacles)
{
    const float flattest = std::cos(glm::radians(measures.steepestSlope));
    for (std::size_t i = 0; i < piece.corners.size(); i += 3)
    {
        const vec3 a = piece.corners[i], b = piece.corners[i + 1], c = piece.corners[i + 2];
        const vec3 low = glm::min(a, glm::min(b, c)), high = glm::max(a, glm::max(b, c));
        if (glm::any(glm::greaterThan(low, bounds.high)) || glm::any(glm::lessThan(high, bounds.low)))
            continue;
        const vec3 outwards = glm::cross(b - a, c - a);
        const bool isFlat = outwards.y > flattest * glm::length(outwards);
        auto& list = piece.isGround && isFlat ? ground : obstacles;
        list.insert(list.end(), {a, b, c});
    }
}

/// Else nobody fits inside, hollow or not.
bool IsAsHighAsPeople(const SceneryPiece& piece, const FloorMeasures& measures)
{
    const auto [low, high] = std::ranges::minmax_element(piece.corners, {}, &vec3::y);
    return low != high && high->y - low->y > measures.walkerHeight;
}

Polygons MakePolygons(const FloorMeasures& measures, SolidColumns& columns)
{
    rcContext context(false);
    const int walkerHeight = static_cast<int>(std::ceil(measures.walkerHeight / measures.cellHeight));
    const int stepHeight = static_cast<int>(measures.stepHeight / measures.cellHeight);
    rcFilterLedgeSpans(&context, walkerHeight, stepHeight, columns.Get());
    rcFilterWalkableLowHeightSpans(&context, walkerHeight, columns.Get());

    const Cells cells(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, walkerHeight, stepHeight, columns.Get(), *cells);
    rcErodeWalkableArea(&context, measures.GetRadiusInCells(), *cells);
    constexpr int smallestRegion = 8, joinedRegion = 400;  // in cells
    rcBuildRegionsMonotone(&context, *cells, measures.GetRimInCells(), smallestRegion, joinedRegion);

    const Contours contours(rcAllocContourSet());
    constexpr float straightening = 1.3f;  // as many cells may an edge be off
    rcBuildContours(&context, *cells, straightening, 0, *contours);
    Polygons polygons(rcAllocPolyMesh());
    if (contours->nconts > 0)
        rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons);
    return polygons;
}
}  // namespace

BakedTile BakeTile(const FloorMeasures& measures, glm::ivec2 tile, const std::vector<SceneryPiece>& scenery)
{
    BakedTile baked;
    std::vector<vec3> obstacles;
    const Bounds bounds = measures.GetTileBounds(tile);
    for (const SceneryPiece& piece : scenery)
        Sort(piece, measures, bounds, baked.ground, obstacles);

    SolidColumns columns(measures, bounds);
    columns.AddGround(baked.ground);
    columns.AddObstacles(obstacles);
    for (const SceneryPiece& piece : scenery)
        if (IsAsHighAsPeople(piece, measures))
            columns.Fill(piece.corners);

    const Polygons polygons = MakePolygons(measures, columns);
    if (polygons->npolys == 0)
        return baked;
    dtNavMeshCreateParams made{};
    made.verts = polygons->verts;
    made.vertCount = polygons->nverts;
    made.polys = polygons->polys;
    made.polyFlags = polygons->flags;
    made.polyAreas = polygons->areas;
    made.polyCount = polygons->npolys;
    made.nvp = polygons->nvp;
    made.tileX = tile.x;
    made.tileY = tile.y;
    std::copy_n(polygons->bmin, 3, made.bmin);
    std::copy_n(polygons->bmax, 3, made.bmax);
    made.walkableHeight = measures.walkerHeight;
    made.walkableRadius = measures.walkerRadius;
    made.walkableClimb = measures.stepHeight;
    made.cs = measures.cellSize;
    made.ch = measures.cellHeight;
    made.buildBvTree = true;
    dtCreateNavMeshData(&made, &baked.polygons, &baked.size);
    return baked;
}
