/*
 * Paints a share as a bar that changes its color when little is left.
 */
#include "engine/ui/pieces/Bar.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

#include <algorithm>

DESCRIBE(Bar)
{
    Element::Describe(description);
    FIELDS(share, color, lowShare);
    OPERATION(SetShare);
}

void Bar::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    // Only the painted length is clamped. With lowShare 0.25 a share of 0.2 is red, and 0.25 is
    // not.
    painter.Bar(rect, std::clamp(share, 0.0f, 1.0f), share < lowShare ? ScreenColors::Red : color);
}
