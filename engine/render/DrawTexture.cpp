/*
 * Keeps an RGBA texture together with a framebuffer that draws into it. All copies go through
 * CopyToFrame, which stretches the whole picture over another texture or the window. Drawing,
 * copying and reading change which framebuffer is bound and leave it so, so call Begin again
 * before drawing on.
 */
#include "engine/render/DrawTexture.h"

#include <cmath>
#include <epoxy/gl.h>

DrawTexture::DrawTexture(glm::ivec2 size) : size(size)
{
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // The default filter wants mipmaps, and without them the texture would count as incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

DrawTexture::~DrawTexture()
{
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
}

void DrawTexture::Begin() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size.x, size.y);
}

void DrawTexture::CopyToFrame(unsigned otherFrame, glm::ivec2 otherSize, int barHeight) const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, otherFrame);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, barHeight, otherSize.x, otherSize.y - barHeight, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
}

void DrawTexture::CopyTo(const DrawTexture& other) const { CopyToFrame(other.frame, other.size); }

void DrawTexture::CopyTo(const DrawTexture& other, float share) const
{
    // The clear works on the bound frame, so the other one must be bound first; what it leaves
    // black becomes the bars.
    other.Begin();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // Half of what is left over goes to each bar: height 1000 and share 0.8 give 100 above and 100
    // below.
    CopyToFrame(other.frame, other.size, static_cast<int>(std::lround(other.size.y * (1 - share) / 2)));
}

// Frame 0 is the window's own.
void DrawTexture::CopyToWindow(glm::ivec2 windowSize) const { CopyToFrame(0, windowSize); }

std::vector<uint8_t> DrawTexture::Read() const
{
    std::vector<uint8_t> pixels(size.x * size.y * 4), picture;
    picture.reserve(size.x * size.y * 3);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Takes three bytes of each four, which drops the alpha.
    for (size_t i = 0; i < pixels.size(); i += 4)
        picture.insert(picture.end(), &pixels[i], &pixels[i + 3]);
    return picture;
}
