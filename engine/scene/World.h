#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

#include <optional>

/// Where a new object goes. What is left open stays as the original has it.
struct Placing
{
    SceneObject* parent = nullptr;
    std::optional<glm::vec3> position = {};  // in the world
    std::optional<glm::quat> rotation = {};
};

/// A text that names a scene. Data that names an unknown one is reported.
struct SceneName
{
    std::string name;

    operator const std::string&() const { return name; }
};

/// A scene that is being loaded while the game goes on.
class SceneLoading : public Entity
{
public:
    std::string sceneName;
    float progress = 0;  // exactly 1 when the scene is there; then this object is gone with the next frame
};

/// The loaded scenes, and what outlives them.
namespace World
{
inline std::string folder = "data";  // where scenes and templates lie; tests have their own

// Scenes, by the names of their files. They change at the end of the frame; an unknown one changes nothing.
bool HasScene(const std::string& name);
void CheckScene(const std::string& name);  // reads it without bringing it to life, to find faults
void LoadScene(const std::string& name);   // in place of all others
Ref<SceneLoading> LoadSceneAsync(const std::string& name);
void AddScene(const std::string& name);
void RemoveScene(const std::string& name);

/// Somebody plays: no frame waits for a scene that is loaded while the game goes on.
inline bool isLive = false;

const std::string& GetSceneName();  // of the one that came in place of others
bool IsInOneOf(const std::vector<SceneName>& scenes);
std::vector<std::string> GetLoadedScenes();
inline Event<std::string> sceneUnloaded;  // told when the new objects are there
inline Event<std::string> sceneLoaded;

// Objects. What makes one also creates its components, if it is active.
SceneObject* AddObject(const std::string& name, SceneObject* parent = nullptr);
SceneObject* Instantiate(const SceneObject& original, const Placing& placing = {});
void Destroy(SceneObject* object);  // at the end of the frame, with all its children; until then it is found and alive
void Destroy(Component* component);

/// The original in templates/, never changed and never active: "Managers/DataManager". Null if there is none.
const SceneObject* GetTemplate(const std::string& path);

/// The first of that name, depth first, also inactive; a path such as "Stand/Shelf" leads on to children.
/// With a place to start from, its descendants and then those of its parents come first.
SceneObject* FindObject(const std::string& path, const SceneObject* from = nullptr);

template <class T> T* Find(bool alsoInactive = false);
template <class T> std::vector<T*> FindAll(bool alsoInactive = false);

/// The game is closed: everything goes, persistent objects too.
void EndRun();
inline int run = 1;  // changes when a run ends

void ChangeScenes();  // for the loop, at the end of a frame

const std::vector<std::unique_ptr<SceneObject>>& GetObjects();  // those without parent
}  // namespace World

template <class T> T* World::Find(bool alsoInactive)
{
    for (const auto& object : GetObjects())
        if (T* found = object->GetComponentInChildren<T>(alsoInactive))
            return found;
    return nullptr;
}

template <class T> std::vector<T*> World::FindAll(bool alsoInactive)
{
    std::vector<T*> all;
    for (const auto& object : GetObjects())
        for (T* found : object->GetComponentsInChildren<T>(alsoInactive))
            all.push_back(found);
    return all;
}
