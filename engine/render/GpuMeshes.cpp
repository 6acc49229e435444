#include "engine/render/GpuMeshes.h"

#include <cstddef>
#include <epoxy/gl.h>

// Attribute numbers of world.vert.
enum
{
    Position,
    Normal,
    PaintNumber,
    Place,
    Look = Place + 4
};

static const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

GpuMeshes::GpuMeshes()
{
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer.name);
    glGenBuffers(1, &indexBuffer.name);
    glGenBuffers(1, &instanceBuffer);

    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer.name);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.name);
    glVertexAttribPointer(Position, 3, GL_FLOAT, false, sizeof(Vertex), Offset(offsetof(Vertex, position)));
    glVertexAttribPointer(Normal, 3, GL_FLOAT, false, sizeof(Vertex), Offset(offsetof(Vertex, normal)));
    glVertexAttribPointer(PaintNumber, 2, GL_UNSIGNED_BYTE, false, sizeof(Vertex), Offset(offsetof(Vertex, paint)));
    for (int i = Position; i <= Look; ++i)
    {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, i >= Place ? 1 : 0);
    }
}

GpuMeshes::~GpuMeshes()
{
    const unsigned buffers[] = {vertexBuffer.name, indexBuffer.name, instanceBuffer};
    glDeleteBuffers(3, buffers);
    glDeleteVertexArrays(1, &vertexArray);
}

void GpuMeshes::Take(const Mesh& mesh)
{
    const uint32_t first = vertices.size();
    ranges[&mesh] = {triangles.size(), mesh.triangles.size()};
    vertices.insert(vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
    for (uint32_t index : mesh.triangles)
        triangles.push_back(first + index);
}

/// Sends what is new. The buffers grow in large steps, so that somebody in new clothes does not hold up a frame.
template <class Item> void GpuMeshes::SendNew(unsigned kind, Buffer& buffer, const std::vector<Item>& items)
{
    glBindBuffer(kind, buffer.name);
    if (items.size() > buffer.space)
    {
        buffer.space = items.size() * 2;
        buffer.sent = 0;
        glBufferData(kind, buffer.space * sizeof(Item), nullptr, GL_STATIC_DRAW);
    }
    glBufferSubData(kind, buffer.sent * sizeof(Item), (items.size() - buffer.sent) * sizeof(Item),
                    items.data() + buffer.sent);
    buffer.sent = items.size();
}

void GpuMeshes::Prepare(std::initializer_list<const std::vector<Batch>*> lists, const std::vector<Instance>& instances)
{
    for (const std::vector<Batch>* batches : lists)
        for (const Batch& batch : *batches)
            if (!ranges.count(batch.mesh))
                Take(*batch.mesh);

    glBindVertexArray(vertexArray);
    if (vertexBuffer.sent < vertices.size())
    {
        SendNew(GL_ARRAY_BUFFER, vertexBuffer, vertices);
        SendNew(GL_ELEMENT_ARRAY_BUFFER, indexBuffer, triangles);
    }
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, instances.size() * sizeof(Instance), instances.data(), GL_STREAM_DRAW);
}

size_t GpuMeshes::Draw(const Batch& batch) const
{
    // OpenGL ES 3.0 cannot start at a later instance, so the attributes are moved there.
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    const size_t start = batch.firstInstance * sizeof(Instance);
    for (int column = 0; column < 4; ++column)
        glVertexAttribPointer(Place + column, 4, GL_FLOAT, false, sizeof(Instance),
                              Offset(start + column * sizeof(glm::vec4)));
    glVertexAttribPointer(Look, 2, GL_FLOAT, false, sizeof(Instance), Offset(start + offsetof(Instance, paintRow)));

    const Range& range = ranges.at(batch.mesh);
    glDrawElementsInstanced(GL_TRIANGLES, range.count, GL_UNSIGNED_INT, Offset(range.firstIndex * sizeof(uint32_t)),
                            batch.count);
    return range.count / 3 * batch.count;
}
