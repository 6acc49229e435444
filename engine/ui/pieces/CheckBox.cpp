/*
 * Paints the box by its state and tells of changes.
 */
#include "engine/ui/pieces/CheckBox.h"

#include "engine/scene/Describe.h"

DESCRIBE(CheckBox)
{
    Control::Describe(description);
    FIELDS(isOn, OnChange);
    OPERATION(SetOn);
}

void CheckBox::SetOn(bool isOnNow)
{
    // The new state is stored before the event, and setting the same state again raises nothing.
    if (std::exchange(isOn, isOnNow) != isOnNow)
        OnChange.Raise(isOn);
}

void CheckBox::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.CheckBox({rect.x, rect.y}, isOn, GetState());
}
