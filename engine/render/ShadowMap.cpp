/*
 * Draws depths into a square texture and offers them to shaders for comparison. Begin() directs
 * drawing there and clears it; once the solids are drawn, Bind() puts the texture on a unit.
 * Begin() leaves its framebuffer and viewport set, so the next pass must set its own.
 */
#include "engine/render/ShadowMap.h"

#include <epoxy/gl.h>

ShadowMap::ShadowMap(int size) : size(size)
{
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    // Shaders get the outcome of a comparison instead of a depth, so they need a sampler2DShadow.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
    const GLenum none = GL_NONE;
    // There is no colour attachment to write or read.
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
}

ShadowMap::~ShadowMap()
{
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
}

void ShadowMap::Begin() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size, size);
    // glClear obeys the depth mask: if it were still off, the old depths would stay.
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void ShadowMap::Bind(int textureUnit) const
{
    glActiveTexture(GL_TEXTURE0 + textureUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
}
