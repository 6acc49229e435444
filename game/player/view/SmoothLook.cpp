/*
 * Keeps the view that is wanted apart from the one that is shown. The wanted one is originalYaw
 * plus rotationX, with rotationY upwards and the recoil on top; OnLateFrame eases rotation towards
 * it. The hand and LookAt both go through Turn, so the same limits hold for them. SetRotation
 * starts anew from given angles, and FinishTurn skips the easing that is left.
 */
#include "game/player/view/SmoothLook.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/player/body/Player.h"
#include "game/player/input/InputManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

using namespace glm;

DESCRIBE(SmoothLook)
{
    FIELDS(sensitivityMouse, verticalSensitivityMultiplier, sensitivityGamepad, sensitivityGamepadCurve, minimumYAngle,
           maximumYAngle, smoothSpeedMouse, smoothSpeedGamepad);
}

/// Goes on from where it has been turned while it was off, for example to a ladder.
void SmoothLook::OnEnabled()
{
    const vec3 angles = object->GetAngles();
    SetRotation(angles.x, angles.y);
    FinishTurn();
}

void SmoothLook::OnDisabled() { StopLookAtTween(); }

void SmoothLook::SetRotation(float pitch, float yaw)
{
    // A tween still under way would turn her away from the new angles.
    StopLookAtTween();
    recoil = vec2(0);
    originalYaw = yaw;
    rotationX = 0;
    // Pitch counts downwards and rotationY upwards: 350 becomes -10, and so 10 degrees up.
    rotationY = -std::remainder(pitch, 360.0f);
    // While it runs, OnLateFrame turns the object there, with easing.
    if (!IsRunning())
        object->SetRotation(GetWantedRotation());
}

void SmoothLook::FinishTurn()
{
    rotation = GetWantedRotation();
    object->SetRotation(rotation);
}

quat SmoothLook::GetWantedRotation() const
{
    // Limited once more, since the recoil is not part of what Turn limits.
    const float pitch = std::clamp(rotationY + recoil.y, minimumYAngle, maximumYAngle);
    return RotationOf({-pitch, originalYaw + rotationX + recoil.x, 0});
}

void SmoothLook::OnLateFrame()
{
    const bool wasGamepad = std::exchange(isGamepad, InputManager::Instance()->LookIsGamepad());
    // The turn by mouse does not depend on the seconds, so it would go on while time stands still.
    if (Time::Delta() > 0 && Player::CanControl())
        Turn(GetTurnByHand(Time::Delta()));

    constexpr float calm = 4;  // the larger, the sooner a recoil is over
    recoil *= std::exp(-calm * Time::Delta());
    const float speed = isGamepad ? smoothSpeedGamepad : smoothSpeedMouse;
    // Makes the easing independent of the frame rate: a speed of 0.5 covers half the way at 60
    // frames a second and 1 - 0.25 = 0.75 at 30, as much as two of the shorter frames.
    const float share = smooth ? 1 - std::pow(1 - speed, Time::Delta() * 60) : 1;
    if (isGamepad == wasGamepad)  // a hand that changes from mouse to stick jerks nothing
        rotation = slerp(rotation, GetWantedRotation(), share);
    object->SetRotation(rotation);  // also if her body has taken it along
}

void SmoothLook::Turn(vec2 degrees)
{
    // Full rounds are dropped before the limit is applied, so 350 + 20 counts as 10.
    rotationX = std::clamp(std::fmod(rotationX + degrees.x, 360.0f), -maxXAngle, maxXAngle);
    // What goes past the limit is not stored, so a move back acts at once.
    rotationY = std::clamp(rotationY + degrees.y, minimumYAngle, maximumYAngle);
}

vec2 SmoothLook::GetTurnByHand(float seconds, bool ignoreMouseLookDisabled) const
{
    const vec2 look = InputManager::Instance()->GetLookInput(/*applyInvert*/ true, ignoreMouseLookDisabled);
    const vec2 turn = look * vec2(1, verticalSensitivityMultiplier);
    if (!isGamepad)
        return turn * sensitivityMouse * 0.5f;
    // A stick says how fast to turn, so its push is multiplied by the seconds, unlike the mouse.
    // Each axis has its own factor from the curve: a full push with a factor of 3, a sensitivity
    // of 50 and 0.02 seconds turns her 3 degrees.
    const auto factorOf = [&](float push)
    { return std::clamp(sensitivityGamepadCurve.At(std::abs(push)), 1.0f, 10.0f); };
    return turn * vec2(factorOf(look.x), factorOf(look.y)) * sensitivityGamepad * seconds;
}

vec2 SmoothLook::GetTurnTo(vec3 place) const
{
    const vec3 way = place - object->GetPosition();
    const float pitch = degrees(std::atan2(way.y, length(vec2(way.x, way.z))));
    // The shorter way round: from 10 to a heading of 350 it is -20, not 340.
    return {std::remainder(GetHeading(way) - originalYaw - rotationX, 360.0f), pitch - rotationY};
}

void SmoothLook::LookAt(vec3 target, float tweenDuration, float delay)
{
    StopLookAtTween();
    const auto turnOn = [=, this, before = 0.0f](float share) mutable
    {
        // Takes a part of what is left, measured anew: from a share of 0.25 to 0.5 that is 0.25 /
        // 0.75, a third of the rest. So it still ends at the target if she moves or turns
        // meanwhile, and the condition keeps the divisor above zero.
        if (before < 1)
            Turn(GetTurnTo(target) * (share - before) / (1 - before));
        before = share;
    };
    const TweenCourse course{.seconds = tweenDuration, .ease = EaseType::easeInOutSine, .delay = delay};
    lookAtTween = Tweens::Run(this, course, turnOn);
}

void SmoothLook::StopLookAtTween() { Tweens::Cancel(lookAtTween); }
