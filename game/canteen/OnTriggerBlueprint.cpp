/*
 * Carrying out the trigger plays a sound and opens the screen set in bluePrintUI, asking for the
 * game to be paused.
 */
#include "game/canteen/OnTriggerBlueprint.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

DESCRIBE(OnTriggerBlueprint)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(bluePrintUI);
}

void OnTriggerBlueprint::Execute()
{
    AudioManager::Instance()->PlaySFX("Open map");
    GameUIScreensManager::Instance()->OpenScreen(*bluePrintUI, /*pausesGame*/ true);
}
