/*
 * Turns the finger's place into a direction with a strength from 0 to 1, and paints the knob from
 * the value that was sent, not from the finger. The knob therefore stops at Reach while the thumb
 * may go on.
 */
#include "game/player/input/TouchPad.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

#include <algorithm>

// Shares of its size.
static constexpr float Disc = 0.6f, Knob = 0.28f;
static constexpr float Reach = 0.2f;  // where the thumb asks for full speed

DESCRIBE(TouchPad) { OnScreenControlHandler::Describe(description); }

void TouchPad::Follow(const Finger& finger)
{
    constexpr float still = 0.15f;  // a thumb that rests trembles
    const glm::vec2 way = GetWayTo(finger) / Reach;
    const float length = glm::length(way);
    // With lengths in shares of Reach, 0.1 gives nothing, 0.5 gives half speed, and 2 is divided
    // by 2 to give 1.
    SendValue(length < still ? glm::vec2(0) : way / std::max(length, 1.0f));
}

void TouchPad::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    using namespace ScreenColors;
    const float size = rect.width * Disc;
    const ScreenPainter::Rect disc{rect.Middle().x - size / 2, rect.Middle().y - size / 2, size, size};
    painter.Box(disc.Grown(6), size / 2 + 6, Shadow, 0.3f);
    painter.Box(disc, size / 2, Paper, 0.4f);
    // The value counts upwards and the screen downwards, hence the minus.
    const glm::vec2 knob = rect.Middle() + glm::vec2(value.x, -value.y) * rect.width * Reach;
    PaintDisc(painter, knob, rect.width * Knob, /*isPressed*/ value != glm::vec2(0));
}
