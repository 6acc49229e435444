/*
 * Bakes one square of floor into the bytes that Detour reads. Sort parts the triangles into ground
 * and obstacles, SolidColumns turns them into columns of cells, and MakePolygons outlines what is
 * left to walk on. The ground triangles near those polygons are kept as well, for the mesh is too
 * coarse to tell where feet stand. A tile without ground or polygons comes back empty, which
 * NavMesh::SetTile takes as no floor there.
 */
#include "engine/navigation/TileBaker.h"

#include "engine/navigation/SolidColumns.h"

#include <algorithm>
#include <cfloat>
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
    // For 45 degrees this is 0.707; a slope of 30 has 0.866 and is flat enough.
    const float flattest = std::cos(glm::radians(measures.steepestSlope));
    for (std::size_t i = 0; i < piece.corners.size(); i += 3)
    {
        const vec3 a = piece.corners[i], b = piece.corners[i + 1], c = piece.corners[i + 2];
        const vec3 low = glm::min(a, glm::min(b, c)), high = glm::max(a, glm::max(b, c));
        if (glm::any(glm::greaterThan(low, bounds.high)) || glm::any(glm::lessThan(high, bounds.low)))
            continue;
        const vec3 outwards = glm::cross(b - a, c - a);
        // Multiplied rather than divided, so a triangle without area gives 0 > 0 and counts as an
        // obstacle. Undersides have a negative y and are never ground.
        const bool isFlat = outwards.y > flattest * glm::length(outwards);
        auto& list = piece.isGround && isFlat ? ground : obstacles;
        list.insert(list.end(), {a, b, c});
    }
}

/// Below that height nobody can be, so nothing is in the way there.
float FindLowest(const std::vector<vec3>& ground) { return std::ranges::min_element(ground, {}, &vec3::y)->y; }

void RemoveBelow(float height, std::vector<vec3>& corners)
{
    // What stays moves to the front; kept never overtakes i, so no corner is overwritten before it
    // is read. One corner above the height is enough to stay.
    std::size_t kept = 0;
    for (std::size_t i = 0; i < corners.size(); i += 3)
        if (std::max({corners[i].y, corners[i + 1].y, corners[i + 2].y}) > height)
            for (std::size_t j = i; j < i + 3; ++j)
                corners[kept++] = corners[j];
    corners.resize(kept);
}

/// Else nobody fits inside, hollow or not.
bool CanHoldPeople(const SceneryPiece& piece, float lowest, const FloorMeasures& measures)
{
    const auto [low, high] = std::ranges::minmax_element(piece.corners, {}, &vec3::y);
    // For an empty piece both are the end and must not be read. What lies under the lowest ground
    // does not count: a piece from -2 to 1.5 with ground at 0 has 1.5.
    return low != high && high->y - std::max(low->y, lowest) > measures.walkerHeight;
}

Polygons MakePolygons(const FloorMeasures& measures, SolidColumns& columns)
{
    rcContext context(false);
    // Both are rounded to the strict side: with cells of 0.25 a height of 1.8 becomes 8 cells and
    // a step of 0.4 only 1.
    const int walkerHeight = static_cast<int>(std::ceil(measures.walkerHeight / measures.cellHeight));
    const int stepHeight = static_cast<int>(measures.stepHeight / measures.cellHeight);
    // Both take the walkable mark from spans, beside a drop or under a low ceiling, so they must
    // come before the cells are built from them.
    rcFilterLedgeSpans(&context, walkerHeight, stepHeight, columns.Get());
    rcFilterWalkableLowHeightSpans(&context, walkerHeight, columns.Get());

    const Cells cells(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, walkerHeight, stepHeight, columns.Get(), *cells);
    // Takes a walker's radius off along walls and edges, so a point of the mesh stands for his
    // middle. The rim keeps this away from the seams between tiles.
    rcErodeWalkableArea(&context, measures.GetRadiusInCells(), *cells);
    constexpr int smallestRegion = 8, joinedRegion = 400;  // in cells
    rcBuildRegionsMonotone(&context, *cells, measures.GetRimInCells(), smallestRegion, joinedRegion);

    const Contours contours(rcAllocContourSet());
    constexpr float straightening = 1.3f;  // as many cells may an edge be off
    rcBuildContours(&context, *cells, straightening, 0, *contours);
    Polygons polygons(rcAllocPolyMesh());
    // Without contours npolys stays 0, which BakeTile asks for.
    if (contours->nconts > 0)
        rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons);
    return polygons;
}

