/*
 * Binds one finger to one control and turns what it does into a value. Hear or OnFrame picks the
 * finger by its pointer number, Follow of the derived class reads it, and SendValue passes the
 * result on to Input. OnFrame looks the finger up again each time, so a lifted one brings the
 * value back to zero.
 */
#include "game/player/input/OnScreenControlHandler.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"
#include "engine/ui/Screens.h"

#include <algorithm>
#include <utility>

DESCRIBE(OnScreenControlHandler)
{
    Element::Describe(description);
    FIELDS(controlPath);
}

static const Finger* FindFinger(int pointer)
{
    const auto found = std::ranges::find(Input::GetFingers(), pointer, &Finger::pointer);
    return found != Input::GetFingers().end() ? &*found : nullptr;
}

void OnScreenControlHandler::Hear(PointerMoment, const Pointer& pressed)
{
    if (FindFinger(pointer))
        return;  // the first one goes on
    pointer = pressed.pointer;
    Follow({pointer, pressed.place});  // it may be lifted again within this frame
}

void OnScreenControlHandler::OnFrame()
{
    // A finger that is already followed is kept; Screens is asked for another one only when there
    // is none.
    if (!FindFinger(pointer) && TakesWaitingFingers())
        pointer = Screens::TakeWaitingFinger(*object);
    if (const Finger* const finger = FindFinger(pointer))
        Follow(*finger);
    else
        SendValue(glm::vec2(0));
}

void OnScreenControlHandler::OnDisabled()
{
    pointer = 0;
    // No OnFrame notices a lifted finger once this is off, so the control would stay pressed.
    SendValue(glm::vec2(0));
}

glm::vec2 OnScreenControlHandler::GetWayTo(const Finger& finger) const
{
    // The pivot is the middle, so the edges lie at 0.5 from it on either axis.
    return glm::vec2(object->ToLocal(glm::vec3(finger.place, 0))) / GetSize();
}

void OnScreenControlHandler::SendValue(glm::vec2 newValue)
{
    // The new value is stored before the comparison, and Input hears of changes only.
    if (std::exchange(value, newValue) != newValue)
        Input::SetControl(controlPath, value);
}

void OnScreenControlHandler::PaintDisc(ScreenPieces& painter, glm::vec2 middle, float size, bool isPressed,
                                       const Color& color)
{
    const float sunk = isPressed ? ScreenPieces::PressDepth : 0;
    const ScreenPainter::Rect disc{middle.x - size / 2, middle.y - size / 2 + sunk, size, size};
    // Taking sunk off again keeps the shadow in place while the disc sinks towards it.
    painter.Box({disc.x, disc.y + 8 - sunk, size, size}, size / 2, ScreenColors::Shadow, 0.35f);
    painter.Box(disc, size / 2, color, isPressed ? 1 : 0.8f);
}
