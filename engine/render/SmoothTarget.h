#pragma once
#include "engine/render/DrawTexture.h"

/// What a view of the world is drawn into: it smooths the edges of solids.
class SmoothTarget
{
public:
    SmoothTarget(glm::ivec2 size, int samples);  // 0 samples leave the edges as they are
    ~SmoothTarget();
    SmoothTarget(const SmoothTarget&) = delete;
    SmoothTarget& operator=(const SmoothTarget&) = delete;

    void Begin(glm::vec4 backdrop) const;
    const DrawTexture& Finish() const;

    const DrawTexture& GetPicture() const { return picture; }
    glm::ivec2 GetSize() const { return picture.GetSize(); }
    int GetSamples() const { return samples; }

private:
    DrawTexture picture;
    int samples;
    unsigned buffers[2] = {}, frame = 0;
};
