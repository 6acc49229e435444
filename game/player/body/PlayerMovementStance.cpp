/*
 * Changes the player's height and handles crouching, jumping, sprinting, leaning and dashing. The
 * methods mostly set flags and goals which the walking code turns into speed. Crouch and jump
 * presses are taken in the frame, while Stretch() and Sprint() run in the physics step. They
 * depend on one another: a sprint or a dash makes her stand up, crouching ends a sprint, and
 * Stretch() keeps her low under a ceiling whatever the flag says.
 */
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Walker.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/common/ControllerUtils.h"

#include <algorithm>
#include <glm/glm.hpp>

using ControllerUtils::Approach;

void StanceTuning::Describe(Description& description)
{
    FIELDS(crouchingCamHeight, crouchCapsuleHeight, crouchCooldown, jumpSpeed, antiBunnyHopFactor, leanDistance,
           sprintMode, jumpCancelsSprint);
}

void DashTuning::Describe(Description& description)
{
    FIELDS(dashSpeed, dashSpeedCurve, dashTime, dashActiveTime, dashCooldown, dashSound);
}

bool PlayerMovement::HasRoomAbove() const
{
    // A little narrower than she is, so that a wall beside her does not count as a ceiling.
    const float scale = object->GetLocalScale().y, radius = capsule->GetRadius() * scale * 0.8f;
    const glm::vec3 middle = object->GetPosition();
    // The centre of the upper sphere: standing 2 m high with a radius of 0.4, it is 1.6 above her
    // feet.
    const float top = capsule->GetBounds().low.y + standingCapsuleHeight * scale - radius;
    return Physics::FindInCapsule({middle, {middle.x, top, middle.z}, radius}, groundMask).empty();
}

/// She stands up as soon as there is room.
void PlayerMovement::Stretch()
{
    const bool isStanding = capsule->GetHeight() >= standingCapsuleHeight;
    // Once she stands at full height the room above is not tested any more.
    const bool isLow = crouched || (!isStanding && !HasRoomAbove());
    midPos = standingCamHeight;
    float height = standingCapsuleHeight;
    if (swimming)
    {
        midPos = swim.swimmingCamHeight;
        height = swim.swimmingCapsuleHeight;
    }
    else if (isLow)
    {
        midPos = stance.crouchingCamHeight;
        height = stance.crouchCapsuleHeight;
    }
    // The full 2 m would take 0.56 seconds, so going from 2 to 1.25 takes about 0.21.
    capsule->SetHeight(Approach(capsule->GetHeight(), height, standingCapsuleHeight / 0.56f * Time::PhysicsStep));
}

void PlayerMovement::SetCrouched(bool isCrouchedNow)
{
    crouched = isCrouchedNow;
    camDampSpeed = crouched ? 0.1f : 0.2f;
    lastCrouchTime = Time::Now();
    OnCrouch.Raise(crouched);
}

void PlayerMovement::Crouch()
{
    const bool isAsked = Input::WasPerformedThisFrame("Crouch") && Time::Now() > lastCrouchTime + stance.crouchCooldown;
    const bool cannotCrouch = sprint || swimming || climbing || dashActive;
    // A sprint, a dash, a ladder or deep water ends the crouch unasked, but only where there is
    // room.
    if (crouched && (isAsked || cannotCrouch) && HasRoomAbove())
        SetCrouched(false);
    else if (!crouched && isAsked && allowCrouch && !swimming && !climbing)
    {
        SetCrouched(true);
        // Else the next frame would find her sprinting and make her stand up again.
        sprint = false;
    }
}

