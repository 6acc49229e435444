/*
 * Holds what a frame is drawn into: a depth texture for shadows, multisampled buffers, and a row
 * of plain pictures, each half as wide and high as the one before. BeginShadow() and
 * BeginPicture() each open a pass, with BindShadow() linking the first to the second.
 * FinishPicture() then resolves the samples into the first picture, BlurPicture() may soften that,
 * and ShowPicture() copies it to the window.
 */
#include "engine/render/Targets.h"

#include <epoxy/gl.h>

Targets::Targets(glm::ivec2 size, int shadowSize, int samples) : size(size), shadowSize(shadowSize)
{
    glGenTextures(1, &shadowMap);
    glBindTexture(GL_TEXTURE_2D, shadowMap);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, shadowSize, shadowSize, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
                 nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    // Makes a lookup return the outcome of a depth comparison, for a sampler2DShadow.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &shadowFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap, 0);
    const GLenum none = GL_NONE;
    // This framebuffer has depth only, so colour output is switched off.
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);

    glGenFramebuffers(1, &smoothFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFrame);
    glGenRenderbuffers(2, smoothBuffers);
    const GLenum formats[] = {GL_RGBA8, GL_DEPTH_COMPONENT24}, uses[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    for (int i = 0; i < 2; ++i)
    {
        glBindRenderbuffer(GL_RENDERBUFFER, smoothBuffers[i]);
        // Both buffers need the same number of samples, or the framebuffer is incomplete. The
        // number is passed on as it is, so callers must keep it within GL_MAX_SAMPLES.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, formats[i], size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, uses[i], GL_RENDERBUFFER, smoothBuffers[i]);
    }

    glGenTextures(Halvings + 1, pictures);
    glGenFramebuffers(Halvings + 1, pictureFrames);
    for (int i = 0; i <= Halvings; ++i)
    {
        glBindTexture(GL_TEXTURE_2D, pictures[i]);
        // For 1920 x 1080 the pictures measure 1920 x 1080, 960 x 540, 480 x 270 and so on. The
        // size must be large enough that no side is shifted down to 0.
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x >> i, size.y >> i, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        // The default filter expects mipmaps, which these textures don't have; sampling them would
        // fail without this.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glBindFramebuffer(GL_FRAMEBUFFER, pictureFrames[i]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, pictures[i], 0);
    }
}

Targets::~Targets()
{
    glDeleteFramebuffers(1, &shadowFrame);
    glDeleteFramebuffers(1, &smoothFrame);
    glDeleteFramebuffers(Halvings + 1, pictureFrames);
    glDeleteTextures(1, &shadowMap);
    glDeleteTextures(Halvings + 1, pictures);
    glDeleteRenderbuffers(2, smoothBuffers);
}

void Targets::BeginShadow() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame);
    glViewport(0, 0, shadowSize, shadowSize);
    // Clearing depth has no effect while the depth mask is off, and an earlier pass may have left
    // it so.
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void Targets::BeginPicture() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFrame);
    glViewport(0, 0, size.x, size.y);
    glDepthMask(true);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void Targets::FinishPicture() const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothFrame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, pictureFrames[0]);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    // Whatever is drawn next lands on top of the resolved picture, without multisampling and
    // without a depth buffer.
    glBindFramebuffer(GL_FRAMEBUFFER, pictureFrames[0]);
}

void Targets::BlurPicture() const
{
    const auto copy = [this](int from, int to)
    {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, pictureFrames[from]);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, pictureFrames[to]);
        // Linear filtering does the blurring: halving mixes neighbouring pixels, and doubling
        // spreads them out again.
        glBlitFramebuffer(0, 0, size.x >> from, size.y >> from, 0, 0, size.x >> to, size.y >> to, GL_COLOR_BUFFER_BIT,
                          GL_LINEAR);
    };
    // Detail lost on the way down doesn't come back on the way up, which overwrites each larger
    // picture in turn. More halvings therefore blur more strongly, and the result ends in the
    // first picture.
    for (int i = 0; i < Halvings; ++i)
        copy(i, i + 1);
    for (int i = Halvings; i > 0; --i)
        copy(i, i - 1);
    glBindFramebuffer(GL_FRAMEBUFFER, pictureFrames[0]);
}

void Targets::ShowPicture(glm::ivec2 windowSize) const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, pictureFrames[0]);
    // 0 is the window's own framebuffer. The picture is stretched to fill it, so its proportions
    // change if the window's differ.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, windowSize.x, windowSize.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

void Targets::BindShadow(int textureUnit) const
{
    // The unit stays active afterwards, so a later glBindTexture without a glActiveTexture of its
    // own would replace the shadow map there.
    glActiveTexture(GL_TEXTURE0 + textureUnit);
    glBindTexture(GL_TEXTURE_2D, shadowMap);
}
