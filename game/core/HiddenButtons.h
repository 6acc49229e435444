#pragma once
#include "game/core/Wish.h"

/// Takes the buttons away that open screens, and their keys: nobody looks into her bag while a game runs against the
/// clock.
class HiddenButtons : public Wish<HiddenButtons>
{
    friend Wish;
    static void Follow();
};
