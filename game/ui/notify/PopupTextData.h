#pragma once
#include "engine/audio/SoundName.h"
#include "engine/ui/ScreenPieces.h"
#include "game/ui/localisation/TextID.h"

/// A short text for a plate that slides in, and what is otherwise than usual about it.
struct PopupTextData
{
    TextID stringID;
    std::string iconSprite = {};
    Look background = Look::Green;
    Color textColor = {0, 0, 0, 0};  // invisible: the one for that plate
    float durationHold = 0;          // seconds; 0 = as long as all others there
    SoundName sfxPopup = {};         // of sliding in

    void Describe(Description& description);
};
