#pragma once
#include "engine/ui/Element.h"

/// What stands where there is nothing yet, and how to get something.
class EmptyNote : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    std::string picture, text;
};
