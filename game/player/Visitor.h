#pragma once
#include "engine/scene/Scene.h"

class Walker;

/// Lets the player walk about and look around. Its object is a Walker; the first child holds the camera.
class Visitor : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void Look();
    void Walk();

    float walkSpeed = 2.6f;  // metres a second
    float sprintSpeed = 4.6f;
    float jumpSpeed = 3.6f;
    float mouseSpeed = 0.12f;  // degrees a pixel
    float stickSpeed = 150;    // degrees a second

    Walker* walker = nullptr;
    float pitch = 0;
};
