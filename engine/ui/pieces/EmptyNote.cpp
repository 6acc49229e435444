/*
 * Its picture and text go from the described fields straight to the painter's EmptyNote.
 */
#include "engine/ui/pieces/EmptyNote.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(EmptyNote)
{
    Element::Describe(description);
    FIELDS(picture, text);
}

void EmptyNote::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.EmptyNote(rect, picture, text); }
