/*
 * Takes the player onto a ladder, along it and off again. Climb() starts a glide to the grip while
 * the view turns to the ladder, and ClimbOn() then works through it in the physics steps. After
 * that her input moves her along the ladder until an exit is found, and a second glide to that
 * exit ends the climb.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/player/body/Ladder.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

#include <cmath>
#include <utility>

void ClimbTuning::Describe(Description& description) { FIELDS(climbingSpeed, grabbingTime, clampClimbingCameraAngle); }

void PlayerMovement::Climb(Ladder& newLadder)
{
    if (climbing)
        return;
    // Has to come before `climbing` is set, because it would clear it again.
    EndMoves();
    climbing = true;
    ladder = &newLadder;
    isSteppingOff = false;
    GlideTo(ladder->GetGrip(GetFeet()));
    LookAtLadder();

    Audio::PlayAt(ladder->climbSound, object->GetPosition());
    if (climbingAudioSource)
        climbingAudioSource->clip = ladder->climbingSound;
    Input::UseUp("Interact");  // which lets go as well
}

void PlayerMovement::LookAtLadder()
{
    SmoothLook* const look = player->smoothLook.Get();
    freeXAngle = std::exchange(look->maxXAngle, climb.clampClimbingCameraAngle);
    // Otherwise SmoothLook and the turn below would both move the view.
    look->SetEnabled(false);
    const glm::quat ahead = ladder->object->GetRotation();
    const auto lookAround = [this, look, ahead]
    {
        look->SetEnabled(true);
        if (climbing)
            player->Rotate(ahead);
    };
    TurnTo(look->object, ahead, {.seconds = climb.grabbingTime, .ease = EaseType::easeInOutSine, .onDone = lookAround});
}

void PlayerMovement::StopClimbing()
{
    if (glideSteps == 0)  // else she might get stuck in an edge
        EndClimbing();
}

void PlayerMovement::EndClimbing()
{
    glideSteps = 0;
    // A second call must not restore the angle again, since freeXAngle is valid only after a climb
    // has begun.
    if (!std::exchange(climbing, false))
        return;
    body->SetKinematic(false);
    player->smoothLook->maxXAngle = freeXAngle;
}

/// On and off a ladder no edge is in her way.
void PlayerMovement::GlideTo(glm::vec3 feet)
{
    body->SetKinematic(true);
    // The goal is for the middle of her body: if that is 1 m above her feet, feet at height 3 mean
    // a goal at 4.
    glideGoal = feet + object->GetPosition() - GetFeet();
    glideSteps = static_cast<int>(std::lround(climb.grabbingTime / Time::PhysicsStep));
}

void PlayerMovement::ClimbOn()
{
    const glm::vec3 place = object->GetPosition();
    if (!ladder || !ladder->IsRunning())
        return EndClimbing();
    // With three steps left she goes a third of the remaining way, then half, then all of it, so
    // she arrives exactly.
    if (glideSteps > 0)
        return body->MoveTo(place + (glideGoal - place) / static_cast<float>(glideSteps--));
    // The glide to the exit is over.
    if (isSteppingOff)
        return EndClimbing();

    body->SetKinematic(false);
    body->SetVelocity(ladder->GetUp() * inputY * climb.climbingSpeed);
    if (const SceneObject* exit = ladder->FindExit(GetFeet()))
    {
        isSteppingOff = true;
        GlideTo(exit->GetPosition());
    }
}
