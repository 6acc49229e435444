#pragma once
#include "game/core/Wish.h"

/// News that can wait are told afterwards, as while the player fights.
class Undisturbed : public Wish<Undisturbed>
{
    friend Wish;
    static void Follow() {}  // whoever has news asks
};
