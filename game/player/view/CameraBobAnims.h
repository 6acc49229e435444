#pragma once
#include "engine/scene/Scene.h"

class Animator;
class Camera;
class PlayerFootsteps;
class PlayerMovement;

/// Moves the camera with the player's steps, and lets it see more when she runs.
class CameraBobAnims : public Component
{
public:
    void Describe(Description& description) override;
    void SetExtraFov(float degrees) { extraFov = degrees; }  // while she runs: the world rushes past

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Step();
    void Widen();

    float defaultFov = 54, sprintFov = 58;  // degrees, top to bottom
    float fovSmoothTime = 0.18f;            // seconds

    Ref<PlayerMovement> movement;
    Ref<PlayerFootsteps> footsteps;
    Ref<Animator> animator;
    Ref<Camera> camera;
    float nextFov = 0, fovVelocity = 0, extraFov = 0;
};
