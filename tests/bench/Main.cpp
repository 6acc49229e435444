#include "engine/loop/Loop.h"
#include "engine/navigation/Navigation.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Focus.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/core/GameInit.h"
#include "tests/TemporaryFolder.h"
#include "tests/bench/Canteen.h"
#include "tests/bench/LateGame.h"
#include "tests/bench/Median.h"
#include "tests/bench/People.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <limits>
#include <string>
#include <unistd.h>
#include <utility>
#include <vector>

/// One line of the output.
struct Figure
{
    std::string name;
    std::string unit;
    std::function<double()> measure;
};

using Clock = std::chrono::steady_clock;
static const Clock::time_point programStart = Clock::now();

static double MillisecondsSince(Clock::time_point start)
{
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

/// From the start of the program, in real time, until there is something to press.
static double MeasureStartOfMenu()
{
    GameInit::Init();
    World::LoadScene("MainMenu");
    World::ChangeScenes();
    for (Clock::time_point last = Clock::now(); !Focus::Get();)
    {
        const Clock::time_point now = Clock::now();
        Loop::RunFrame(std::chrono::duration<float>(now - std::exchange(last, now)).count());
    }
    const double milliseconds = MillisecondsSince(programStart);
    Loop::EndRun();
    return milliseconds;
}

static constexpr std::pair<const char*, const char*> Places[] = {{"canteen", "Canteen"}, {"school", "School"},
                                                                 {"street", "Street"},   {"village", "Village"},
                                                                 {"city", "City"},       {"warnet", "Warnet"}};

static void PlayScene(const std::string& name, int frames)
{
    World::LoadScene(name);
    World::ChangeScenes();
    for (int frame = 0; frame < frames; ++frame)
        Loop::RunFrame(Time::PhysicsStep);
}

/// A busy noon of an owner, for whom everything is open.
static void PlayAsOwner(const std::string& scene)
{
    constexpr int frames = 1000;
    BecomeOwner();
    PlayScene(scene, 10);
    if (CustomerSpawnerScript::HasInstance())
        CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
    for (int frame = 0; frame < frames; ++frame)
        Loop::RunFrame(Time::PhysicsStep);
}

/// Milliseconds of a frame there without drawing.
struct PlaceCosts
{
    double median = 0, longest = 0;
};

/// In a minute.
static PlaceCosts MeasurePlace(const std::string& scene)
{
    constexpr int framesMeasured = 3000;
    PlayAsOwner(scene);
    std::vector<double> measured;
    for (int frame = 0; frame < framesMeasured; ++frame)
    {
        Loop::RunFrame(Time::PhysicsStep);
        double all = 0;
        for (const auto& [service, milliseconds] : Loop::costs)
            all += milliseconds;
        measured.push_back(all);
    }
    Loop::EndRun();
    return {Median(measured), std::ranges::max(measured)};
}

/// What the program holds in memory, without drawing, when an owner has spent a minute everywhere.
static double MeasureMemory()
{
    constexpr int frames = 3000;
    BecomeOwner();
    for (const auto& [name, scene] : Places)
        PlayScene(scene, frames);
    std::ifstream status("/proc/self/statm");
    double pages = 0, resident = 0;
    status >> pages >> resident;
    Loop::EndRun();
    return resident * 4096 / 1e6;
}

static void OpenPicture()
{
    Loop::pictureSize = {64, 36};
    if (!GameWindow::Open({.title = "bench", .size = Loop::pictureSize, .isHidden = true, .usesOpenGLES = true}))
        std::exit(1);  // the log says why
}

static void ClosePicture()
{
    Loop::pictureSize = {0, 0};
    Loop::EndRun();
    Picture::Close();
    GameWindow::Close();
}

/// On the way there from the main menu, in milliseconds.
struct SceneChange
{
    double longestFrame = 0;
    double allFrames = 0;
};

static SceneChange MeasureSceneChange(const std::string& scene)
{
    World::isLive = true;
    PlayScene("MainMenu", 10);
    const Ref<SceneLoading> loading = World::LoadSceneAsync(scene);
    SceneChange change;
    while (loading)
    {
        const Clock::time_point start = Clock::now();
        Loop::RunFrame(Time::PhysicsStep);
        const double frame = MillisecondsSince(start);
        change.longestFrame = std::max(change.longestFrame, frame);
        change.allFrames += frame;
    }
    World::isLive = false;
    Loop::EndRun();
    return change;
}

/// That of a program of its own, in which nothing has been read or made yet.
static double MeasureCold(const std::string& figure)
{
    double value = 0;
    FILE* const program = popen(("/proc/" + std::to_string(getpid()) + "/exe " + figure).c_str(), "r");
    if (!program || std::fscanf(program, "%*s %lf", &value) != 1 || pclose(program) != 0)
        std::exit(1);
    return value;
}

/// For one picture, on a phone, which cannot draw all meshes at once: the most that somebody needs who looks about in
/// many spots of that place.
static double CountDrawCalls(const std::string& scene)
{
    constexpr int spots = 10;
    constexpr float anywhere = 100;
    constexpr glm::vec3 eyes{0, 1.42f, 0};
    Platform::isPhone = true;
    PlayAsOwner(scene);
    OpenPicture();
    auto* const camera = World::AddObject("View")->AddComponent<Camera>();
    camera->priority = std::numeric_limits<int>::max();
    int most = 0;
    for (int spot = 0; spot < spots; ++spot)
    {
        camera->object->SetPosition(Navigation::FindRandom({}, anywhere).value_or(glm::vec3(0)) + eyes);
        for (int direction = 0; direction < 360; direction += 45)
        {
            camera->object->SetAngles({0, direction, 0});
            Loop::RunFrame(Time::PhysicsStep);
            most = std::max(most, Picture::GetCosts().drawCalls);
        }
    }
    ClosePicture();
    Platform::isPhone = false;
    return most;
}

/// `isOnly`: one of them is wanted, and nothing is measured before it.
static std::vector<Figure> GetFigures(bool isOnly)
{
    std::vector<Figure> figures;
    figures.push_back({"start-menu", "ms", MeasureStartOfMenu});  // first, for later runs find much that is made
    for (const int people : {60, 600})
        for (const char* service :
             {"frame", "scene", "physics", "navigation", "animation", "audio", "input", "tweens", "screens"})
            figures.push_back({service + std::string("-people-") + std::to_string(people), "ms",
                               [=] { return MeasurePeople(people).at(service); }});
    for (const int customers : {60, 600})
        figures.push_back(
            {"frame-canteen-" + std::to_string(customers), "ms", [=] { return MeasureCanteen(customers); }});
    figures.push_back({"save-late-game", "ms", [] { return MeasureLateGame().save; }});
    figures.push_back({"load-late-game", "ms", [] { return MeasureLateGame().load; }});
    for (const auto& [name, scene] : Places)
    {
        const std::string place = std::string("-") + name;
        figures.push_back({"frame" + place, "ms", [=] { return MeasurePlace(scene).median; }});
        figures.push_back({"longest" + place, "ms", [=] { return MeasurePlace(scene).longest; }});
        figures.push_back(
            {"scene" + place, "ms", [=] { return BecomeOwner(), MeasureSceneChange(scene).longestFrame; }});
    }
    // These two need no owner, who would have read everything before.
    figures.push_back({"change-canteen", "ms", [] { return MeasureSceneChange("Canteen").longestFrame; }});
    figures.push_back({"load-canteen", "ms", [] { return MeasureSceneChange("Canteen").allFrames; }});
    figures.push_back({"scene-cold", "ms", [] { return MeasureCold("change-canteen"); }});
    figures.push_back({"load-cold", "ms", [] { return MeasureCold("load-canteen"); }});

    const auto addAlone = [&](const std::string& name, const std::string& unit, const std::function<double()>& measure)
    {
        figures.push_back({name, unit, isOnly ? measure : [=] { return MeasureCold(name); }});
    };
    addAlone("memory", "MB", MeasureMemory);
    for (const auto& [name, scene] : Places)
        addAlone(std::string("draw-calls-") + name, "calls", [=] { return CountDrawCalls(scene); });
    return figures;
}

/// Prints all figures, or the one that is named: name, value and unit, with tabs between them.
int main(int count, char** words)
{
    const TemporaryFolder userFolder;  // the player's own saves are none of its business
    Platform::SetUserFolder(userFolder.path);
    const std::string wanted = count > 1 ? words[1] : "";
    bool isFound = false;
    for (const Figure& figure : GetFigures(/*isOnly*/ !wanted.empty()))
        if (wanted.empty() || wanted == figure.name)
        {
            isFound = true;
            std::printf("%s\t%.3g\t%s\n", figure.name.c_str(), figure.measure(), figure.unit.c_str());
            std::fflush(stdout);
        }
    if (!isFound)
        std::fprintf(stderr, "there is no figure %s\n", wanted.c_str());
    return isFound ? 0 : 2;
}
