/*
 * Off phones just the painting is left out; the object and its fields stay.
 */
#include "game/ui/screens/HudButton.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"

DESCRIBE(HudButton) { Button::Describe(description); }

void HudButton::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    if (Platform::isPhone)
        Button::Paint(painter, rect);
}
