#pragma once
#include "game/core/Wish.h"

/// Lets the player see nothing but the world for a moment, as while she washes her hands.
class HiddenDisplay : public Wish<HiddenDisplay>
{
    friend Wish;
    static void Follow();
};
