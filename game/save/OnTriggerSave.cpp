/*
 * Saves on this device only, asks for the save icon and then shows the loader for a duration of 2.
 */
#include "game/save/OnTriggerSave.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(OnTriggerSave) { TriggerEventBaseClass::Describe(description); }

void OnTriggerSave::Execute()
{
    OfflineDataManager::Instance()->SaveAllData({.showIcon = true});
    UIUtilityManager::Instance()->StartLoaderScreen({.duration = 2});
}
