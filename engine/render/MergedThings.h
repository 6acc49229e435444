#pragma once
#include "engine/models/Mesh.h"

struct Instance;

/// Small things as one mesh, for graphics cards that cannot draw all meshes at once: there a draw call costs more than
/// moving some hundred corners here.
class MergedThings
{
public:
    MergedThings();
    ~MergedThings();
    MergedThings(const MergedThings&) = delete;
    MergedThings& operator=(const MergedThings&) = delete;

    void Add(const Mesh& mesh, const Instance& instance);

    /// Forgets them, too. Returns the draw calls: none if there is nothing to draw.
    int Draw();

private:
    struct PlacedVertex
    {
        Vertex vertex;  // in the world
        float paintRow, depthShare, breeze;
    };
    std::vector<PlacedVertex> vertices;
    std::vector<uint32_t> triangles;
    unsigned vertexArray = 0, vertexBuffer = 0, triangleBuffer = 0;
};
