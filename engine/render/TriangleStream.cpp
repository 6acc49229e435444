#include "engine/render/TriangleStream.h"

#include <epoxy/gl.h>

TriangleStream::TriangleStream(std::initializer_list<int> attributes)
{
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &buffer);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);

    int floats = 0;
    for (int size : attributes)
        floats += size;
    size_t offset = 0;
    int location = 0;
    for (int size : attributes)
    {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location++, size, GL_FLOAT, false, floats * sizeof(float),
                              reinterpret_cast<const void*>(offset));
        offset += size * sizeof(float);
    }
}

TriangleStream::~TriangleStream()
{
    glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &vertexArray);
}

int TriangleStream::Draw(const void* vertices, size_t count, size_t vertexBytes) const
{
    if (count == 0)
        return 0;
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, count * vertexBytes, vertices, GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(count));
    return 1;
}
