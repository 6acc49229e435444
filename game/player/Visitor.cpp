/*
 * Turns input into looking and walking while it is enabled, with the mouse captured for as long.
 * Turning sideways rotates the whole object, so walking follows the view; looking up or down
 * rotates only the first child and leaves the walking direction level. Looking stops while the
 * game's time stands still.
 */
#include "game/player/Visitor.h"

#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/physics/Walker.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

DESCRIBE(Visitor) { FIELDS(walkSpeed, sprintSpeed, jumpSpeed, mouseSpeed, stickSpeed); }

void Visitor::OnEnabled()
{
    walker = object->GetComponent<Walker>();
    Input::CaptureMouse(true);
}

void Visitor::OnDisabled()
{
    walker->Walk(glm::vec3(0));
    Input::CaptureMouse(false);
}

void Visitor::OnFrame()
{
    if (Time::scale > 0)
        Look();
    Walk();
}

void Visitor::Look()
{
    // The mouse reports a distance already moved, so it is not multiplied by time. A stick is
    // held, so it is: fully tilted it turns 150 degrees a second, or 2.5 in a frame at 60 frames a
    // second.
    const glm::vec2 turn = Input::GetDirection("Mouse Look") * mouseSpeed
                           + Input::GetDirection("Controller Look") * stickSpeed * Time::RealDelta();
    pitch = glm::clamp(pitch - turn.y, -80.0f, 80.0f);
    object->SetLocalAngles({0, object->GetLocalAngles().y + turn.x, 0});
    object->GetChildren().front()->SetLocalAngles({pitch, 0, 0});
}

void Visitor::Walk()
{
    const glm::vec2 way = Input::GetDirection("Movement");
    const float speed = Input::IsPressed("Sprint") ? sprintSpeed : walkSpeed;
    walker->Walk(object->GetRotation() * glm::vec3(way.x, 0, way.y) * speed);
    if (Input::WasPressedThisFrame("Jump") && walker->IsGrounded())
        walker->Jump(jumpSpeed);
}

// Runs after OnFrame, so the listener gets this frame's view.
void Visitor::OnLateFrame()
{
    const SceneObject& eyes = *object->GetChildren().front();
    Audio::SetListener(eyes.GetPosition(), eyes.GetRotation());
}
