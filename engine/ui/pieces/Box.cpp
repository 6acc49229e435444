/*
 * Paints one flat area from its color, radius and softness, over its whole rectangle.
 */
#include "engine/ui/pieces/Box.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(Box)
{
    Element::Describe(description);
    FIELDS(color, radius, softness);
}

void Box::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.Box(rect, radius, color, 1, softness); }
