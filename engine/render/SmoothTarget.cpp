/*
 * Draws into multisampled buffers, which shaders can't sample as a plain texture, and then
 * resolves them into one. Begin() binds and clears the buffers, and Finish() copies their colours
 * into picture and returns it. Until Finish() has run, picture holds the result of an earlier
 * round.
 */
#include "engine/render/SmoothTarget.h"

#include <algorithm>
#include <epoxy/gl.h>

SmoothTarget::SmoothTarget(glm::ivec2 size, int samples) : picture(size), samples(samples)
{
    int mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glGenRenderbuffers(2, buffers);
    const GLenum formats[] = {GL_RGBA8, GL_DEPTH_COMPONENT24}, uses[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    for (int i = 0; i < 2; ++i)
    {
        glBindRenderbuffer(GL_RENDERBUFFER, buffers[i]);
        // GL refuses more samples than its limit: 8 asked for where 4 are possible gives 4, while
        // GetSamples() still returns 8.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, mostSamples), formats[i], size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, uses[i], GL_RENDERBUFFER, buffers[i]);
    }
}

SmoothTarget::~SmoothTarget()
{
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(2, buffers);
}

void SmoothTarget::Begin(glm::vec4 backdrop) const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, GetSize().x, GetSize().y);
    glDepthMask(true);
    glClearColor(backdrop.r, backdrop.g, backdrop.b, backdrop.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

const DrawTexture& SmoothTarget::Finish() const
{
    const glm::ivec2 size = GetSize();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture.frame);
    // Resolving samples needs equal sizes on both sides, so nothing is scaled here. Only colour is
    // copied; the depths stay behind.
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    return picture;
}
