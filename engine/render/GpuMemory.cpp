#include "engine/render/GpuMemory.h"

#include "engine/platform/GameWindow.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <numeric>

using Number = GLint;

/// Cards number what they keep from 1 on, and the game keeps far less than this.
static constexpr GLuint mostNames = 1024;

/// Of a picture that is so large, with so many bits for each of its points.
static std::size_t CountBytes(Number width, Number height, std::initializer_list<Number> bits)
{
    return static_cast<std::size_t>(width) * height * std::reduce(bits.begin(), bits.end()) / 8;
}

static std::size_t CountBuffers()
{
    Number before = 0;
    glGetIntegerv(GL_COPY_READ_BUFFER_BINDING, &before);
    std::size_t all = 0;
    for (GLuint name = 1; name < mostNames; ++name)
        if (glIsBuffer(name))
        {
            Number bytes = 0;
            glBindBuffer(GL_COPY_READ_BUFFER, name);
            glGetBufferParameteriv(GL_COPY_READ_BUFFER, GL_BUFFER_SIZE, &bytes);
            all += bytes;
        }
    glBindBuffer(GL_COPY_READ_BUFFER, before);
    return all;
}

static std::size_t CountTextures()
{
    Number before = 0;
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &before);
    const auto get = [](GLenum what)
    {
        Number value = 0;
        glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, what, &value);
        return value;
    };
    std::size_t all = 0;
    for (GLuint name = 1; name < mostNames; ++name)
        if (glIsTexture(name))
        {
            glBindTexture(GL_TEXTURE_2D, name);
            all += CountBytes(get(GL_TEXTURE_WIDTH), get(GL_TEXTURE_HEIGHT),
                              {get(GL_TEXTURE_RED_SIZE), get(GL_TEXTURE_GREEN_SIZE), get(GL_TEXTURE_BLUE_SIZE),
                               get(GL_TEXTURE_ALPHA_SIZE), get(GL_TEXTURE_DEPTH_SIZE)});
        }
    glBindTexture(GL_TEXTURE_2D, before);
    return all;
}

static std::size_t CountRenderbuffers()
{
    Number before = 0;
    glGetIntegerv(GL_RENDERBUFFER_BINDING, &before);
    const auto get = [](GLenum what)
    {
        Number value = 0;
        glGetRenderbufferParameteriv(GL_RENDERBUFFER, what, &value);
        return value;
    };
    std::size_t all = 0;
    for (GLuint name = 1; name < mostNames; ++name)
        if (glIsRenderbuffer(name))
        {
            glBindRenderbuffer(GL_RENDERBUFFER, name);
            all += std::max(get(GL_RENDERBUFFER_SAMPLES), 1)
                   * CountBytes(get(GL_RENDERBUFFER_WIDTH), get(GL_RENDERBUFFER_HEIGHT),
                                {get(GL_RENDERBUFFER_RED_SIZE), get(GL_RENDERBUFFER_GREEN_SIZE),
                                 get(GL_RENDERBUFFER_BLUE_SIZE), get(GL_RENDERBUFFER_ALPHA_SIZE),
                                 get(GL_RENDERBUFFER_DEPTH_SIZE)});
        }
    glBindRenderbuffer(GL_RENDERBUFFER, before);
    return all;
}

std::size_t CountGpuMemory()
{
    const bool canAsk = GameWindow::IsOpen() && epoxy_is_desktop_gl();  // those of phones do not tell
    return canAsk ? CountBuffers() + CountTextures() + CountRenderbuffers() : 0;
}
