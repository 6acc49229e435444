/*
 * Holds the player and hides the display together, or releases both.
 */
#include "game/quests/OnlyWatching.h"

#include "engine/scene/Describe.h"

DESCRIBE(OnlyWatching) {}

void OnlyWatching::Watch(bool isWatching)
{
    hold.Set(isWatching);
    display.Set(isWatching);
}
