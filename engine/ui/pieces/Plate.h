#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScreenPieces.h"

/// A thick tile that other pieces stand on. Its lip is below its rectangle.
class Plate : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    Look look = Look::Paper;
    float radius = 32;
    float lift = 8;
};
