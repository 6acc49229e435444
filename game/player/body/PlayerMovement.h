#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/Layer.h"
#include "game/player/body/PlayerTuning.h"

#include <glm/vec2.hpp>

class Animator;
class AudioSource;
class Body;
class CapsuleCollider;
class Ladder;
class Player;
class Walker;

/// Walks, runs, jumps, climbs and swims: moves the player's body as she wants and as the world lets her.
/// The Walker of her object carries her over the ground. The object is where the middle of her body is.
class PlayerMovement : public Component
{
public:
    void Describe(Description& description) override;

    void Stop();      // until she is told to move again
    void EndMoves();  // no jump, fall or ladder goes on
    void Climb(Ladder& newLadder);
    void StopClimbing();
    bool IsRushing() const { return sprintActive || dashActive; }
    glm::vec3 GetFeet() const;

    bool movementDisabled = false;
    bool allowJumping = true, allowCrouch = true, allowLeaning = true;
    bool allowSprinting = true, allowSlowWalking = true, allowDash = true;

    // Tuning that others read or change.
    float walkSpeed = 4, sprintSpeed = 9;  // metres a second
    float standingCapsuleHeight = 2;
    float standingCamHeight = 0.89f;  // above the middle of the body
    float rotationLeanAmt = 20;       // degrees that the view tilts for a lean of 1
    bool forwardSprintOnly = true;
    LayerMask groundMask = fixedLayers;  // what carries her, and what she bumps into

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
    bool inWater = false, swimming = false, belowWater = false, drowning = false, climbing = false;

    Ref<CapsuleCollider> capsule;
    glm::vec3 lastOnGroundPosition{0};  // where that stands still

    Event<> OnJump, OnLand;
    Event<bool> OnCrouch, OnWater;
    Event<int> OnFallDamage;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDisabled() override { dashActive = false; }  // for its routine has ended

private:
    bool CanAct() const;

    // On foot
    void TurnToView();
    void ReadInput();
    void FeelGround();
    void Land();
    void NoteGround();
    void ChangeSpeed();
    float GetSpeed() const;
    void Walk();
    void PlayLoops();

    // Stances and special moves
    bool HasRoomAbove() const;
    void Stretch();
    void SetCrouched(bool isCrouchedNow);
    void Crouch();
    void Jump();
    void Sprint();
    void Lean();
    Routine Dash();

    // On ladders
    void LookAtLadder();
    void EndClimbing();
    void GlideTo(glm::vec3 feet);
    void ClimbOn();

    // In water
    float GetEyeLevel() const;
    void FeelWater();
    void SetInWater(bool isInNow);
    void SetBelowWater(bool isBelowNow);
    void HoldBreath();
    void Swim();

    WalkTuning walk;
    StanceTuning stance;
    DashTuning dash;
    ClimbTuning climb;
    SwimTuning swim;
    Ref<AudioSource> climbingAudioSource, swimmingAudioSource, underwaterAudioSource;
    Ref<Animator> handAnimator;  // its "State" is 1 while she sprints

    Ref<Player> player;
    Ref<Body> body;
    Ref<Walker> walker;

    glm::vec2 input{0};  // to the right and ahead; it follows what the player asks for
    glm::vec3 way{0};    // over the ground, in metres a second
    float currentSpeed = 0;
    float backwardSpeedFactor = 1, strafeSpeedFactor = 1, crouchSpeedFactor = 1;
    float fallStartLevel = 0;
    double groundTime = -1, lastLandTime = -1, groundPositionTime = -1;

    double lastCrouchTime = -1, jumpTime = -1, sprintPressTime = -1;
    bool isSprintHeld = false;
    Ref<RunningRoutine> dashing;  // and resting from it
    glm::vec3 dashDirection{0};
    float dashExtraSpeed = 0;

    Ref<Ladder> ladder;
    bool isSteppingOff = false;
    glm::vec3 glideGoal{0};
    int glideSteps = 0;    // that are left until there
    float freeXAngle = 0;  // how far she can look to each side when she is not on a ladder

    float waterTop = 0;
    double waterEnterTime = -1, diveStartTime = -1, nextDrownDamageTime = -1;
};
