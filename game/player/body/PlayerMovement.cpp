/*
 * Moves the player on foot and chooses between climbing, swimming and walking. Key presses are
 * taken once a frame and leave flags behind. The physics step then reads the direction, feels
 * water and ground, adapts her height and speed, and lets one of the three ways of moving drive
 * the body. On foot the Walker carries her and gravity pulls; on a ladder or in water both are
 * switched off and the body is driven directly.
 */
#include "game/player/body/PlayerMovement.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Walker.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/player/body/Player.h"
#include "game/player/common/ControllerUtils.h"
#include "game/player/input/InputManager.h"
#include "game/player/view/SmoothLook.h"

#include <algorithm>
#include <glm/glm.hpp>

using ControllerUtils::Approach;

void WalkTuning::Describe(Description& description)
{
    FIELDS(inputLerpSpeed, backwardSpeedPercentage, strafeSpeedPercentage, crouchSpeedMult, slowWalkSpeedMult,
           airSpeedMultiplier, gravityMultiplier, gravityMax, fallDamageThreshold, fallDamageMultiplier);
}

DESCRIBE(PlayerMovement)
{
    FIELDS(movementDisabled, allowJumping, allowCrouch, allowLeaning, allowSprinting, allowSlowWalking, allowDash,
           walkSpeed, sprintSpeed, standingCapsuleHeight, standingCamHeight, rotationLeanAmt, forwardSprintOnly,
           groundMask, walk, stance, dash, climb, swim, climbingAudioSource, swimmingAudioSource, underwaterAudioSource,
           handAnimator, OnJump, OnLand, OnCrouch, OnWater, OnFallDamage);
    OPERATION(StopClimbing);
}

void PlayerMovement::OnCreated()
{
    player = object->GetComponent<Player>();
    body = object->GetComponent<Body>();
    walker = object->GetComponent<Walker>();
    capsule = object->GetComponent<CapsuleCollider>();
    // The methods below use these four without checking them, so she is disabled if one is
    // missing.
    if (!player || !body || !walker || !capsule)
    {
        LogError("{} cannot move without a Player, a Body, a Walker and a CapsuleCollider", object->name);
        return SetEnabled(false);
    }
    walker->groundLayers = groundMask;
    capsule->SetHeight(standingCapsuleHeight);
    midPos = standingCamHeight;
}

void PlayerMovement::Stop()
{
    // The physics step returns early while control is locked and would leave the last input
    // standing, so it is cleared here.
    inputX = inputY = 0;
    input = glm::vec2(0);
    moving = sprint = sprintActive = dashActive = false;
    way = velocity = glm::vec3(0);
    walker->Stop();
}

void PlayerMovement::EndMoves()
{
    // Not StopClimbing(), which refuses while she glides onto or off a ladder.
    EndClimbing();
    // With `falling` cleared, the next landing does not count the height lost before this call.
    jumping = falling = dashActive = false;
    fallingDistance = 0;
    walker->Stop();
}

void PlayerMovement::OnFrame()
{
    // Runs even when she cannot act, so that a lean eases back to the middle.
    Lean();
    if (!CanAct() || Time::scale == 0)
        return;
    Crouch();
    Jump();
    if (Input::WasPressedThisFrame("Slow") && grounded && allowSlowWalking)
    {
        slowWalking = !slowWalking && !crouched;
        sprint &= !slowWalking;
    }
    // `dashing` also covers the rest after a dash, so a new one cannot start during it.
    if (Input::WasPressedThisFrame("Dash") && allowDash && grounded && moving && !jumping && !dashing)
        dashing = StartRoutine(Dash());
    if (Input::WasPressedThisFrame("Interact"))
        StopClimbing();
}

bool PlayerMovement::CanAct() const { return Player::CanControl() && !movementDisabled; }

void PlayerMovement::OnPhysicsStep()
{
    PlayLoops();
    // Only the lock ends the step here. With `movementDisabled` she still turns, falls and floats,
    // but ReadInput() takes her input as zero.
    if (!Player::CanControl())
        return;
    TurnToView();
    ReadInput();
    // Comes after ReadInput(), whose velocity tells whether she leaps out of the water, and before
    // FeelGround(), which resets the fallingDistance that decides about the splash.
    FeelWater();
    FeelGround();
    Stretch();
    Sprint();
    ChangeSpeed();

    const bool isOnFoot = !climbing && !swimming;
    walker->SetEnabled(isOnFoot);
    body->SetGravity(isOnFoot);
    if (climbing)
        ClimbOn();
    else if (swimming)
        Swim();
    else
        Walk();
}

/// Her body turns below her view, which is a part of it.
void PlayerMovement::TurnToView()
{
    SceneObject& view = *player->smoothLook->object;
    const glm::quat rotation = view.GetRotation();
    object->SetAngles({0, AnglesOf(rotation).y, 0});
    // Turning the body carried the view along. If she looked 30 degrees aside, it would now be 60
    // without this.
    view.SetRotation(rotation);
}

void PlayerMovement::ReadInput()
{
    const glm::vec2 asked = CanAct() ? InputManager::Instance()->GetMovementInput() : glm::vec2(0);
    inputX = asked.x;
    inputY = asked.y;
    // A sprint knows only full strafing or none: 0.5 becomes 1, and 0.3 becomes 0.
    if (sprint)
        inputX = std::abs(asked.x) > 0.4f ? glm::sign(asked.x) : 0;
    // Diagonals are no faster: (1, 1) becomes about (0.71, 0.71), while a half-pushed stick, (0.5,
    // 0), stays as it is.
    const glm::vec2 goal = glm::vec2(inputX, inputY) / std::max(glm::length(glm::vec2(inputX, inputY)), 1.0f);
    input = Approach(input, goal, walk.inputLerpSpeed * Time::PhysicsStep);
    // Taken from the goal, not from the eased input, so it ends as soon as the keys are released.
    moving = goal != glm::vec2(0) || dashActive;
    velocity = body->GetVelocity();
}

