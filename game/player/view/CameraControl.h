#pragma once
#include "engine/scene/Scene.h"

class PlayerMovement;
class SmoothLook;

/// Keeps the player's eyes in her head, on the object that a SmoothLook turns: they rise and sink softly, lean with
/// her, and move as the clips in data/animators/camera.json say. She hears from there, too.
class CameraControl : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnEnabled() override { isNew = true; }
    void OnLateFrame() override;

private:
    void Follow();
    void Roll();

    float stairSmoothTime = 0.1f;    // seconds in which they rise with her while she walks, so that steps do not jolt
    float flightSmoothTime = 0.04f;  // the same while she jumps and falls
    float walkStrafeRoll = 0.3f, sprintStrafeRoll = 0.7f;  // degrees that they tilt when she walks sideways
    float rollSmoothTime = 0.25f;

    // What the clips move.
    glm::vec3 camPosAnim{0};    // metres
    glm::vec3 camAngleAnim{0};  // degrees

    Ref<PlayerMovement> movement;
    Ref<SmoothLook> look;
    bool isNew = true;                           // and has followed nobody yet
    float height = 0, heightVelocity = 0;        // of her body
    float eyeHeight = 0, eyeHeightVelocity = 0;  // above it
    float roll = 0, rollVelocity = 0;
};
