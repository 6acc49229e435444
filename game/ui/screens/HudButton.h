#pragma once
#include "engine/ui/pieces/Button.h"

/// Opens a screen while the game is played. Only phones show it: elsewhere it is a key, for the mouse looks around.
class HudButton : public Button
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
};
