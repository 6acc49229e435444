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
    PaintRow = Place + 4
};

static const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

GpuMeshes::GpuMeshes()
{
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glGenBuffers(1, &instanceBuffer);

    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glVertexAttribPointer(Position, 3, GL_FLOAT, false, sizeof(Vertex), Offset(offsetof(Vertex, position)));
    glVertexAttribPointer(Normal, 3, GL_FLOAT, false, sizeof(Vertex), Offset(offsetof(Vertex, normal)));
    glVertexAttribPointer(PaintNumber, 2, GL_UNSIGNED_BYTE, false, sizeof(Vertex), Offset(offsetof(Vertex, paint)));
    for (int i = Position; i <= PaintRow; ++i)
    {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, i >= Place ? 1 : 0);
    }
}

GpuMeshes::~GpuMeshes()
{
    const unsigned buffers[] = {vertexBuffer, indexBuffer, instanceBuffer};
    glDeleteBuffers(3, buffers);
    glDeleteVertexArrays(1, &vertexArray);
}

void GpuMeshes::Send(const Mesh& mesh)
{
    const uint32_t first = vertices.size();
    ranges[&mesh] = {triangles.size(), mesh.triangles.size()};
    vertices.insert(vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
    for (uint32_t index : mesh.triangles)
        triangles.push_back(first + index);
    isChanged = true;
}

void GpuMeshes::Prepare(const std::vector<Batch>& batches, const std::vector<Instance>& instances)
{
    for (const Batch& batch : batches)
        if (!ranges.count(batch.mesh))
            Send(*batch.mesh);

    glBindVertexArray(vertexArray);
    if (isChanged)
    {
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
        glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STATIC_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, triangles.size() * sizeof(uint32_t), triangles.data(), GL_STATIC_DRAW);
        isChanged = false;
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
    glVertexAttribPointer(PaintRow, 1, GL_FLOAT, false, sizeof(Instance), Offset(start + offsetof(Instance, paintRow)));

    const Range& range = ranges.at(batch.mesh);
    glDrawElementsInstanced(GL_TRIANGLES, range.count, GL_UNSIGNED_INT, Offset(range.firstIndex * sizeof(uint32_t)),
                            batch.count);
    return range.count / 3 * batch.count;
}
