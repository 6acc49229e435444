#pragma once
#include "engine/ui/Element.h"

/// A text. It never leaves its rectangle: it shrinks, and then ends with dots. Tags colour parts: see StyledText.h.
class Label : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    glm::vec2 GetContentSize(ScreenPieces& painter, float width) override;

    virtual void SetText(const std::string& newText) { text = newText; }

    std::string text;
    float textSize = 32;
    Color color = ScreenColors::Ink;
    Align align = Align::Left;
    bool wraps = false;

    // For typewriters: as if the letters came one by one. Tags are no letters.
    int visibleLetters = -1;  // all
    int CountLetters() const;
};
