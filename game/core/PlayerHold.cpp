#include "game/core/PlayerHold.h"

#include "game/core/GameInputManager.h"

void PlayerHold::Set(bool isOnNow)
{
    if (isOnNow == isOn)
        return;
    isOn = isOnNow;
    wishes += isOn ? 1 : -1;
    GameInputManager::HoldOrFreePlayer();
}
