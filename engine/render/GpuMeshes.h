#pragma once
#include "engine/models/Mesh.h"

#include <unordered_map>

/// One copy of a mesh: where it is and which row of paints colours it.
struct Instance
{
    glm::mat4 place{1};
    float paintRow = 0;
};

/// All meshes in one pair of buffers. A mesh is sent when it is first drawn, and must stay where it is.
class GpuMeshes
{
public:
    GpuMeshes();
    ~GpuMeshes();
    GpuMeshes(const GpuMeshes&) = delete;
    GpuMeshes& operator=(const GpuMeshes&) = delete;

    /// Groups of instances, one after the other, so that a frame sends them once.
    struct Batch
    {
        const Mesh* mesh;
        size_t firstInstance;
        size_t count;
    };
    void Prepare(const std::vector<Batch>& batches, const std::vector<Instance>& instances);

    /// One draw call. Returns the triangles.
    size_t Draw(const Batch& batch) const;

private:
    struct Range
    {
        size_t firstIndex;
        size_t count;
    };
    void Send(const Mesh& mesh);

    std::unordered_map<const Mesh*, Range> ranges;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0, instanceBuffer = 0;
    bool isChanged = false;
};
