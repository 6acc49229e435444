#pragma once
#include "game/core/Wish.h"

/// Takes away what the display tells of the day, such as money and map, as while the player has eyes only for her next
/// step. She keeps her prompts, and her controls on phones.
class HiddenPanel : public Wish<HiddenPanel>
{
    friend Wish;
    static void Follow();
};
