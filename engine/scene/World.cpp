/*
 * Holds the list of loaded scenes and hands objects to Stage, which owns them once they live.
 * Requests to load, add or remove a scene wait in `changes` until ChangeScenes runs them at the
 * end of the frame; a scene loaded asynchronously passes through `comingScenes` first and then
 * joins that queue. Each scene brought in gets a fresh number, by which Stage can remove its
 * objects again.
 */
#include "engine/scene/World.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Preparing.h"
#include "engine/scene/Stage.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <functional>
#include <future>
#include <map>

using Objects = Stage::Objects;

namespace
{
struct LoadedScene
{
    std::string name;
    int number;
};

/// A scene that comes in place of others once a thread has parsed its file and all is made that it needs.
struct ComingScene
{
    // On the heap, so the pointer that LoadSceneAsync gives out stays good when `comingScenes`
    // grows.
    std::unique_ptr<SceneLoading> loading;
    std::future<ParsedJson> file;
    ParsedJson json = nullptr;
    Objects sample = {};  // they tell what it needs, and never come to life
};

std::vector<LoadedScene> loadedScenes;
LoadedScene mainScene{"", Stage::Persistent + 1};  // where new objects go
// Only grows, so no two scenes share a number, even when they come from the same file. It starts
// at 2, and the first scene brought in becomes 3.
int lastNumber = mainScene.number;

std::vector<std::function<void()>> changes;  // for the end of the frame
std::vector<ComingScene> comingScenes;
const Objects* beingRead = nullptr;  // the objects of a file, until all are there

std::string FileOfScene(const std::string& name) { return World::folder + "/scenes/" + name + ".json"; }

Objects ReadObjects(const std::string& name, const ParsedJson& json)
{
    Objects objects;
    // Lets ReadObject find objects of this file that Stage does not have yet.
    beingRead = &objects;
    ReadJson(json, FileOfScene(name), &objects, DescribeAs<Objects>);
    beingRead = nullptr;
    return objects;
}

/// How far it has come; 1 = it is ready.
float GetProgress(ComingScene& coming)
{
    if (coming.file.valid())
    {
        // A live game only asks and comes back in the next frame; otherwise get() below holds the
        // frame until the file is parsed.
        if (World::isLive && coming.file.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
            return 0;
        // get() leaves the future invalid, so later calls skip this block and go straight to
        // PrepareActive.
        coming.json = coming.file.get();
        if (World::isLive && coming.json)
            coming.sample = ReadObjects(coming.loading->sceneName, coming.json);
    }
    return PrepareActive(coming.sample);
}

void BringScene(const std::string& name, const ParsedJson& json)
{
    // Entered first, so GetLoadedScenes already names the scene when its objects come to life.
    loadedScenes.push_back({name, ++lastNumber});
    Stage::Add(ReadObjects(name, json), nullptr, lastNumber);
}

void ReplaceScenes(const std::string& name, const ParsedJson& json)
{
    if (!json)
        return LogError("scene {} cannot be loaded, so the old one stays", name);
    const std::vector<LoadedScene> old = std::exchange(loadedScenes, {});
    Stage::RemoveObjects([](int scene) { return scene != Stage::Persistent; });
    // Must equal the number that BringScene draws with ++lastNumber, and must be set before it:
    // what the new objects create while coming to life is placed by this number.
    mainScene = {name, lastNumber + 1};
    BringScene(name, json);
    for (const LoadedScene& scene : old)
        World::sceneUnloaded.Raise(scene.name);
    World::sceneLoaded.Raise(name);
}

// Leaves `mainScene` alone, so AddObject goes on filling the main scene.
void AddToScenes(const std::string& name)
{
    if (const ParsedJson json = ParseJsonFile(FileOfScene(name)))
    {
        BringScene(name, json);
        World::sceneLoaded.Raise(name);
    }
}

// If a name is loaded more than once, the entry added first goes. A name that is not loaded raises
// no event.
void RemoveFromScenes(const std::string& name)
{
    const auto found = std::ranges::find(loadedScenes, name, &LoadedScene::name);
    if (found == loadedScenes.end())
        return;
    const int number = found->number;
    loadedScenes.erase(found);
    Stage::RemoveObjects([number](int scene) { return scene == number; });
    World::sceneUnloaded.Raise(name);
}

bool KnowsScene(const std::string& name)
{
    if (!World::HasScene(name))
        LogError("there is no scene {}", name);
    return World::HasScene(name);
}
}  // namespace

bool World::HasScene(const std::string& name) { return std::filesystem::is_regular_file(FileOfScene(name)); }

void World::CheckScene(const std::string& name)
{
    if (const ParsedJson json = ParseJsonFile(FileOfScene(name)))
        ReadObjects(name, json);
}

void World::LoadScene(const std::string& name)
{
    if (KnowsScene(name))
        changes.push_back([name] { ReplaceScenes(name, ParseJsonFile(FileOfScene(name))); });
}

void World::AddScene(const std::string& name)
{
    if (KnowsScene(name))
        changes.push_back([name] { AddToScenes(name); });
}

void World::RemoveScene(const std::string& name)
{
    changes.push_back([name] { RemoveFromScenes(name); });
}

Ref<SceneLoading> World::LoadSceneAsync(const std::string& name)
{
    if (!KnowsScene(name))
        return nullptr;
    ComingScene& coming = comingScenes.emplace_back();
    coming.loading = std::make_unique<SceneLoading>();
    coming.loading->sceneName = name;
    // Only the parsing runs on the other thread; GetProgress makes the objects, within
    // ChangeScenes.
    coming.file = std::async(std::launch::async, ParseJsonFile, FileOfScene(name));
    return coming.loading.get();
}

void World::ChangeScenes()
{
    // Drops what reached 1 in the previous call. The handle can thus be read as 1 for a frame, and
    // the sample stays until the real scene has been brought in.
    std::erase_if(comingScenes, [](const ComingScene& coming) { return coming.loading->progress == 1; });
    for (ComingScene& coming : comingScenes)
    {
        coming.loading->progress = GetProgress(coming);
        if (coming.loading->progress == 1)
            changes.push_back([name = coming.loading->sceneName, json = coming.json] { ReplaceScenes(name, json); });
    }
    // The queue is emptied before its changes run, so one that asks for more does not alter the
    // list being walked; the next round takes the new ones in the same frame.
    while (!changes.empty())  // a new scene may ask for others at once
        for (const auto& change : std::exchange(changes, {}))
            change();
}

const std::string& World::GetSceneName() { return mainScene.name; }

bool World::IsInOneOf(const std::vector<SceneName>& scenes)
{
    return std::ranges::count(scenes, GetSceneName(), &SceneName::name) > 0;
}

std::vector<std::string> World::GetLoadedScenes()
{
    std::vector<std::string> names;
    for (const LoadedScene& scene : loadedScenes)
        names.push_back(scene.name);
    return names;
}

/// Brings one object to life.
static SceneObject* Place(std::unique_ptr<SceneObject> object, SceneObject* parent)
{
    SceneObject* const placed = object.get();
    Objects one;
    one.push_back(std::move(object));
    Stage::Add(std::move(one), parent, mainScene.number);
    return placed;
}

SceneObject* World::AddObject(const std::string& name, SceneObject* parent)
{
    auto object = std::make_unique<SceneObject>();
    object->name = name;
    return Place(std::move(object), parent);
}

SceneObject* World::Instantiate(const SceneObject& original, const Placing& placing)
{
    auto copy = std::make_unique<SceneObject>();
    Stage::Copy(original, *copy);
    const SceneObject* const parent = placing.parent;
    // Set before Place, so components are created with the object already where it belongs. The
    // copy has no parent yet, so world values are converted here: under a parent turned by 90
    // degrees, a wanted 90 about the same axis becomes a local 0.
    if (placing.position)
        copy->SetLocalPosition(parent ? parent->ToLocal(*placing.position) : *placing.position);
    if (placing.rotation)
        copy->SetLocalRotation(parent ? glm::inverse(parent->GetRotation()) * *placing.rotation : *placing.rotation);
    return Place(std::move(copy), placing.parent);
}

void World::Destroy(SceneObject* object)
{
    if (object)
        Stage::Destroy(*object);
}

void World::Destroy(Component* component)
{
    if (component)
        Stage::Destroy(*component);
}

const SceneObject* World::GetTemplate(const std::string& path)
{
    static auto& templates = *new std::map<std::string, std::unique_ptr<SceneObject>>;  // they outlive the last scene
    const std::string file = folder + "/templates/" + path + ".json";
    // The entry exists, still null, before the file is read. A missing or broken file is thus not
    // tried again, and a template that leads back to itself gets null instead of being read
    // without end.
    const auto [known, isNew] = templates.try_emplace(file);
    if (isNew && std::filesystem::is_regular_file(file))
        if (const ParsedJson json = ParseJsonFile(file))
        {
            auto object = std::make_unique<SceneObject>();
            // Hides a scene that is just being read, so paths in the template do not lead to its
            // half-read objects.
            const Objects* const outer = std::exchange(beingRead, nullptr);
            ReadJson(json, file, object.get(), DescribeAs<SceneObject>);
            beingRead = outer;
            known->second = std::move(object);
        }
    return known->second.get();
}

// For "Stand/Shelf", an object named Stand is asked for its child Shelf. If it has none, the
// search goes on below it and after it with the whole path, so another Stand can still match.
static SceneObject* FindAmong(const Objects& objects, const std::string& path)
{
    const std::size_t slash = path.find('/');
    const std::string_view name = std::string_view(path).substr(0, slash);
    for (const auto& object : objects)
    {
        SceneObject* found = object->name == name ? object.get() : nullptr;
        if (found && slash != path.npos)
            found = found->FindChild(path.substr(slash + 1));
        if (!found)
            found = FindAmong(object->GetChildren(), path);
        if (found)
            return found;
    }
    return nullptr;
}

// At each level on the way up, the object's own name is tested before its descendants, so near
// matches win. Then come the objects of a file being read, and last the living ones.
SceneObject* World::FindObject(const std::string& path, const SceneObject* from)
{
    for (; from; from = from->GetParent())
    {
        if (from->name == path)
            return const_cast<SceneObject*>(from);
        if (SceneObject* found = FindAmong(from->GetChildren(), path))
            return found;
    }
    SceneObject* found = beingRead ? FindAmong(*beingRead, path) : nullptr;
    return found ? found : FindAmong(GetObjects(), path);
}

const std::vector<std::unique_ptr<SceneObject>>& World::GetObjects() { return Stage::GetObjects(); }

void World::EndRun()
{
    Stage::RemoveObjects([](int) { return true; });
    loadedScenes.clear();
    // A future from std::async waits for its thread when it is destroyed, so a file still being
    // parsed holds this line up.
    comingScenes.clear();
    changes.clear();
    mainScene = {"", ++lastNumber};
    ++run;
}

void ReadObject(Description& description, void* object)
{
    std::string path;
    description.Visit(path);
    if (path.empty())
        return;
    // Null if the home is no SceneObject; the search then has no starting place and begins at the
    // roots.
    const auto* const home = dynamic_cast<const SceneObject*>(description.home);
    SceneObject* const found = World::FindObject(path, home);
    *static_cast<SceneObject**>(object) = found;
    if (!found)
        description.ReportFault("finds no object \"" + path + '"');
}

void Describe(Description& description, const SceneObject*& original)
{
    const auto read = [](Description& description, void* value)
    {
        std::string path;
        description.Visit(path);
        const SceneObject*& original = *static_cast<const SceneObject**>(value);
        original = path.empty() ? nullptr : World::GetTemplate(path);
        if (!original && !path.empty())
            description.ReportFault("finds no template \"" + path + '"');
    };
    const auto copy = [](void* to, const void* from, const Twins&)
    { *static_cast<const SceneObject**>(to) = *static_cast<const SceneObject* const*>(from); };
    description.VisitReference(&original, {read, copy});
}

void Describe(Description& description, SceneName& scene)
{
    description.Visit(scene.name);
    const bool isRead = description.IsText();  // a copy has been looked at already
    if (isRead && !scene.name.empty() && !World::HasScene(scene.name))
        description.ReportFault("finds no scene \"" + scene.name + '"');
}
