/*
 * Darkens what is behind a window, and answers from the list of enabled curtains which canvases
 * have one and which are covered.
 */
#include "engine/ui/pieces/Curtain.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"

#include <algorithm>

DESCRIBE(Curtain) { Element::Describe(description); }

void Curtain::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.Box(rect.Grown(2), 0, ColorOf(0x3B2038), 0.3f);
}

bool Curtain::IsOn(const Canvas& canvas)
{
    return std::ranges::any_of(running, [&](const Curtain* curtain) { return curtain->GetCanvas() == &canvas; });
}

bool Curtain::Covers(const Canvas& lower)
{
    const auto coversIt = [&](const Curtain* curtain)
    {
        const Canvas* const window = curtain->GetCanvas();
        // A window that is leaving no longer covers anything, though IsOn still counts its
        // curtain.
        return window && window->order > lower.order && !window->isLeaving;
    };
    return std::ranges::any_of(running, coversIt);
}
