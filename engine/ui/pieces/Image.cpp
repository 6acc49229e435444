/*
 * Draws a camera's image or, where no camera is set, a picture, cut to the share that is shown.
 */
#include "engine/ui/pieces/Image.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

#include <algorithm>

DESCRIBE(Image)
{
    Element::Describe(description);
    FIELDS(picture, camera, radius, color, share, fillsUpwards);
    OPERATION(SetPicture);
}

void Image::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    ScreenPainter::Rect visible = rect;
    // A share of 0.25 in a rectangle 100 high leaves its lowest 25 when filling upwards.
    const float shown = std::clamp(share, 0.0f, 1.0f);
    if (fillsUpwards)
        visible = {rect.x, rect.y + rect.height * (1 - shown), rect.width, rect.height * shown};
    else
        visible.width *= shown;
    // Only the clip shrinks: the picture is still laid out in the whole rectangle, so it keeps its
    // size while share changes.
    painter.BeginClip(visible);
    if (camera)
        painter.Image(camera->GetImage(), rect, radius, color);
    else if (!picture.empty())
        painter.Picture(picture, rect.Middle(), std::min(rect.width, rect.height), color);
    painter.EndClip();
}
