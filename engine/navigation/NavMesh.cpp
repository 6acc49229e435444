/*
 * Keeps the baked tiles in one Detour mesh and answers questions about it. Tiles go in through
 * SetTile, and FindIslands must run after them: fresh polygons have no island number, and the
 * filter lets none pass without one. FindNearest turns a place into a MeshPoint, and paths, rays
 * and random points start from such a point. Heights of the real floor come from triangles that
 * are stored beside the mesh.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/base/Chance.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <recastnavigation/DetourCommon.h>

using glm::vec3;

namespace
{
/// Looks for the point nearest to a place among the polygons of one island, or of all.
class NearestPoint : public dtPolyQuery
{
public:
    NearestPoint(const dtNavMeshQuery& query, vec3 to, float within, int island)
        : query(query), to(to), distance(within), island(island)
    {
    }

    // Detour hands over the candidates in batches, so the best one so far stays in the members
    // between calls.
    void process(const dtMeshTile*, dtPoly** polygons, dtPolyRef* names, int count) override
    {
        for (int i = 0; i < count; ++i)
        {
            if (island != 0 && polygons[i]->flags != island)
                continue;
            vec3 here;
            query.closestPointOnPoly(names[i], &to.x, &here.x, nullptr);
            const float away = glm::distance(here, to);
            // The limit shrinks with each find: from 3 to 2.1, say, after which a point 2.5 away
            // is passed over.
            if (away > distance)
                continue;
            distance = away;
            point = {names[i], here};
        }
    }

    MeshPoint point;

private:
    const dtNavMeshQuery& query;
    const vec3 to;
    float distance;
    const int island;
};
}  // namespace

NavMesh::NavMesh(const FloorMeasures& measures) : measures(measures)
{
    // As many on both sides of the origin: a reach of 100 with tiles of 16 gives 7 on a side, 14
    // along and 196 in all.
    const int tilesAlong = 2 * static_cast<int>(std::ceil(measures.reach / measures.GetTileSize()));
    dtNavMeshParams size{};
    size.tileWidth = size.tileHeight = measures.GetTileSize();
    size.maxTiles = tilesAlong * tilesAlong;
    size.maxPolys = 1 << 10;
    mesh.init(&size);
    constexpr int mostVisited = 1 << 14;  // polygons, by one search
    query.init(&mesh, mostVisited);
    // By the slot that Detour gives a tile, not by its place in the grid.
    ground.resize(size.maxTiles);
}

void NavMesh::SetTile(glm::ivec2 tile, BakedTile baked)
{
    // Detour refuses a second tile at the same place, so the old one has to go first.
    if (const dtTileRef old = mesh.getTileRefAt(tile.x, tile.y, 0))
        mesh.removeTile(old, nullptr, nullptr);
    if (baked.polygons.empty())
        return;
    const std::size_t size = baked.polygons.size();
    // With DT_TILE_FREE_DATA the mesh frees this memory when the tile goes, so it must come from
    // dtAlloc and cannot stay in the vector.
    auto* const polygons = static_cast<unsigned char*>(dtAlloc(size, DT_ALLOC_PERM));
    std::ranges::copy(baked.polygons, polygons);
    dtTileRef added = 0;
    mesh.addTile(polygons, static_cast<int>(size), DT_TILE_FREE_DATA, 0, &added);
    if (!added)
        return dtFree(polygons);
    ground[mesh.decodePolyIdTile(added)] = std::move(baked.ground);
}

template <class Visitor> void NavMesh::VisitPolygons(const Visitor& visit) const
{
    for (int i = 0; i < mesh.getMaxTiles(); ++i)
        if (const dtMeshTile* tile = mesh.getTile(i); tile->header)
            for (int j = 0; j < tile->header->polyCount; ++j)
                visit(mesh.getPolyRefBase(tile) | static_cast<dtPolyRef>(j), tile->polys[j]);
}

void NavMesh::FindIslands()
{
    // The flags of a polygon are the number of its island. Without one it can be neither found nor entered.
    VisitPolygons([this](dtPolyRef name, const dtPoly&) { mesh.setPolyFlags(name, 0); });
    int island = 0;
    // Cleared only at the end: a polygon set back to 0 at once would look unvisited and be flooded
    // again.
    std::vector<dtPolyRef> tooSmall;
    const auto findIsland = [&](dtPolyRef name, const dtPoly& polygon)
    {
        if (polygon.flags != 0)
            return;
        const std::vector<dtPolyRef> joined = Flood(name, ++island);
        float area = 0;
        for (const dtPolyRef part : joined)
            area += GetArea(part);
        if (area < measures.smallestIsland)
            tooSmall.insert(tooSmall.end(), joined.begin(), joined.end());
    };
    VisitPolygons(findIsland);
    for (const dtPolyRef name : tooSmall)
        mesh.setPolyFlags(name, 0);
}

/// Gives that number to the polygon and to all that it is joined with.
std::vector<dtPolyRef> NavMesh::Flood(dtPolyRef first, unsigned short island)
{
    std::vector<dtPolyRef> flooded;
    const auto flood = [&](dtPolyRef name)
    {
        unsigned short known = 0;
        mesh.getPolyFlags(name, &known);
        if (known != 0)
            return;
        mesh.setPolyFlags(name, island);
        flooded.push_back(name);
    };
    flood(first);
    // The list is both result and queue. It grows during the loop, so an index is needed where an
    // iterator would break.
    for (std::size_t i = 0; i < flooded.size(); ++i)
    {
        const dtMeshTile* tile;
        const dtPoly* polygon;
        mesh.getTileAndPolyByRefUnsafe(flooded[i], &tile, &polygon);
        // Links also lead over the edges of tiles, so an island can span many of them.
        for (unsigned link = polygon->firstLink; link != DT_NULL_LINK; link = tile->links[link].next)
            flood(tile->links[link].ref);
    }
    return flooded;
}

float NavMesh::GetArea(dtPolyRef name) const
{
    const dtMeshTile* tile;
    const dtPoly* polygon;
    mesh.getTileAndPolyByRefUnsafe(name, &tile, &polygon);
    const auto corner = [&](int i) { return &tile->verts[polygon->verts[i] * 3]; };
    float area = 0;
    // A fan of triangles from the first corner. dtTriArea2D gives twice the area as seen from
    // above: a square of 2 by 2 adds 4 / 2 twice, which makes 4.
    for (int i = 2; i < polygon->vertCount; ++i)
        area += std::abs(dtTriArea2D(corner(0), corner(i - 1), corner(i))) / 2;
    return area;
}

int NavMesh::GetIsland(const MeshPoint& point) const
{
    // Stays 0 for an empty point, and FindNearest takes 0 as all islands.
    unsigned short island = 0;
    mesh.getPolyFlags(point.polygon, &island);
    return island;
}

MeshPoint NavMesh::FindNearest(vec3 to, float within, int island) const
{
    // Only where the mesh can be, for each tile costs time, there or not.
    const float end = measures.reach + measures.GetTileSize();
    const vec3 low = glm::max(to - within, vec3(-end, to.y - within, -end));
    const vec3 high = glm::min(to + within, vec3(end, to.y + within, end));
    const vec3 middle = (low + high) * 0.5f, half = (high - low) * 0.5f;
    // The box lies wholly outside: with an end of 116, a place at 130 and 5 around it, low is 125
    // and high 116.
    if (!(half.x >= 0 && half.z >= 0))
        return {};
    NearestPoint nearest(query, to, within, island);
    query.queryPolygons(&middle.x, &half.x, &filter, &nearest);
    return nearest.point;
}

vec3 NavMesh::GetFloor(const MeshPoint& point) const
{
    const std::vector<vec3>& corners = ground[mesh.decodePolyIdTile(point.polygon)];
    vec3 floor = point.position;
    // Ground farther up or down belongs to another storey. If none is near enough, the height of
    // the mesh stays.
    float nearest = measures.stepHeight + measures.cellHeight;
    for (std::size_t i = 0; i < corners.size(); i += 3)
    {
        float height = 0;
        const bool isOver = dtClosestHeightPointTriangle(&point.position.x, &corners[i].x, &corners[i + 1].x,
                                                         &corners[i + 2].x, height);
        if (isOver && std::abs(height - point.position.y) < nearest)
        {
            nearest = std::abs(height - point.position.y);
            floor.y = height;
        }
    }
    return floor;
}

MeshPoint NavMesh::FindRandom(const MeshPoint& around, float within) const
{
    const auto chance = [] { return Chance::Number(0, 0.999f); };
    for (int attempt = 0; attempt < 20; ++attempt)
    {
        MeshPoint found;  // in a polygon that reaches into the circle
        query.findRandomPointAroundCircle(around.polygon, &around.position.x, within, &filter, chance, &found.polygon,
                                          &found.position.x);
        if (found && glm::distance(found.position, around.position) < within)
            return found;
    }
    return around;
}

bool NavMesh::IsWayFree(const MeshPoint& from, const MeshPoint& to) const
{
    dtRaycastHit hit{};
    query.raycast(from.polygon, &from.position.x, &to.position.x, &filter, 0, &hit);
    // The share of the way up to the first wall, 0.5 for one halfway, and a huge number if there
    // is none. A failed ray leaves 0, which counts as blocked.
    return hit.t > 1;
}

// If the end cannot be reached or is too far for the buffer, the path stops short of it; a failed
// search gives an empty one.
std::vector<dtPolyRef> NavMesh::FindPath(const MeshPoint& from, const MeshPoint& to) const
{
    std::vector<dtPolyRef> path(LongestPath);
    int size = 0;
    query.findPath(from.polygon, to.polygon, &from.position.x, &to.position.x, &filter, path.data(), &size,
                   LongestPath);
    path.resize(size);
    return path;
}

float NavMesh::GetLength(const MeshPoint& from, const MeshPoint& to, std::span<const dtPolyRef> path) const
{
    // Corners of the tightened path: (0, 0, 0), (3, 0, 4) and (3, 0, 10) give 5 + 6 = 11. An empty
    // path gives 0.
    vec3 corners[LongestPath];
    int count = 0;
    query.findStraightPath(&from.position.x, &to.position.x, path.data(), static_cast<int>(path.size()), &corners[0].x,
                           nullptr, nullptr, &count, LongestPath);
    float length = 0;
    for (int i = 1; i < count; ++i)
        length += glm::distance(corners[i - 1], corners[i]);
    return length;
}
