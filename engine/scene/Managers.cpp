/*
 * Holds what the manager templates share whatever their class: the scene rule, the check on
 * references to singletons, and the root that persistent objects are hung below.
 */
#include "engine/scene/Managers.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(SceneBond) { FIELDS(attachGOToDontDestroy); }
DESCRIBE(SceneRule) { FIELDS(scenePermission, sceneSelection); }

bool SceneRule::IsAllowedInLoadedScenes() const
{
    const auto isListed = [this](const std::string& scene)
    { return std::ranges::count(sceneSelection, scene, &SceneName::name) > 0; };
    const bool isAnyListed = std::ranges::any_of(World::GetLoadedScenes(), isListed);
    // With an empty selection, BlackList allows every scene (false == false) and WhiteList allows
    // none (false == true).
    return isAnyListed == (scenePermission == ScenePermission::WhiteList);
}

void CheckStays(Description& description, const SceneObject& object)
{
    const auto* const manager = object.GetComponentInParents<AnyManager>();
    // The manager's own data may name its parts, as both go together.
    const auto* const home = dynamic_cast<const SceneObject*>(description.home);
    if (manager && manager->OutlivesScene() && !(home && home->IsPartOf(*manager->object)))
        description.ReportFault("cannot name a part of " + NameOf(typeid(*manager)) + ": ask for its Instance");
}

SceneObject* AddEmptyManager(const std::string& name)
{
    LogWarning("{} is missing here, so an empty one is made", name);
    return World::AddObject(name);
}

DontDestroy* DontDestroy::Instance()
{
    if (!instance)
    {
        SceneObject* const root = World::AddObject("DontDestroy");
        root->MakePersistent();
        // Set here, because this class does not fill it in OnCreated.
        instance = root->AddComponent<DontDestroy>();
    }
    return instance.Get();
}

void DontDestroy::AttachObject(SceneObject& attached)
{
    attached.MakePersistent();
    if (!attached.GetParent())
        attached.SetParent(object);
}
