/*
 * ShowOrHideDisplay lets this wish hide both the panel and the player's hud.
 */
#include "game/core/HiddenDisplay.h"

#include "game/core/GameInputManager.h"

void HiddenDisplay::Follow() { GameInputManager::ShowOrHideDisplay(); }
