#include "engine/scene/Managers.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(SceneRule) { FIELDS(scenePermission, sceneSelection); }

bool SceneRule::IsAllowedInLoadedScenes() const
{
    const auto isListed = [this](const std::string& scene) { return std::ranges::count(sceneSelection, scene) > 0; };
    const bool isAnyListed = std::ranges::any_of(World::GetLoadedScenes(), isListed);
    return isAnyListed == (scenePermission == ScenePermission::WhiteList);
}

SceneObject* AddManagerObject(const std::string& name)
{
    if (const SceneObject* original = World::GetTemplate("Managers/" + name))
        return World::Instantiate(*original);
    LogWarning("{} is missing here, so an empty one is made", name);
    return World::AddObject(name);
}
