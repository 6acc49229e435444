/*
 * Holds a number that keys and the pointer move between two ends. TakeStep goes through Move, and
 * Hear works out a place, but both end in SetValue, which alone clamps and raises OnChange.
 */
#include "engine/ui/pieces/Slider.h"

#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(Slider)
{
    Control::Describe(description);
    FIELDS(from, to, step, value, OnChange);
    OPERATION(SetValue);
    OPERATION(Move);
}

void Slider::SetValue(float newValue)
{
    // std::clamp needs ends in order. With from 5 and to 2 the upper end becomes 5, so the value
    // is 5.
    newValue = std::clamp(newValue, from, std::max(from, to));
    // The new value is stored before OnChange is raised.
    if (std::exchange(value, newValue) != newValue)
        OnChange.Raise(value);
}

void Slider::SetEnds(float newFrom, float newTo)
{
    from = newFrom;
    to = newTo;
    SetValue(value);
}

bool Slider::TakeStep(glm::ivec2 way)
{
    if (way.x == 0)
        return false;
    Press();
    Move(static_cast<float>(way.x));
    return true;
}

bool Slider::ListensFor(PointerMoment moment) { return Control::ListensFor(moment) || moment == PointerMoment::Drag; }

void Slider::Hear(PointerMoment moment, const Pointer& pointer)
{
    Control::Hear(moment, pointer);
    const bool isHeld = moment == PointerMoment::Down || moment == PointerMoment::Drag;
    if (!isHeld || pointer.button != 0 || !IsUsable())
        return;
    const float width = GetSize().x - ScreenPieces::SliderKnob;
    // Measured from the left edge, less half a knob, so the knob's middle follows the pointer.
    const float way =
        object->ToLocal(glm::vec3(pointer.place, 0)).x + pivot.x * GetSize().x - ScreenPieces::SliderKnob / 2;
    SetValue(from + (to - from) * std::clamp(way / width, 0.0f, 1.0f));
}

void Slider::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    // Equal ends would divide by zero.
    painter.Slider(rect, to > from ? (value - from) / (to - from) : 0, GetState());
}
