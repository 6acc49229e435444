#pragma once
#include "engine/ui/Element.h"

/// A word and a line that part a list.
class Divider : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    std::string text;
};
