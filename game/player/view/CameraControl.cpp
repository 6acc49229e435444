/*
 * Places the eyes after the body has moved, then tilts them, then moves the listener there, so
 * that she hears from where she sees in this frame. The height of the body and that of the eyes
 * above it are smoothed apart, as stairs, flight and crouching need different times. The place
 * goes to the object of the SmoothLook, the roll to the own object.
 */
#include "game/player/view/CameraControl.h"

#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/SmoothDamp.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

using namespace glm;

DESCRIBE(CameraControl)
{
    FIELDS(stairSmoothTime, flightSmoothTime, walkStrafeRoll, sprintStrafeRoll, rollSmoothTime, camPosAnim,
           camAngleAnim);
}

void CameraControl::OnCreated()
{
    movement = object->GetComponentInParents<PlayerMovement>();
    look = object->GetComponentInParents<SmoothLook>();
}

void CameraControl::OnLateFrame()
{
    Follow();
    Roll();
    Audio::SetListener(object->GetPosition(), object->GetRotation());
}

void CameraControl::Follow()
{
    const SceneObject& body = *movement->object;
    // While look->smooth is off, isNew is not used up, so the first smooth frame still starts
    // without a glide.
    const bool isSmooth = look->smooth && !std::exchange(isNew, false);
    const bool isOnFoot = movement->grounded && !movement->jumping;
    const float riseTime = isOnFoot ? stairSmoothTime : flightSmoothTime;
    height = SmoothDamp(height, body.GetPosition().y, heightVelocity, isSmooth ? riseTime : 0, Time::Delta());
    eyeHeight = SmoothDamp(eyeHeight, movement->midPos, eyeHeightVelocity, isSmooth ? movement->camDampSpeed : 0,
                           Time::Delta());
    vec3 eyes = body.ToWorld({movement->leanPos + camPosAnim.x, eyeHeight + camPosAnim.y, 0});
    // Puts the smoothed height in place of the real one: if a stair lifts the body from 0 to 0.2
    // and height has reached 0.05, the eyes go down by 0.15.
    eyes.y += height - body.GetPosition().y;
    look->object->SetPosition(eyes);
}

void CameraControl::Roll()
{
    const float strafeRoll = movement->IsRushing() ? sprintStrafeRoll : walkStrafeRoll;
    roll = SmoothDamp(roll, -movement->inputX * strafeRoll, rollVelocity, rollSmoothTime, Time::Delta());
    const float leanRoll = -movement->leanPos * movement->rotationLeanAmt;
    // The lean is added as it is; only the roll from walking sideways is smoothed here.
    object->SetLocalAngles(camAngleAnim + vec3(0, 0, roll + leanRoll));
}
