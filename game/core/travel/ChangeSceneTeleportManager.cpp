/*
 * Gathers the scene's teleporters on creation and finds the one that leads back to where somebody
 * comes from.
 */
#include "game/core/travel/ChangeSceneTeleportManager.h"

#include "engine/scene/Describe.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"

DESCRIBE(ChangeSceneTeleportManager) {}

void ChangeSceneTeleportManager::OnCreated()
{
    SceneInstance::OnCreated();
    // Inactive ones count too, so one can arrive at a way that is closed for leaving.
    for (auto* teleporter : object->GetComponentsInChildren<OnTriggerChangeSceneTeleport>(/*alsoInactive*/ true))
        teleporters.push_back(teleporter);
}

const SceneObject* ChangeSceneTeleportManager::GetTeleportPosition(const std::string& sceneName, bool exactOnly) const
{
    for (const auto& teleporter : teleporters)
        if (teleporter->sceneName.name == sceneName)
            return teleporter->spawnAbisTeleportPos.Get();
    // The check for an empty list guards front(), which needs at least one element.
    return exactOnly || teleporters.empty() ? nullptr : teleporters.front()->spawnAbisTeleportPos.Get();
}