void PlayerMovement::FeelGround()
{
    grounded = walker->IsRunning() && walker->IsGrounded();
    if (grounded)
    {
        Land();
        NoteGround();
    }
    else if (inWater || climbing)
        falling = false;
    else if (!std::exchange(falling, true))
        fallStartLevel = object->GetPosition().y;
    // Counted from where she left the ground, not from the top of a jump, so it is below 0 while
    // she rises above that level.
    fallingDistance = falling ? fallStartLevel - object->GetPosition().y : 0;
}

void PlayerMovement::Land()
{
    const double now = Time::Now();
    // Just after the jump the ground may still be felt, and that is no landing yet.
    if (jumping && now > jumpTime + 0.1)
    {
        jumping = false;
        OnLand.Raise();
    }
    if (!std::exchange(falling, false))
        return;
    lastLandTime = now;
    const float distance = fallStartLevel - object->GetPosition().y;
    if (distance > 2)
        OnLand.Raise();
    // With the default tuning a fall of 6 m raises 12 and one of 5 m raises nothing. Fractions are
    // cut off.
    if (distance > walk.fallDamageThreshold && walk.fallDamageMultiplier >= 1 && !inWater)
        OnFallDamage.Raise(static_cast<int>(distance * walk.fallDamageMultiplier));
}

void PlayerMovement::NoteGround()
{
    groundTime = Time::Now();
    const Hit* const ground = walker->GetGround();
    // Ground that has a Body could move away, so it is not remembered. The place is noted at most
    // once a second, but groundTime above in each step on the ground, as Jump() needs it.
    if (!ground || ground->collider->GetBody() || groundTime < groundPositionTime + 1)
        return;
    groundPositionTime = groundTime;
    lastOnGroundPosition = ground->point;
}

void PlayerMovement::ChangeSpeed()
{
    constexpr float second = Time::PhysicsStep;
    const float goal = swimming ? swim.swimSpeed : sprintActive ? sprintSpeed : walkSpeed;
    // At 15 metres a second squared, going from 4 to 9 takes a third of a second.
    currentSpeed = Approach(currentSpeed, goal, 15 * second);
    // Off the ground the factors below keep their values.
    if (!grounded)
        return;
    const bool isSideways = inputY == 0 && inputX != 0;
    // Also low without crouching, when a ceiling keeps her from standing up.
    const bool isLow = crouched || midPos < standingCamHeight;
    backwardSpeedFactor = Approach(backwardSpeedFactor, inputY < 0 ? walk.backwardSpeedPercentage : 1, second);
    strafeSpeedFactor = Approach(strafeSpeedFactor, isSideways ? walk.strafeSpeedPercentage : 1, second);
    crouchSpeedFactor = Approach(crouchSpeedFactor, isLow ? walk.crouchSpeedMult : 1, second);
}

float PlayerMovement::GetSpeed() const
{
    // Crouching has its own factor, so the two do not multiply. Slow strafing at the default
    // values gives 4 * 0.8 * 0.55 = 1.76.
    const bool isSlow = slowWalking && !sprintActive && !crouched;
    return currentSpeed * backwardSpeedFactor * strafeSpeedFactor * crouchSpeedFactor
           * (isSlow ? walk.slowWalkSpeedMult : 1);
}

void PlayerMovement::Walk()
{
    const glm::vec3 wanted = object->GetRotation() * glm::vec3(input.x, 0, input.y) * GetSpeed();
    if (dashActive)
    {
        // Without input the dash goes on in its last direction.
        if (wanted != glm::vec3(0))
            dashDirection = glm::normalize(wanted);
        way = dashDirection * (GetSpeed() + dashExtraSpeed);
    }
    else if (grounded)
        way = wanted;
    else if (inputX != 0 || inputY != 0)
        way = wanted * walk.airSpeedMultiplier;
    else
        way *= 1 - 5 * Time::PhysicsStep;  // she flies on
    walker->Walk(way);

    // The body's own gravity already pulls once, so only the rest is added: nothing at a
    // multiplier of 1, the same again at 2.
    const float pull = Physics::gravity.y * (walk.gravityMultiplier - 1) * Time::PhysicsStep;
    body->SetVelocity({velocity.x, std::max(velocity.y + pull, -walk.gravityMax), velocity.z});
}

glm::vec3 PlayerMovement::GetFeet() const
{
    glm::vec3 feet = object->GetPosition();
    feet.y = capsule->GetBounds().low.y;
    return feet;
}

/// What is silent rests.
static void Fade(const Ref<AudioSource>& source, bool isHeard)
{
    if (!source)
        return;
    // A full fade takes a quarter of a second.
    source->volume = Approach(source->volume, isHeard ? 1.0f : 0.0f, Time::PhysicsStep / 0.25f);
    if (source->volume == 0)
        source->Stop();
    else if (!source->IsPlaying())
        source->Play();
}

void PlayerMovement::PlayLoops()
{
    const SoundName& strokes = belowWater ? swim.swimUnderSurfaceSound : swim.swimOnSurfaceSound;
    // Fade() starts only what is not playing, so a source whose clip has changed has to be stopped
    // first.
    if (swimmingAudioSource && std::exchange(swimmingAudioSource->clip, strokes) != strokes)
        swimmingAudioSource->Stop();  // it goes on with the other one

    Fade(climbingAudioSource, climbing && glideSteps == 0 && inputY != 0);
    Fade(swimmingAudioSource, swimming && moving);
    Fade(underwaterAudioSource, belowWater);
}
