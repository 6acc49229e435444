/*
 * ShowOrHideDisplay reads this wish for the buttons and screen hints.
 */
#include "game/core/HiddenButtons.h"

#include "game/core/GameInputManager.h"

void HiddenButtons::Follow() { GameInputManager::ShowOrHideDisplay(); }
