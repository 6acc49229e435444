#pragma once
#include "engine/navigation/TileBaker.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <span>

/// A point of the mesh, and the polygon that it lies in.
struct MeshPoint
{
    dtPolyRef polygon = 0;
    glm::vec3 position{0};

    explicit operator bool() const { return polygon != 0; }
};

/// The floor that people can walk on: polygons, in square tiles that can be replaced one by one.
/// What is joined forms an island; no way leads from one to another.
class NavMesh
{
public:
    static constexpr int LongestPath = 512;  // in polygons
    static constexpr float Beside = 3;       // that near to it, a place counts as one of its points

    explicit NavMesh(const FloorMeasures& measures);

    void SetTile(glm::ivec2 tile, BakedTile baked);
    void FindIslands();  // when tiles have been set

    /// The nearest point within that distance, if asked only of that island.
    MeshPoint FindNearest(glm::vec3 to, float within, int island = 0) const;
    int GetIsland(const MeshPoint& point) const;

    /// The mesh lies up to a cell above the floor that feet stand on.
    glm::vec3 GetFloor(const MeshPoint& point) const;

    MeshPoint FindRandom(const MeshPoint& around, float within) const;
    bool IsWayFree(const MeshPoint& from, const MeshPoint& to) const;  // straight ahead
    std::vector<dtPolyRef> FindPath(const MeshPoint& from, const MeshPoint& to) const;
    float GetLength(const MeshPoint& from, const MeshPoint& to, std::span<const dtPolyRef> path) const;

    // For those who follow a path.
    dtNavMeshQuery* GetQuery() { return &query; }
    const dtQueryFilter* GetFilter() const { return &filter; }
    bool Has(dtPolyRef polygon) const { return query.isValidPolyRef(polygon, &filter); }

private:
    template <class Visitor> void VisitPolygons(const Visitor& visit) const;
    std::vector<dtPolyRef> Flood(dtPolyRef first, unsigned short island);
    float GetArea(dtPolyRef polygon) const;

    const FloorMeasures& measures;
    dtNavMesh mesh;
    dtNavMeshQuery query;
    dtQueryFilter filter;
    std::vector<std::vector<glm::vec3>> ground;  // of each tile, three corners a triangle
};
