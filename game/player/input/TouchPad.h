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
    bool TakesWaitingFingers() const override { return true; }
};
