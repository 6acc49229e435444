#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Screens.h"
#include "tests/PlayerHands.h"

/// The game on a phone, where a unit of its screens is a pixel.
class PhoneGame : public PlayedGame
{
protected:
    PhoneGame()
    {
        Platform::isPhone = true;
        SetScreen({1707, 960});
    }
    ~PhoneGame() override { SetScreen({1920, 1080}); }

    static void SetScreen(glm::ivec2 pixels)
    {
        Screens::SetPixels(pixels);
        Input::SetScreenSize(pixels);
    }
};
