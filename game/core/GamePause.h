#pragma once
#include "engine/time/Time.h"
#include "game/core/Wish.h"

/// Lets the game stand still, as an open screen does.
class GamePause : public Wish<GamePause>
{
    friend Wish;
    static void Follow() { Time::scale = IsAnyOn() ? 0 : 1; }
};
