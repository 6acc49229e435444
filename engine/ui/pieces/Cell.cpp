/*
 * Paints a button with a note in its lower right corner, or a hollow.
 */
#include "engine/ui/pieces/Cell.h"

#include "engine/scene/Describe.h"

DESCRIBE(Cell)
{
    Button::Describe(description);
    FIELDS(note);
}

Cell::Cell()
{
    size = {96, 96};
    radius = 22;
}

void Cell::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    // An empty cell that is focused, pressed, disabled or chosen is painted as a button, so that
    // this shows.
    if (picture.empty() && GetState() == PieceState::Idle && !isChosen)
        return painter.Hollow(rect);
    Button::Paint(painter, rect);
    painter.Text(note, {rect.x + rect.width - 10, rect.y + rect.height - 18}, ScreenPainter::SmallestText,
                 ScreenColors::Ink, Align::Right);
}
