#pragma once
#include "engine/ui/Element.h"

/// Shows how much of something there is.
class Bar : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    void SetShare(float newShare) { share = newShare; }

    float share = 1;
    Color color = ScreenColors::Mango;
    float lowShare = 0;  // below that it turns red
};
