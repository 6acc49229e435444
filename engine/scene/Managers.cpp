#include "engine/scene/Managers.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(SceneRule) { FIELDS(scenePermission, sceneSelection); }

bool SceneRule::IsAllowedInLoadedScenes() const
{
    const auto isListed = [this](const std::string& scene)
    { return std::ranges::count(sceneSelection, scene, &SceneName::name) > 0; };
    const bool isAnyListed = std::ranges::any_of(World::GetLoadedScenes(), isListed);
    return isAnyListed == (scenePermission == ScenePermission::WhiteList);
}

SceneObject* AddEmptyManager(const std::string& name)
{
    LogWarning("{} is missing here, so an empty one is made", name);
    return World::AddObject(name);
}
