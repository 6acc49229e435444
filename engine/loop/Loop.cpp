#include "engine/loop/Loop.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Daylight.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Stage.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"

void Loop::RunFrame(float realSeconds)
{
    Input::BeginFrame();
    Time::BeginFrame(realSeconds);
    Stage::StartComponents();
    while (Time::BeginPhysicsStep())
    {
        Physics::ShowSmoothBodies(1);
        Stage::RunPhysicsSteps();
        Physics::RunStep();
        RunningRoutine::GoOn(RoutineTurn::PhysicsStep);
    }
    Physics::ShowSmoothBodies(Time::PhysicsShare());
    Stage::RunFrameSteps();
    RunningRoutine::GoOn(RoutineTurn::Frame);
    Navigation::GoOn();
    Tweens::GoOn();
    Animator::GoOn();
    Stage::RunLateFrameSteps();
    Audio::GoOn();
    RunningRoutine::GoOn(RoutineTurn::EndOfFrame);
    Stage::RemoveDestroyed();
    World::ChangeScenes();
}

void Loop::EndRun()
{
    World::EndRun();
    Physics::EndRun();
    Navigation::EndRun();
    Tweens::CancelAll();
    Daylight::SetHour(12);
    Input::EndRun();
    Preferences::EndRun();
    Audio::EndRun();
}
