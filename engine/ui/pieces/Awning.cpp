/*
 * Paints the cloth with its number of scallops, in the lacquer that its look names.
 */
#include "engine/ui/pieces/Awning.h"

#include "engine/scene/Describe.h"

DESCRIBE(Awning)
{
    Element::Describe(description);
    FIELDS(scallops, look);
}

void Awning::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.Awning(rect, scallops, LacquerOf(look)); }
