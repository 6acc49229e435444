/*
 * Reads the options, prepares the platform, the world and the first scene, and plays until the
 * frames are counted off or the window's loop ends. Play returns at the first step that fails, and
 * main then closes the run, the picture and the window in that order, whatever the outcome.
 */
#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/base/Log.h"
#include "engine/loop/Loop.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "game/Options.h"
#include "game/core/GameInit.h"

#include <filesystem>
#include <limits>
#include <random>

/// What the program tells the one who started it.
enum ExitCode
{
    // main returns these as 0, 1 and 2, so their order is what a calling script sees.
    Fine,
    CannotPlay,
    NotUnderstood
};

/// In fixed steps, as fast as it goes. Only the last frame is drawn, if at all.
static ExitCode PlayFrames(int count, const std::string& picture)
{
    const GameWindowOptions hidden{.title = "Brelline", .isHidden = true};
    // A window is opened only for a picture; frames without one run with none.
    if (!picture.empty() && !GameWindow::Open(hidden))
        return CannotPlay;
    for (int frame = 1; frame <= count; ++frame)
    {
        if (frame == count && !picture.empty())
            Loop::pictureSize = hidden.size;
        Loop::RunFrame(Time::PhysicsStep);
    }
    return picture.empty() || Picture::Save(picture) ? Fine : CannotPlay;
}

static void AddView(glm::vec3 eye, glm::vec3 target)
{
    auto* camera = World::AddObject("View")->AddComponent<Camera>();
    // No camera of the scene can have a higher priority than the largest int.
    camera->priority = std::numeric_limits<int>::max();
    camera->object->SetPosition(eye);
    camera->object->SetRotation(ViewPoint::Towards(eye, target).rotation);
}

static ExitCode PlayInWindow()
{
    if (!GameWindow::Open({.title = "Brelline"}))
        return CannotPlay;
    Audio::OpenSoundCard();
    Loop::RunInWindow();
    return Fine;
}

static ExitCode Play(const Options& options)
{
    Platform::isPhone = options.isPhone;
    Chance::Seed(options.seed ? options.seed : std::random_device()());
    // Relative paths are resolved here, before EnterProgramFolder, so they start from the folder
    // where the program was called.
    const std::string picture = options.picture.empty() ? "" : std::filesystem::absolute(options.picture).string();
    if (!options.userFolder.empty())
        Platform::SetUserFolder(std::filesystem::absolute(options.userFolder).string());
    if (!Platform::EnterProgramFolder())
        return CannotPlay;
    if (!World::HasScene(options.scene))
        return LogError("there is no scene {}", options.scene), NotUnderstood;
    // Only play in a window takes the user folder, so a run of counted frames is not refused
    // beside a running game.
    if (options.frames == 0 && !Platform::TakeUserFolder())
        return LogError("the game is running already"), CannotPlay;

    GameInit::Init();
    if (options.hasCheats)
        World::Instantiate(*World::GetTemplate("Cheats"));
    World::LoadScene(options.scene);
    World::ChangeScenes();
    // Asked only after ChangeScenes, to see whether the scene has really come.
    if (World::GetSceneName() != options.scene)
        return CannotPlay;
    if (options.eye != options.target)
        AddView(options.eye, options.target);
    return options.frames > 0 ? PlayFrames(options.frames, picture) : PlayInWindow();
}

int main(int count, char** words)
{
    const Options options = ReadOptions({words + 1, words + count});
    // Returns before anything was opened, so there is nothing to close.
    if (!options.fault.empty())
        return LogError("{}; ./play --help tells what there is", options.fault), NotUnderstood;

    const ExitCode code = Play(options);
    Loop::EndRun();
    Picture::Close();
    GameWindow::Close();
    return code;
}
