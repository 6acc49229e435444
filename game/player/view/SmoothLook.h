#pragma once
#include "engine/scene/Scene.h"

/// Turns the player's view. She walks where it looks.
class SmoothLook : public Component
{
public:
    void Describe(Description& description) override;

    float sensitivityMouse = 0.2f;  // degrees a pixel
    float maxXAngle = 360;          // how far she can look to each side; less on a ladder
    bool smooth = true;

    void SetRotation(float pitch, float yaw);  // as an object's angles are
};
