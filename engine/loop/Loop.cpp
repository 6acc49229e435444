#include "engine/loop/Loop.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/platform/Preferences.h"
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
        Stage::RunPhysicsSteps();
        RunningRoutine::GoOn(RoutineTurn::PhysicsStep);
    }
    Stage::RunFrameSteps();
    RunningRoutine::GoOn(RoutineTurn::Frame);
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
    Tweens::CancelAll();
    Input::EndRun();
    Preferences::EndRun();
    Audio::EndRun();
}
