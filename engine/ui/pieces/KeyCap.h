#pragma once
#include "engine/ui/Element.h"

/// A key, or the round button of a gamepad, that does something now. That of an action follows the player's device and
/// changes of the keys; fingers see none. Without one of its own, a piece that has the focus is used as all others are.
class KeyCap : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    glm::vec2 GetContentSize(ScreenPieces& painter, float width) override;

    std::string action;  // such as "Menu", or else:
    std::string key;     // "E", "Esc", "←→", "<sprite index=0>"
    bool isOnGamepad = false;

    std::string GetShown() const;  // empty if there is nothing to press
};
