/*
 * Moves a walker and turns its camera from the player's input. BlockCamera ties looking to the
 * capture of the mouse, so a menu can have the pointer; walking goes on meanwhile.
 */
#include "game/inventory/building/PlayerController.h"

#include "engine/input/Input.h"
#include "engine/physics/Walker.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"

#include <algorithm>
#include <cmath>

DESCRIBE(PlayerController)
{
    FIELDS(moveSpeed, lookSensitivity, pitchLimit);
    OPERATION(BlockCamera);
}

void PlayerController::OnCreated()
{
    walker = object->GetComponent<Walker>();
    camera = object->GetComponentInChildren<Camera>();
}

void PlayerController::OnStarted() { BlockCamera(/*isViewFree*/ true); }
void PlayerController::OnDisabled() { Input::CaptureMouse(false); }

// True means that the view is free, the opposite of what the method's name suggests.
void PlayerController::BlockCamera(bool isViewFree)
{
    isCameraBlocked = !isViewFree;
    Input::CaptureMouse(isViewFree);
}

void PlayerController::OnFrame()
{
    if (!isCameraBlocked)
        Look();
    const glm::vec2 way = Input::GetDirection("Movement");
    // Only the sideways angle counts, so looking down neither slows her nor pushes her into the
    // ground.
    const glm::quat heading = RotationOf({0, camera->object->GetAngles().y, 0});
    walker->Walk(heading * glm::vec3(way.x, 0, way.y) * moveSpeed);
}

void PlayerController::Look()
{
    const glm::vec2 turn = Input::GetDirection("Mouse Look") * lookSensitivity;
    const glm::vec3 angles = camera->object->GetAngles();
    // Angles may come as 0 to 360, so 350 first becomes -10; with turn.y 15 that gives -25, held
    // at -20. Clamped directly, 350 would jump to 20.
    const float pitch = std::clamp(std::remainder(angles.x, 360.0f) - turn.y, -pitchLimit, pitchLimit);
    camera->object->SetRotation(RotationOf({pitch, angles.y + turn.x, 0}));
}
