/*
 * Shows the pages set in data in a popup window when the player uses the trigger. The window locks
 * input and pauses the game, and a flag decides whether each page must be seen before it closes.
 */
#include "game/interaction/OnTriggerInteractPopUp.h"

#include "engine/scene/Describe.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(OnTriggerInteractPopUp)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(PopUpContent, allPagesNeedToBeSeenToClose, popupType);
}

void OnTriggerInteractPopUp::Execute()
{
    UIUtilityManager::Instance()->ShowPopUpWindow({.type = popupType,
                                                   .contents = PopUpContent,
                                                   .lockInputAndPauseGame = true,
                                                   .allPagesNeedToBeSeen = allPagesNeedToBeSeenToClose});
}
