/*
 * Paints a word round the middle of its rectangle, and lets the painter measure the size which
 * that word needs.
 */
#include "engine/ui/pieces/Badge.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(Badge)
{
    Element::Describe(description);
    FIELDS(text, color, ink);
}

void Badge::Paint(ScreenPieces& painter, ScreenPainter::Rect rect) { painter.Badge(rect.Middle(), text, color, ink); }

glm::vec2 Badge::GetContentSize(ScreenPieces& painter, float) { return painter.GetBadgeSize(text); }
