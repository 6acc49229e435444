/*
 * Draws triangles from vertices that are sent anew as often as needed: the constructor fixes the
 * layout of one interleaved vertex, Send replaces the whole buffer, and DrawPart draws a range of
 * what was sent last.
 */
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
        // Sizes {3, 2} make a stride of 20 bytes, with offsets 0 and 12.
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

void TriangleStream::Send(const void* vertices, size_t bytes) const
{
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, bytes, vertices, GL_STREAM_DRAW);
}

int TriangleStream::DrawPart(size_t first, size_t end) const
{
    // Both count vertices. Unsigned, end - first would wrap if first were greater.
    if (first >= end)
        return 0;
    glBindVertexArray(vertexArray);
    glDrawArrays(GL_TRIANGLES, static_cast<int>(first), static_cast<int>(end - first));
    return 1;
}
