#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScreenPieces.h"

/// The striped cloth over a stall, for signs. Its beam is above its rectangle.
class Awning : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    int scallops = 11;
    Look look = Look::Red;
};
