#pragma once
#include "engine/ui/Element.h"

/// A numbered place of what is at hand while playing. The chosen one rises.
class HotbarSlot : public Element
{
public:
    HotbarSlot() { size = {88, 88}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    int number = 1;
    std::string picture;
    int count = 1;
    bool isChosen = false;
};
