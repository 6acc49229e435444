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
    FIELDS(camSmoothSpeed, stairSmoothSpeed, walkStrafeRoll, sprintStrafeRoll, rollSmoothTime, camPosAnim,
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
    const vec3 right = body.GetRotation() * vec3(1, 0, 0), up(0, 1, 0);
    const vec3 target = body.GetPosition() + right * movement->leanPos;

    const bool isSmooth = look->smooth && !std::exchange(isNew, false);
    const bool isOnFoot = movement->grounded && !movement->jumping;
    const float upwards = isOnFoot ? stairSmoothSpeed : camSmoothSpeed;
    const vec3 seconds = isSmooth ? vec3(camSmoothSpeed, upwards, camSmoothSpeed) : vec3(0);
    for (const int axis : {0, 1, 2})
        smoothedPosition[axis] =
            SmoothDamp(smoothedPosition[axis], target[axis], positionVelocity[axis], seconds[axis], Time::Delta());
    currentHeight = SmoothDamp(currentHeight, movement->midPos, heightVelocity, isSmooth ? movement->camDampSpeed : 0,
                               Time::Delta());
    look->object->SetPosition(smoothedPosition + right * camPosAnim.x + up * (currentHeight + camPosAnim.y));
}

void CameraControl::Roll()
{
    const float strafeRoll = movement->sprintActive ? sprintStrafeRoll : walkStrafeRoll;
    roll = SmoothDamp(roll, -movement->inputX * strafeRoll, rollVelocity, rollSmoothTime, Time::Delta());
    const float leanRoll = -movement->leanPos * movement->rotationLeanAmt;
    object->SetLocalAngles(camAngleAnim + vec3(0, 0, roll + leanRoll));
}
