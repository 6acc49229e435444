/*
 * Keeps the vertices and corners of the meshes in two growing buffers and draws groups of their
 * copies from there. Prepare comes first in a frame: it sends meshes that have no range yet and
 * all instances, and notes the address of the instance list for Draw. Draw then issues one
 * indirect call or, where the card lacks that, walks the batches and leaves small ones to
 * MergedThings. Both buffers hang on one vertex array, so whoever replaces a buffer must call
 * Connect with that array bound.
 */
#include "engine/render/GpuMeshes.h"

#include "engine/render/WorldAttributes.h"

#include <cstddef>
#include <epoxy/gl.h>
#include <glm/gtc/packing.hpp>

// What has fewer corners in all copies together is merged where meshes are drawn one by one.
static constexpr size_t ManyCorners = 600;

/// A vertex as the graphics card keeps it.
struct GpuMeshes::PackedVertex
{
    explicit PackedVertex(const Vertex& vertex)
        : position(vertex.position), normal(glm::packSnorm3x10_1x2(glm::vec4(vertex.normal, 0))), paint(vertex.paint),
          openness(vertex.openness), sway(vertex.sway), shadow(vertex.shadow)
    {
    }

    // The card reads these 20 bytes by offset. Connect fetches paint, openness, sway and shadow as
    // one group of four bytes, so they must stay side by side in this order.
    glm::vec3 position;
    uint32_t normal;
    uint8_t paint, openness, sway, shadow;
};

GpuMeshes::GpuMeshes()
{
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &instanceBuffer);
    glGenBuffers(1, &commandBuffer);
    // The commands carry a first instance other than 0, which the card heeds only with the second
    // extension, so both are needed.
    canDrawAtOnce = epoxy_is_desktop_gl() && epoxy_has_gl_extension("GL_ARB_multi_draw_indirect")
                    && epoxy_has_gl_extension("GL_ARB_base_instance");
    glBindVertexArray(vertexArray);
    for (int i = Position; i <= Look; ++i)
    {
        glEnableVertexAttribArray(i);
        // Attributes from Place on advance once per copy, the lower ones once per vertex.
        glVertexAttribDivisor(i, i >= Place ? 1 : 0);
    }
}

GpuMeshes::~GpuMeshes()
{
    const unsigned buffers[] = {vertices.name, triangles.name, instanceBuffer, commandBuffer};
    glDeleteBuffers(4, buffers);
    glDeleteVertexArrays(1, &vertexArray);
}

/// Makes room for that many items more. What is there stays.
template <class Item> void GpuMeshes::Grow(Buffer& buffer, size_t more)
{
    if (buffer.used + more <= buffer.space)
        return;
    // With 100 used and 60 more wanted, the space becomes 200.
    buffer.space = (buffer.used + more) * 5 / 4;  // in large steps, or somebody in new clothes would hold up a frame
    unsigned larger = 0;
    glGenBuffers(1, &larger);
    glBindBuffer(GL_COPY_WRITE_BUFFER, larger);
    glBufferData(GL_COPY_WRITE_BUFFER, buffer.space * sizeof(Item), nullptr, GL_STATIC_DRAW);
    if (buffer.used > 0)
    {
        glBindBuffer(GL_COPY_READ_BUFFER, buffer.name);
        glCopyBufferSubData(GL_COPY_READ_BUFFER, GL_COPY_WRITE_BUFFER, 0, 0, buffer.used * sizeof(Item));
        glDeleteBuffers(1, &buffer.name);
    }
    // The vertex array still points at the old buffer until Connect runs.
    buffer.name = larger;
}

void GpuMeshes::MakeRoom()
{
    // as much as an owner comes to see in a day at her canteen
    constexpr size_t moreVertices = 900'000, moreCorners = 4'200'000;
    glBindVertexArray(vertexArray);
    Grow<PackedVertex>(vertices, moreVertices);
    Grow<uint32_t>(triangles, moreCorners);
    Connect();
}

template <class Item> void GpuMeshes::Send(Buffer& buffer, const std::vector<Item>& items)
{
    // The copy target leaves the element buffer of the vertex array alone. Room is not checked
    // here: Grow must have run.
    glBindBuffer(GL_COPY_WRITE_BUFFER, buffer.name);
    glBufferSubData(GL_COPY_WRITE_BUFFER, buffer.used * sizeof(Item), items.size() * sizeof(Item), items.data());
    buffer.used += items.size();
}

void GpuMeshes::Take(const std::vector<const Mesh*>& meshes)
{
    // Summed up first, so that each buffer moves at most once per call.
    size_t newVertices = 0, newTriangles = 0;
    for (const Mesh* mesh : meshes)
    {
        newVertices += mesh->vertices.size();
        newTriangles += mesh->triangles.size();
    }
    Grow<PackedVertex>(vertices, newVertices);
    Grow<uint32_t>(triangles, newTriangles);

    std::vector<uint32_t> corners;
    for (const Mesh* mesh : meshes)
    {
        // Corners are shifted to count from the start of the shared buffer, so that draws need no
        // base vertex: with 1000 vertices there, index 2 becomes 1002. Both starts are noted
        // before Send moves them on.
        const uint32_t first = vertices.used;
        ranges[mesh] = {triangles.used, mesh->triangles.size()};
        corners.clear();
        for (uint32_t index : mesh->triangles)
            corners.push_back(first + index);
        Send(vertices, std::vector<PackedVertex>(mesh->vertices.begin(), mesh->vertices.end()));
        Send(triangles, corners);
    }
    Connect();
}

