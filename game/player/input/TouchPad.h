#pragma once
#include "game/player/input/OnScreenControlHandler.h"

/// A pad on which a thumb says where to go. It can be caught beside its disc, too.
class TouchPad : public OnScreenControlHandler
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

protected:
    void Follow(const Finger& finger) override;
    void LetGo() override;

private:
    void PressAhead(bool isPressedNow);

    std::string controlPathAhead;  // that a thumb presses by pushing far ahead, as no other one is free for it
    bool isPressedAhead = false;
};
