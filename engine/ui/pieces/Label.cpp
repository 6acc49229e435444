/*
 * Draws a text as one line or as a wrapped paragraph, and measures it the same way for the layout.
 */
#include "engine/ui/pieces/Label.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(Label)
{
    Element::Describe(description);
    FIELDS(text, textSize, color, align, wraps, visibleLetters);
    OPERATION(SetText);
}

void Label::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    if (wraps)
        return painter.Paragraph(text, rect, textSize, color, align, visibleLetters);
    // The place given is where the text is aligned: in a rectangle at x 100 that is 200 wide, it
    // is 100, 200 or 300.
    const float share = align == Align::Left ? 0 : align == Align::Middle ? 0.5f : 1;
    painter.Label(text, {rect.x + rect.width * share, rect.Middle().y}, rect.width, textSize, color, align,
                  visibleLetters);
}

glm::vec2 Label::GetContentSize(ScreenPieces& painter, float width)
{
    // Without wrapping, the height is measured with 1 more than the text's own width, so it has
    // room for one line.
    const float whole = painter.TextWidth(text, textSize);
    return {std::min(whole, width), painter.ParagraphHeight(text, wraps ? width : whole + 1, textSize)};
}

int Label::CountLetters() const { return static_cast<int>(ReadStyledText(text).size()); }