void GpuMeshes::Connect() const
{
    constexpr int stride = sizeof(PackedVertex);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles.name);
    glBindBuffer(GL_ARRAY_BUFFER, vertices.name);
    glVertexAttribPointer(Position, 3, GL_FLOAT, false, stride, Offset(offsetof(PackedVertex, position)));
    // The normal is scaled back to -1 to 1, while the paint bytes below arrive as plain numbers
    // from 0 to 255.
    glVertexAttribPointer(Normal, 4, GL_INT_2_10_10_10_REV, true, stride, Offset(offsetof(PackedVertex, normal)));
    glVertexAttribPointer(PaintNumber, 4, GL_UNSIGNED_BYTE, false, stride, Offset(offsetof(PackedVertex, paint)));
}

void GpuMeshes::Prepare(std::initializer_list<const std::vector<Batch>*> lists, const std::vector<Instance>& all)
{
    instances = &all;
    glBindVertexArray(vertexArray);
    // An empty range is entered at first sight, so a mesh in several batches is listed once; Take
    // fills the range in.
    std::vector<const Mesh*> newMeshes;
    for (const std::vector<Batch>* batches : lists)
        for (const Batch& batch : *batches)
            if (ranges.try_emplace(batch.mesh).second)
                newMeshes.push_back(batch.mesh);
    if (!newMeshes.empty())
        Take(newMeshes);

    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, all.size() * sizeof(Instance), all.data(), GL_STREAM_DRAW);
}

/// Instances are counted from that one on.
static void BeginInstancesAt(size_t first)
{
    // Does the work of a base instance. The instance buffer must be bound; copy 10 starts at byte
    // 760 and its second column at 776.
    const size_t start = first * sizeof(Instance);
    for (int column = 0; column < 4; ++column)
        glVertexAttribPointer(Place + column, 4, GL_FLOAT, false, sizeof(Instance),
                              Offset(start + column * sizeof(glm::vec4)));
    glVertexAttribPointer(Look, 3, GL_FLOAT, false, sizeof(Instance), Offset(start + offsetof(Instance, paintRow)));
}

int GpuMeshes::Draw(const std::vector<Batch>& batches)
{
    if (batches.empty())
        return 0;
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    return canDrawAtOnce ? DrawAtOnce(batches) : DrawOneByOne(batches);
}

int GpuMeshes::DrawOneByOne(const std::vector<Batch>& batches)
{
    int drawCalls = 0;
    for (const Batch& batch : batches)
    {
        // Ten copies of 59 vertices make 590 and are merged; with 60 they make 600 and get a call
        // of their own. Add works in memory alone, so the vertex array stays bound for the batches
        // that follow.
        if (batch.count * batch.mesh->vertices.size() < ManyCorners)
        {
            for (size_t i = 0; i < batch.count; ++i)
                smallThings.Add(*batch.mesh, (*instances)[batch.firstInstance + i]);
            continue;
        }
        BeginInstancesAt(batch.firstInstance);
        const auto& [first, count] = ranges.at(batch.mesh);
        glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, Offset(first * sizeof(uint32_t)), batch.count);
        ++drawCalls;
    }
    return drawCalls + smallThings.Draw();
}

int GpuMeshes::DrawAtOnce(const std::vector<Batch>& batches) const
{
    struct Command  // as OpenGL reads it
    {
        uint32_t count, instances, firstIndex, firstVertex, firstInstance;
    };
    std::vector<Command> commands;
    for (const Batch& batch : batches)
    {
        const auto& [first, count] = ranges.at(batch.mesh);
        commands.push_back({uint32_t(count), uint32_t(batch.count), uint32_t(first), 0, uint32_t(batch.firstInstance)});
    }
    // Each command brings its own first instance, so the attributes start at 0.
    BeginInstancesAt(0);
    glBindBuffer(GL_DRAW_INDIRECT_BUFFER, commandBuffer);
    glBufferData(GL_DRAW_INDIRECT_BUFFER, commands.size() * sizeof(Command), commands.data(), GL_STREAM_DRAW);
    // Null is an offset into the bound command buffer, and the last 0 means commands without gaps.
    glMultiDrawElementsIndirect(GL_TRIANGLES, GL_UNSIGNED_INT, nullptr, commands.size(), 0);
    return 1;
}

size_t GpuMeshes::CountTriangles(const std::vector<Batch>& batches) const
{
    // Throws for a mesh that Prepare has not seen. 36 corners in 10 copies make 360, thus 120
    // triangles.
    size_t corners = 0;
    for (const Batch& batch : batches)
        corners += ranges.at(batch.mesh).count * batch.count;
    return corners / 3;
}
