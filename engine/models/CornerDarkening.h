#pragma once
#include "engine/models/Mesh.h"
#include "engine/models/Solid.h"

#include <algorithm>

/// Finds out how open a point is: how little of the space before it is filled by solids or the floor.
///
/// This replaces screen-space ambient occlusion: it costs nothing while drawing and has no noise.
class CornerDarkening
{
public:
    CornerDarkening(const std::vector<Solid>& solids, bool standsOnFloor);

    /// Darkens the vertices from `first` on; they belong to `self`, or to no solid if it is null.
    void Darken(Mesh& mesh, size_t first, const Solid* self, float strength);

    /// The same for a coarser mesh of the same shape: each vertex takes after the nearest one of the fine mesh that
    /// faces the same way.
    static void CopyDarkness(const Mesh& fine, size_t firstFine, Mesh& coarse, size_t firstCoarse);

    /// Cuts the triangles from there on, which have the shape that was darkened last, where a long edge is lighter or
    /// darker than its ends: a dark corner must not reach across a whole wall.
    void KeepInCorners(Mesh& mesh, size_t firstTriangle, float strength);

private:
    /// A solid and the box around it, close together in memory: most solids are ruled out by their box.
    struct Boxed
    {
        glm::vec3 middle;
        glm::vec3 extent;
        const Solid* solid;

        float DistanceAtLeast(glm::vec3 point) const
        {
            const glm::vec3 out = glm::abs(point - middle) - extent;
            return std::max({out.x, out.y, out.z});
        }
    };
    void Darken(Vertex& vertex, float strength);
    void DarkenBySides(Mesh& mesh, size_t first, glm::vec3 middle, glm::vec3 half, float strength);
    float Openness(glm::vec3 point, glm::vec3 normal);
    float FreeSpace(glm::vec3 point, float most) const;

    const std::vector<Solid>& solids;
    bool standsOnFloor;
    std::vector<Boxed> near;    // to the solid in hand
    std::vector<Boxed> nearer;  // within sight of the vertex in hand
};
