/*
 * Runs the game frame by frame and shuts it down. RunFrame passes control through the services in
 * a fixed order: input and time, screens, physics steps, the frame's own steps, then what follows
 * from them, and drawing at the end. RunInWindow feeds it measured time and the window's size
 * through pictureSize, which also decides whether anything is drawn. Each frame leaves its timings
 * in costs.
 */
#include "engine/loop/Loop.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/platform/CloudStore.h"
#include "engine/platform/GameServices.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Daylight.h"
#include "engine/render/Picture.h"
#include "engine/render/StyledText.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Stage.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Screens.h"

#include <algorithm>
#include <chrono>

namespace
{
using Clock = std::chrono::steady_clock;

/// Notes what each service takes of the frame.
class Stopwatch
{
public:
    Stopwatch() { Loop::costs.clear(); }
    void Note(std::string_view service)
    {
        const Clock::time_point now = Clock::now();
        // Time since the previous note goes to this name, so a service noted several times gets
        // the sum: "scene" with 2 ms and later 3 ms shows 5. The keys are views that own no text,
        // so names have to outlive the map, as literals do.
        Loop::costs[service] += std::chrono::duration<double, std::milli>(now - last).count();
        last = now;
    }

private:
    Clock::time_point last = Clock::now();
};

}  // namespace

void Loop::Draw()
{
    if (pictureSize == glm::ivec2(0))
        return;
    Screens::ShowBoards();
    Picture::Draw(pictureSize);
    Screens::Paint();
}

void Loop::RunFrame(float realSeconds)
{
    Stopwatch watch;
    Input::BeginFrame();
    Time::BeginFrame(realSeconds);
    watch.Note("input");
    if (pictureSize != glm::ivec2(0))
        Screens::SetPixels(pictureSize);
    Screens::TakeInput();
    watch.Note("screens");

    Stage::StartComponents();
    watch.Note("scene");
    // May run several times in a frame or not at all. Routines that wait for a physics step go on
    // after Physics::RunStep, so they meet its results.
    while (Time::BeginPhysicsStep())
    {
        Physics::ShowSmoothBodies(1);
        Stage::RunPhysicsSteps();
        watch.Note("scene");
        Physics::RunStep();
        watch.Note("physics");
        RunningRoutine::GoOn(RoutineTurn::PhysicsStep);
        watch.Note("scene");
    }
    // Between steps, bodies are shown by the share that Time gives, instead of the 1 used before
    // each step.
    Physics::ShowSmoothBodies(Time::PhysicsShare());
    Stage::RunFrameSteps();
    RunningRoutine::GoOn(RoutineTurn::Frame);
    watch.Note("scene");

    Navigation::GoOn();
    watch.Note("navigation");
    Tweens::GoOn();
    watch.Note("tweens");
    Animator::GoOn();
    watch.Note("animation");
    Stage::RunLateFrameSteps();
    watch.Note("scene");
    Audio::GoOn();
    watch.Note("audio");
    Screens::Arrange();
    watch.Note("screens");
    Draw();
    watch.Note("drawing");

    // These two wait until the picture is drawn, so it still shows the scene that the steps above
    // worked on.
    Stage::RemoveDestroyed();
    World::ChangeScenes();
    watch.Note("scene");
}

void Loop::RunInWindow()
{
    /// Hears of the player's wish.
    struct Player : Entity
    {
        bool wantsToLeave = false;
    } player;
    GameWindow::closeRequested.Add(&player, [&player] { player.wantsToLeave = true; });

    World::isLive = Picture::isLive = true;
    Clock::time_point last = Clock::now();
    while (!player.wantsToLeave)
    {
        constexpr float longest = 0.25f;  // after a halt the game goes on where it was
        const Clock::time_point now = Clock::now();
        // The exchange hands back the old moment and stores the new one, so time spent in the
        // frame counts for the next. A halt of 3 seconds reaches RunFrame as 0.25.
        const float seconds = std::chrono::duration<float>(now - std::exchange(last, now)).count();
        GameWindow::TakeEvents();
        pictureSize = GameWindow::GetSize();
        RunFrame(std::min(seconds, longest));
        Picture::ShowInWindow(pictureSize);
        GameWindow::Show();
    }
}

void Loop::EndRun()
{
    // The world ends first, while the services below have not been reset yet.
    World::EndRun();
    Physics::EndRun();
    Navigation::EndRun();
    Tweens::CancelAll();
    Time::EndRun();
    Daylight::SetHour(12);
    Screens::EndRun();
    findText = nullptr;
    Input::EndRun();
    Preferences::EndRun();
    CloudStore::EndRun();
    GameServices::EndRun();
    Audio::EndRun();
}
