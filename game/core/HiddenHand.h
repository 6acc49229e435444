#pragma once
#include "game/core/Wish.h"

/// Takes the player's hand out of her sight, with what it holds, as while she needs both for something else.
class HiddenHand : public Wish<HiddenHand>
{
    friend Wish;
    static void Follow() {}  // the hand asks in each frame
};
