/*
 * Keeps a state that Use flips by way of SetOn, so a press is told just like a call.
 */
#pragma once
#include "engine/ui/Control.h"

/// Something that is on or off.
class CheckBox : public Control
{
public:
    CheckBox() { size = {52, 52}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    void Use() override { SetOn(!isOn); }

    Event<bool> OnChange;

    void SetOn(bool isOnNow);

private:
    bool isOn = false;
};
