/*
 * Its fields go to the painter with only the rectangle's top left corner, so the rectangle's width
 * and height do not reach Slot.
 */
#include "engine/ui/pieces/HotbarSlot.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(HotbarSlot)
{
    Element::Describe(description);
    FIELDS(number, picture, count, isChosen);
}

void HotbarSlot::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.Slot({rect.x, rect.y}, number, picture, count, isChosen);
}
