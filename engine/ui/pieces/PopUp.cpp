/*
 * Hands its frame to the painter; the awning's look becomes a lacquer on the way.
 */
#include "engine/ui/pieces/PopUp.h"

#include "engine/scene/Describe.h"

DESCRIBE(PopUp)
{
    Element::Describe(description);
    FIELDS(title, chalk, awning);
}

void PopUp::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.PopUp(rect, title, chalk, LacquerOf(awning));
}
