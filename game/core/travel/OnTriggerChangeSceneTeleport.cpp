/*
 * Executing the trigger hands Teleport to PlacedObjectStorage as a callback, and Teleport then
 * notes the way back and has SceneLoadManager load the other scene.
 */
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerChangeSceneTeleport)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(sceneName, spawnAbisTeleportPos, forcedHereWhenReturn, OnChangeScene);
}

void OnTriggerChangeSceneTeleport::Execute()
{
    PlacedObjectStorage::LeaveScene("popup-ground-item-teleport-warning-desc",
                                    {this, &OnTriggerChangeSceneTeleport::Teleport});
}

void OnTriggerChangeSceneTeleport::Teleport()
{
    SceneLoadManager& loader = *SceneLoadManager::Instance();
    AudioManager::Instance()->PlaySFX("Teleport");
    // World still names the scene that is being left, because the load starts later. The place is
    // therefore stored under this scene and used on the return to it.
    if (forcedHereWhenReturn)
        loader.ForcedReturnPos(World::GetSceneName(), spawnAbisTeleportPos->GetPosition(),
                               spawnAbisTeleportPos->GetAngles());
    OnChangeScene.Raise();
    loader.LoadScene(sceneName, /*teleportOnArrival*/ true);
    PopupTextManager::Instance()->ClearAllActivePopUp();
}
