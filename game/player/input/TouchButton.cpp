/*
 * Turns the finger's distance from the middle into pressed or not, and paints the disc from that
 * same value. A finger that slides off releases the button, and presses it again when it slides
 * back.
 */
#include "game/player/input/TouchButton.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(TouchButton)
{
    OnScreenControlHandler::Describe(description);
    FIELDS(picture);
}

void TouchButton::Follow(const Finger& finger)
{
    constexpr float reach = 0.65f;  // a thumb is not exact
    // The rim lies at 0.5, so a button 100 wide still feels a thumb 65 from its middle.
    SendValue({glm::length(GetWayTo(finger)) < reach, 0});
}

void TouchButton::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    const bool isPressed = value.x > 0;
    PaintDisc(painter, rect.Middle(), rect.width, isPressed, color);
    const glm::vec2 middle = rect.Middle() + glm::vec2(0, isPressed ? ScreenPieces::PressDepth : 0);
    if (picture == "↑" || picture == "↓")
        painter.Arrow(middle, {0, picture == "↓" ? 1 : -1}, rect.width * 0.2f, ScreenColors::Ink);
    else
        painter.Picture(picture, middle, rect.width * 0.58f);
}
