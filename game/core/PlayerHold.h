#pragma once
#include "game/core/Wish.h"

/// Lets the player wait, as a fade does. A screen or a cutscene may hold her longer.
class PlayerHold : public Wish<PlayerHold>
{
    friend Wish;
    static void Follow();
};
