#include "engine/ui/pieces/KeyCap.h"

#include "engine/scene/Describe.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(KeyCap)
{
    Element::Describe(description);
    FIELDS(key, isOnGamepad);
    OPERATION(SetKey);
}

void KeyCap::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    painter.Key({rect.x, rect.y}, key, rect.height, isOnGamepad);
}

glm::vec2 KeyCap::GetContentSize(ScreenPieces& painter, float)
{
    const float height = GetSize().y;
    return {painter.KeyWidth(key, height), height};
}