std::vector<Bounds> GetBounds(const rcPolyMesh& polygons)
{
    const vec3 origin(polygons.bmin[0], polygons.bmin[1], polygons.bmin[2]);
    const vec3 cell(polygons.cs, polygons.ch, polygons.cs);
    std::vector<Bounds> all;
    for (int i = 0; i < polygons.npolys; ++i)
    {
        // Each polygon has 2 * nvp numbers: its corners, filled up with RC_MESH_NULL_IDX, then its
        // neighbours.
        const unsigned short* const corners = &polygons.polys[i * 2 * polygons.nvp];
        Bounds& bounds = all.emplace_back(Bounds{vec3(FLT_MAX), vec3(-FLT_MAX)});
        for (int j = 0; j < polygons.nvp && corners[j] != RC_MESH_NULL_IDX; ++j)
        {
            const unsigned short* const corner = &polygons.verts[corners[j] * 3];
            const vec3 place = origin + vec3(corner[0], corner[1], corner[2]) * cell;
            bounds.low = glm::min(bounds.low, place);
            bounds.high = glm::max(bounds.high, place);
        }
    }
    return all;
}

/// Feet are only there. All else that is flat, such as what lies on a counter, would only be in the way of searches.
std::vector<vec3> FindGroundBelow(const rcPolyMesh& polygons, const FloorMeasures& measures,
                                  const std::vector<vec3>& ground)
{
    // The same tolerance as in NavMesh::GetFloor, which looks for its heights in this list.
    const vec3 around(0, measures.stepHeight + measures.cellHeight, 0);
    const std::vector<Bounds> walkable = GetBounds(polygons);
    std::vector<vec3> below;
    for (std::size_t i = 0; i < ground.size(); i += 3)
    {
        const vec3 low = glm::min(ground[i], glm::min(ground[i + 1], ground[i + 2])) - around;
        const vec3 high = glm::max(ground[i], glm::max(ground[i + 1], ground[i + 2])) + around;
        const auto touches = [&](const Bounds& bounds)
        { return glm::all(glm::lessThanEqual(low, bounds.high)) && glm::all(glm::greaterThanEqual(high, bounds.low)); };
        if (std::ranges::any_of(walkable, touches))
            below.insert(below.end(), &ground[i], &ground[i] + 3);
    }
    return below;
}
}  // namespace

BakedTile BakeTile(const FloorMeasures& measures, glm::ivec2 tile, const std::vector<SceneryPiece>& scenery)
{
    BakedTile baked;
    std::vector<vec3> ground, obstacles;
    // The columns keep a reference to it, so it must outlive them.
    const Bounds bounds = measures.GetTileBounds(tile);
    for (const SceneryPiece& piece : scenery)
        Sort(piece, measures, bounds, ground, obstacles);
    if (ground.empty())
        return baked;
    const float lowest = FindLowest(ground);
    RemoveBelow(lowest, obstacles);

    SolidColumns columns(measures, bounds);
    columns.AddGround(ground);
    columns.AddObstacles(obstacles);
    // With all triangles, also those beyond the tile that Sort has left out: a missing side would
    // upset the count of entering and leaving.
    for (const SceneryPiece& piece : scenery)
        if (CanHoldPeople(piece, lowest, measures))
            columns.Fill(piece.corners);

    const Polygons polygons = MakePolygons(measures, columns);
    if (polygons->npolys == 0)
        return baked;
    baked.ground = FindGroundBelow(*polygons, measures, ground);
    dtNavMeshCreateParams made{};
    made.verts = polygons->verts;
    made.vertCount = polygons->nverts;
    made.polys = polygons->polys;
    // All 0 until NavMesh::FindIslands numbers them.
    made.polyFlags = polygons->flags;
    made.polyAreas = polygons->areas;
    made.polyCount = polygons->npolys;
    made.nvp = polygons->nvp;
    made.tileX = tile.x;
    made.tileY = tile.y;
    // Recast has taken the rim off these already, so the tile fits beside its neighbours.
    std::copy_n(polygons->bmin, 3, made.bmin);
    std::copy_n(polygons->bmax, 3, made.bmax);
    made.walkableHeight = measures.walkerHeight;
    made.walkableRadius = measures.walkerRadius;
    made.walkableClimb = measures.stepHeight;
    made.cs = measures.cellSize;
    made.ch = measures.cellHeight;
    made.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    // If this fails, polygons stays empty and SetTile adds no tile.
    if (dtCreateNavMeshData(&made, &data, &size))
        baked.polygons.assign(data, data + size);
    // The bytes have been copied; SetTile makes a copy of its own for Detour.
    dtFree(data);
    return baked;
}
