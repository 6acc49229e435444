#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Walks, runs, jumps, climbs and swims: moves the player's body as she wants and as the world lets her.
class PlayerMovement : public Component
{
public:
    void Describe(Description& description) override;

    bool movementDisabled = false;
    bool allowJumping = true;

    // Tuning that others read or change.
    float walkSpeed = 4, sprintSpeed = 9;  // metres a second
    float standingCamHeight = 0.89f;       // above the middle of the body
    float rotationLeanAmt = 20;            // degrees that the view tilts for a lean of 1
    bool forwardSprintOnly = true;

    // How she moves now.
    float inputX = 0, inputY = 0;  // what the player asks for
    glm::vec3 velocity{0};
    float midPos = 0;           // the height that the eyes go to
    float camDampSpeed = 0.1f;  // seconds in which they do
    float fallingDistance = 0;
    float leanAmt = 0, leanPos = 0;  // metres to the right: where to, and where she is
    bool moving = false, grounded = false, falling = false, jumping = false;
    bool sprint = false, sprintActive = false;  // wanted, and done
    bool slowWalking = false, crouched = false, dashActive = false;
    bool inWater = false, swimming = false, belowWater = false, climbing = false;

    Event<> OnJump, OnLand;
    Event<bool> OnCrouch, OnWater;
    Event<int> OnFallDamage;
};
