/*
 * Checks the scene rule at creation and again after each scene load or unload, and destroys its
 * own object as soon as the rule fails.
 */
#include "game/core/SceneSpecificObject.h"

#include "engine/data/Describe.h"

DESCRIBE(SceneSpecificObject) { rule.Describe(description); }

void SceneSpecificObject::OnCreated()
{
    World::sceneLoaded.Add(this, &SceneSpecificObject::LeaveIfNotAllowed);
    World::sceneUnloaded.Add(this, &SceneSpecificObject::LeaveIfNotAllowed);
    LeaveIfNotAllowed();
}

void SceneSpecificObject::LeaveIfNotAllowed()
{
    if (!rule.IsAllowedInLoadedScenes())
        World::Destroy(object);
}
