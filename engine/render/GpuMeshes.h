#pragma once
#include "engine/models/Mesh.h"
#include "engine/render/MergedThings.h"

#include <initializer_list>
#include <unordered_map>

/// One copy of a mesh: where it is and which row of paints colours it.
struct Instance
{
    glm::mat4 place{1};
    float paintRow = 0;
    float depthShare = 1;  // less lies before everything else
    float breeze = 0;      // 1 outdoors
};

/// All meshes in one pair of buffers. A mesh is sent when it is first drawn, and must stay where it is.
class GpuMeshes
{
public:
    GpuMeshes();
    ~GpuMeshes();
    GpuMeshes(const GpuMeshes&) = delete;
    GpuMeshes& operator=(const GpuMeshes&) = delete;

    /// Groups of instances, one after the other, so that a frame sends them once. They stay until they are drawn.
    struct Batch
    {
        const Mesh* mesh;
        size_t firstInstance;
        size_t count;
    };
    void Prepare(std::initializer_list<const std::vector<Batch>*> lists, const std::vector<Instance>& all);

    /// For what comes into view later. Without room, all that is there would have to move in the middle of play.
    void MakeRoom();

    /// In one draw call, if the graphics card can do that. Returns how many it took.
    int Draw(const std::vector<Batch>& batches);
    size_t CountTriangles(const std::vector<Batch>& batches) const;

private:
    struct Range
    {
        size_t firstIndex;
        size_t count;
    };
    struct PackedVertex;
    struct Buffer
    {
        unsigned name = 0;
        size_t used = 0;   // how many items it holds ...
        size_t space = 0;  // ... and how many it can hold
    };
    void Take(const std::vector<const Mesh*>& meshes);
    template <class Item> static void Grow(Buffer& buffer, size_t more);
    template <class Item> static void Send(Buffer& buffer, const std::vector<Item>& items);
    void Connect() const;
    int DrawAtOnce(const std::vector<Batch>& batches) const;
    int DrawOneByOne(const std::vector<Batch>& batches);

    std::unordered_map<const Mesh*, Range> ranges;
    Buffer vertices, triangles;
    unsigned vertexArray = 0, instanceBuffer = 0, commandBuffer = 0;
    bool canDrawAtOnce = false;
    const std::vector<Instance>* instances = nullptr;
    MergedThings smallThings;
};
