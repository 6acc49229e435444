/*
 * ShowOrHideDisplay lets this wish hide the hudPanel alone.
 */
#include "game/core/HiddenPanel.h"

#include "game/core/GameInputManager.h"

void HiddenPanel::Follow() { GameInputManager::ShowOrHideDisplay(); }
