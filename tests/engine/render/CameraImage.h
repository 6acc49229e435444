#pragma once
#include "engine/render/Camera.h"

#include <epoxy/gl.h>
#include <vector>

/// What the camera's image shows: RGB, bottom row first.
inline std::vector<std::uint8_t> ReadImage(const Camera& camera)
{
    std::vector<std::uint8_t> pixels(camera.imageWidth * camera.imageHeight * 3);
    glBindTexture(GL_TEXTURE_2D, camera.GetImage());
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGB, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
}
