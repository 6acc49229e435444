#pragma once
#include "engine/ui/pieces/Button.h"

/// Is not to be seen, for it is the whole screen: a press anywhere goes on.
class NextDialogueButton : public Button
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces&, ScreenPainter::Rect) override {}
};
