/*
 * Gathers copies of small meshes as one list of vertices already moved into the world, then draws
 * them in one call. Add works in memory alone; Draw sends the lists and empties them. The
 * attribute numbers are those of GpuMeshes, but what belongs to an instance is repeated at each of
 * its vertices.
 */
#include "engine/render/MergedThings.h"

#include "engine/render/GpuMeshes.h"
#include "engine/render/WorldAttributes.h"

#include <epoxy/gl.h>

using namespace glm;

MergedThings::MergedThings()
{
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &triangleBuffer);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // Place stays off, so that the card takes the fixed value that Draw sets.
    for (const int attribute : {Position, Normal, PaintNumber, Look})
        glEnableVertexAttribArray(attribute);
    constexpr int stride = sizeof(PlacedVertex);
    glVertexAttribPointer(Position, 3, GL_FLOAT, false, stride, Offset(offsetof(PlacedVertex, vertex.position)));
    glVertexAttribPointer(Normal, 3, GL_FLOAT, false, stride, Offset(offsetof(PlacedVertex, vertex.normal)));
    glVertexAttribPointer(PaintNumber, 4, GL_UNSIGNED_BYTE, false, stride,
                          Offset(offsetof(PlacedVertex, vertex.paint)));
    glVertexAttribPointer(Look, 3, GL_FLOAT, false, stride, Offset(offsetof(PlacedVertex, paintRow)));
}

MergedThings::~MergedThings()
{
    const unsigned buffers[] = {vertexBuffer, triangleBuffer};
    glDeleteBuffers(2, buffers);
    glDeleteVertexArrays(1, &vertexArray);
}

void MergedThings::Add(const Mesh& mesh, const Instance& instance)
{
    // Taken before the vertices of this mesh are added: after 100 others, its corner 2 becomes
    // 102.
    const uint32_t first = vertices.size();
    for (const uint32_t corner : mesh.triangles)
        triangles.push_back(first + corner);

    const mat3 turn(instance.place);
    // Squared lengths of the axes, for normals need the inverse of the scale: stretched by 2 along
    // x, their x is divided by 4 and doubled by turn, which leaves half. This holds while the axes
    // are at right angles.
    const vec3 stretch(dot(turn[0], turn[0]), dot(turn[1], turn[1]), dot(turn[2], turn[2]));
    for (Vertex vertex : mesh.vertices)
    {
        vertex.position = vec3(instance.place * vec4(vertex.position, 1));
        vertex.normal = turn * (vertex.normal / stretch);  // the shader makes it one long
        vertices.push_back({vertex, instance.paintRow, instance.depthShare, instance.breeze});
    }
}

int MergedThings::Draw()
{
    if (triangles.empty())
        return 0;
    glBindVertexArray(vertexArray);
    // This binding is not part of the vertex array, unlike that of the triangles.
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(PlacedVertex), vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, triangles.size() * sizeof(uint32_t), triangles.data(), GL_STREAM_DRAW);
    constexpr mat4 asTheyAre(1);
    // These values belong to the context and not to the vertex array, so they are set anew for
    // each draw.
    for (int column = 0; column < 4; ++column)
        glVertexAttrib4fv(Place + column, &asTheyAre[column].x);
    glDrawElements(GL_TRIANGLES, static_cast<int>(triangles.size()), GL_UNSIGNED_INT, nullptr);
    vertices.clear();
    triangles.clear();
    return 1;
}
