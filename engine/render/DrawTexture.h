#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

/// A picture that can be drawn into and shown in others.
class DrawTexture
{
public:
    explicit DrawTexture(glm::ivec2 size);
    ~DrawTexture();
    DrawTexture(const DrawTexture&) = delete;
    DrawTexture& operator=(const DrawTexture&) = delete;

    /// What is drawn from then on goes here.
    void Begin() const;
    void CopyTo(const DrawTexture& other) const;               // smaller or larger
    void CopyTo(const DrawTexture& other, float share) const;  // of its height, with black bars above and below
    void CopyToWindow(glm::ivec2 windowSize) const;

    std::vector<uint8_t> Read() const;  // RGB, bottom row first
    unsigned GetTexture() const { return texture; }
    glm::ivec2 GetSize() const { return size; }

private:
    friend class SmoothTarget;
    void CopyToFrame(unsigned otherFrame, glm::ivec2 otherSize, int barHeight = 0) const;

    glm::ivec2 size;
    unsigned texture = 0, frame = 0;
};
