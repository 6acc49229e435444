#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScreenPieces.h"

/// The frame of a full screen: paper under the canteen's awning, with its title above.
class Window : public Element
{
public:
    Window() { size = {1500, 790}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    std::string picture, title;
};
