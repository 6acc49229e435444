/*
 * Passes its text and its rectangle to the painter, which draws the divider.
 */
#include "engine/ui/pieces/Divider.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(Divider)
{
    Element::Describe(description);
    FIELDS(text);
}

void Divider::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.Divider(rect, text); }
