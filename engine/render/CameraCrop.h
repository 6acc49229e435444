#pragma once
#include "engine/scene/Scene.h"

class Camera;

/// Keeps the sides of what the camera beside it shows: on a narrower screen there are bars above and below.
class CameraCrop : public Component
{
public:
    void Describe(Description& description) override;

    /// The part of the screen's height that the camera fills: 1 unless it is cropped.
    static float GetShare(const Camera& camera, float screenWidthToHeight);

private:
    glm::vec2 targetAspect{16, 9};  // width and height
};
