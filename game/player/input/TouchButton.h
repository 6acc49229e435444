#pragma once
#include "game/player/input/OnScreenControlHandler.h"

/// A round button for a thumb, pressed as long as a finger is on it.
class TouchButton : public OnScreenControlHandler
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    Color color = ScreenColors::Paper;

protected:
    void Follow(const Finger& finger) override;

private:
    std::string picture;  // "↑" and "↓" become arrows
};
