/*
 * Estimates the graphics memory in use by trying names one after another and asking the card for
 * the size of each buffer, 2D texture and renderbuffer that exists. Asking needs the thing bound,
 * so CountAll binds each in turn and puts the former one back. It needs an open window and makes
 * many calls to the driver.
 */
#include "engine/render/GpuMemory.h"

#include "engine/platform/GameWindow.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <numeric>

using Number = GLint;

/// Of a picture that is so large, with so many bits for each of its points.
static std::size_t CountBytes(Number width, Number height, std::initializer_list<Number> bits)
{
    // Widened before multiplying, so large pictures do not overflow. 256 by 256 points of 32 bits
    // are 262144 bytes.
    return static_cast<std::size_t>(width) * height * std::reduce(bits.begin(), bits.end()) / 8;
}

/// Of all things of one kind. `bound` is the one that the card works with.
template <class IsThere, class Bind, class CountBound>
static std::size_t CountAll(GLenum bound, IsThere isThere, Bind bind, CountBound countBound)
{
    constexpr GLuint mostNames = 1024;  // cards number what they keep from 1 on, and the game keeps far less

    // Drawing code may rely on what is bound, so it is remembered here and restored after the
    // loop.
    Number before = 0;
    glGetIntegerv(bound, &before);
    std::size_t all = 0;
    for (GLuint name = 1; name < mostNames; ++name)
        if (isThere(name))
        {
            bind(name);
            all += countBound();
        }
    bind(before);
    return all;
}

static std::size_t CountBuffer()
{
    Number bytes = 0;
    glGetBufferParameteriv(GL_COPY_READ_BUFFER, GL_BUFFER_SIZE, &bytes);
    return bytes;
}

static std::size_t CountTexture()
{
    const auto get = [](GLenum what)
    {
        // Stays 0 if the card gives no answer, so nothing is added for it.
        Number value = 0;
        glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, what, &value);
        return value;
    };
    // Only level 0 is counted; smaller levels, about a third more for a full set, are left out.
    return CountBytes(get(GL_TEXTURE_WIDTH), get(GL_TEXTURE_HEIGHT),
                      {get(GL_TEXTURE_RED_SIZE), get(GL_TEXTURE_GREEN_SIZE), get(GL_TEXTURE_BLUE_SIZE),
                       get(GL_TEXTURE_ALPHA_SIZE), get(GL_TEXTURE_DEPTH_SIZE)});
}

static std::size_t CountRenderbuffer()
{
    const auto get = [](GLenum what)
    {
        Number value = 0;
        glGetRenderbufferParameteriv(GL_RENDERBUFFER, what, &value);
        return value;
    };
    // Without multisampling the card reports 0 samples, yet each point is still stored once.
    return std::max(get(GL_RENDERBUFFER_SAMPLES), 1)
           * CountBytes(get(GL_RENDERBUFFER_WIDTH), get(GL_RENDERBUFFER_HEIGHT),
                        {get(GL_RENDERBUFFER_RED_SIZE), get(GL_RENDERBUFFER_GREEN_SIZE), get(GL_RENDERBUFFER_BLUE_SIZE),
                         get(GL_RENDERBUFFER_ALPHA_SIZE), get(GL_RENDERBUFFER_DEPTH_SIZE)});
}

std::size_t CountGpuMemory()
{
    // The window comes first, as the second question needs a current GL context.
    if (!GameWindow::IsOpen() || !epoxy_is_desktop_gl())  // phones do not tell
        return 0;
    const auto bindTo = [](auto bind, GLenum target) { return [=](GLuint name) { bind(target, name); }; };
    // Binding to the copy target leaves the buffers of the current vertex array untouched.
    return CountAll(GL_COPY_READ_BUFFER_BINDING, glIsBuffer, bindTo(glBindBuffer, GL_COPY_READ_BUFFER), CountBuffer)
           + CountAll(GL_TEXTURE_BINDING_2D, glIsTexture, bindTo(glBindTexture, GL_TEXTURE_2D), CountTexture)
           + CountAll(GL_RENDERBUFFER_BINDING, glIsRenderbuffer, bindTo(glBindRenderbuffer, GL_RENDERBUFFER),
                      CountRenderbuffer);
}
