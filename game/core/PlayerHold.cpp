/*
 * HoldOrFreePlayer weighs this wish against screens, cutscenes, windows and loading.
 */
#include "game/core/PlayerHold.h"

#include "game/core/GameInputManager.h"

void PlayerHold::Follow() { GameInputManager::HoldOrFreePlayer(); }
