/*
 * Gives the painter its rectangle, picture and title to draw the frame.
 */
#include "engine/ui/pieces/Window.h"

#include "engine/scene/Describe.h"

DESCRIBE(Window)
{
    Element::Describe(description);
    FIELDS(picture, title);
}

void Window::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.Window(rect, picture, title); }
