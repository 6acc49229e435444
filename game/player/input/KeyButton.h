#pragma once
#include "engine/ui/pieces/Button.h"

/// Shows a key or a button of an action, and changes it: once it is used, it waits for the next press.
class KeyButton : public Button
{
public:
    void Describe(Description& description) override;
    void OnLateFrame() override;
    void OnDisabled() override { isWaiting = false; }
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    std::string changes;             // the action
    std::string original;            // as data/input.json has it, such as "Keyboard/E"
    std::string GetControl() const;  // as the player has it now

    void Use() override;
    bool TakePress(const std::string& control) override;
    bool TakeStep(glm::ivec2 /*way*/) override { return isWaiting; }
    bool HoldsFocus() const override { return isWaiting; }
    void Cancel() override { isWaiting = false; }
    bool ListensFor(PointerMoment moment) override { return !isWaiting && Button::ListensFor(moment); }

private:
    bool isWaiting = false;
    double waitsSince = 0;
};
