#pragma once
#include "engine/ui/Element.h"

/// A short word about something, such as "Open", as wide as the word.
class Badge : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    glm::vec2 GetContentSize(ScreenPieces& painter, float width) override;

    std::string text;
    Color color = ColorOf(0xDDF0D8), ink = ScreenColors::GreenLip;
};
