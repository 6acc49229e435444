#pragma once
#include "engine/ui/Element.h"

/// A flat area with round corners, such as the insets on which things lie.
class Box : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    Color color = ScreenColors::Inset;
    float radius = 32;
    float softness = 0;  // of the edge, for shadows
};
