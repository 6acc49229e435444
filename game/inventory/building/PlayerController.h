#pragma once
#include "engine/scene/Scene.h"

class Camera;
class Walker;

/// Walks and looks around where there is no player: in the hall for free building.
class PlayerController : public Component
{
public:
    void Describe(Description& description) override;

    void BlockCamera(bool isViewFree);  // as long as a menu covers it, the mouse is for that

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Look();

    float moveSpeed = 7;            // metres a second
    float lookSensitivity = 0.15f;  // degrees for each pixel of the mouse
    float pitchLimit = 20;          // degrees, up and down

    bool isCameraBlocked = false;
    Walker* walker = nullptr;
    Camera* camera = nullptr;
};