void PlayerMovement::Jump()
{
    if (!Input::WasPerformedThisFrame("Jump") || !allowJumping)
        return;
    StopClimbing();
    if (crouched)
        SetCrouched(false);
    constexpr float late = 0.1f;  // who runs over an edge presses the button a moment after it
    const double now = Time::Now();
    // If she leaves an edge at 10.00, a press at 10.08 still counts and one at 10.12 does not.
    const bool isOnGround = now < groundTime + late && now > lastLandTime + stance.antiBunnyHopFactor;
    const bool isAtSurface = swimming && !belowWater;
    // `climbing` is still set here if StopClimbing() refused during a glide.
    if (jumping || climbing || (!isOnGround && !isAtSurface))
        return;

    // It is switched off while she swims.
    walker->SetEnabled(true);
    // Without water waterTop is minus infinity, which gives 0. Water 0.5 m above the feet of a 2 m
    // body gives 0.5, and with the default speeds a jump of 5.
    const float depth = glm::clamp((waterTop - GetFeet().y) / standingCapsuleHeight * 2, 0.0f, 1.0f);
    walker->Jump(glm::mix(stance.jumpSpeed, swim.waterJumpSpeed, depth));  // water helps her up
    jumping = true;
    jumpTime = now;
    sprint &= !stance.jumpCancelsSprint;
    OnJump.Raise();
}

void PlayerMovement::Sprint()
{
    // Indexed by SprintMode. With Both, letting go after 0.3 seconds keeps her sprinting, after
    // 0.5 it ends the sprint.
    constexpr float taps[] = {0, 999, 0.4f};  // seconds that a press may last to keep her sprinting
    const double now = Time::Now();
    const bool isOnHerWay = forwardSprintOnly ? inputY > 0 : moving;
    const bool canSprint = allowSprinting && isOnHerWay && !swimming && !climbing && !dashActive;
    // A key held while she cannot sprint counts as newly pressed once she can, so she may hold it
    // before she sets off.
    const bool isHeld = canSprint && (Input::IsPressed("Sprint") || Input::WasPressedThisFrame("Sprint"));
    const bool wasHeld = std::exchange(isSprintHeld, isHeld);
    if (isHeld && !wasHeld)
    {
        sprint = !sprint;
        sprintPressTime = now;
    }
    const bool isLetGo = wasHeld && !isHeld && now > sprintPressTime + taps[static_cast<int>(stance.sprintMode)];
    sprint = sprint && canSprint && !isLetGo;
    sprintActive = sprint && !crouched;
    if (handAnimator)
        handAnimator->Set("State", sprintActive);
}

void PlayerMovement::Lean()
{
    // Both keys together cancel out.
    const int side = Input::IsPressed("Lean Right") - Input::IsPressed("Lean Left");
    const glm::vec3 aside = object->GetRotation() * glm::vec3(side, 0, 0);
    const float radius = capsule->GetRadius() * 0.7f;
    const glm::vec3 middle = object->GetPosition(), top = middle + glm::vec3(0, capsule->GetHeight() / 2 - radius, 0);
    // If anything is in the way she does not lean at all, rather than a part of the distance.
    const bool canLean = side != 0 && allowLeaning && CanAct() && grounded && !sprint && std::abs(inputY) < 0.2f
                         && !Physics::CastCapsule({middle, top, radius}, aside, stance.leanDistance, groundMask);
    leanAmt = canLean ? side * stance.leanDistance : 0;
    // Eases alike at different frame rates: about 78 percent of the way in a tenth of a second.
    leanPos = glm::mix(leanPos, leanAmt, 1 - std::exp(-15 * Time::Delta()));
}

Routine PlayerMovement::Dash()
{
    sprint = slowWalking = false;
    dashActive = true;
    Audio::Play(dash.dashSound);
    for (float elapsed = 0; elapsed < dash.dashTime; elapsed += Time::PhysicsStep)
    {
        dashExtraSpeed = dash.dashSpeed * dash.dashSpeedCurve.At(elapsed / dash.dashTime);
        // Can only clear the flag, so a dash that Stop() or EndMoves() has ended does not start
        // again.
        dashActive &= elapsed < dash.dashActiveTime;
        co_await NextPhysicsStep();
    }
    dashActive = false;
    // The routine lives on through the rest, and OnFrame() starts no other dash meanwhile. By
    // default that is 2 seconds from the start.
    co_await Seconds(dash.dashCooldown);
}
