#pragma once
#include "engine/audio/SoundName.h"
#include "engine/tween/KeyCurve.h"

// How the player moves, in metres and seconds. data/templates/Player.json has the values of the game.

struct WalkTuning
{
    float inputLerpSpeed = 90;  // how fast she follows what is asked for: 10 = fully after a tenth of a second
    float backwardSpeedPercentage = 0.6f;
    float strafeSpeedPercentage = 0.8f;
    float crouchSpeedMult = 0.55f;
    float slowWalkSpeedMult = 0.55f;
    float airSpeedMultiplier = 0.5f;
    float gravityMultiplier = 2;  // she falls faster than things do ...
    float gravityMax = 30;        // ... but never faster than this
    float fallDamageThreshold = 5.5f;
    float fallDamageMultiplier = 2;  // for each metre; less than 1 is none

    void Describe(Description& description);
};

/// What the sprint button does: sprint while it is held, switch that on and off, or both: a tap keeps her sprinting.
enum class SprintMode
{
    Hold,
    Toggle,
    Both
};

struct StanceTuning
{
    float crouchingCamHeight = 0.45f;
    float crouchCapsuleHeight = 1.25f;
    float crouchCooldown = 0.57f;
    float jumpSpeed = 4;
    float antiBunnyHopFactor = 0.1f;  // seconds on the ground before the next jump
    float leanDistance = 0.75f;
    SprintMode sprintMode = SprintMode::Both;
    bool jumpCancelsSprint = false;

    void Describe(Description& description);
};

struct DashTuning
{
    float dashSpeed = 15;  // that is added at the curve's value 1
    KeyCurve dashSpeedCurve{{{0, 1}, {1, 0}}};
    float dashTime = 1;
    float dashActiveTime = 0.75f;  // of it she is driven ahead so long
    float dashCooldown = 1;
    SoundName dashSound;

    void Describe(Description& description);
};

struct ClimbTuning
{
    float climbingSpeed = 5;
    float grabbingTime = 0.25f;           // to take hold of a ladder, and to step off it
    float clampClimbingCameraAngle = 45;  // how far she can look to each side

    void Describe(Description& description);
};

struct SwimTuning
{
    float swimSpeed = 4;
    float waterJumpSpeed = 6;  // to get out over an edge
    float swimmingCamHeight = -0.2f;
    float swimmingCapsuleHeight = 1.25f;
    float holdBreathDuration = 15;
    float drownDamage = 7;
    bool debug = false;  // tells of that damage, which nobody suffers yet

    SoundName fallInWaterSound, fallInDeepWaterSound;
    SoundName divingInSound, divingOutSound;
    SoundName swimOnSurfaceSound, swimUnderSurfaceSound;  // of her strokes

    void Describe(Description& description);
};
