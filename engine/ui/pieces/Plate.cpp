/*
 * The look becomes a lacquer at each painting, so a changed look needs no refresh.
 */
#include "engine/ui/pieces/Plate.h"

#include "engine/scene/Describe.h"

DESCRIBE(Plate)
{
    Element::Describe(description);
    FIELDS(look, radius, lift);
}

void Plate::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.Tile(rect, radius, LacquerOf(look), lift);
}
