#pragma once
#include "engine/ui/pieces/Badge.h"

/// Tells on a button how many achievements the player can claim.
class AchievementMark : public Badge
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
};
