#pragma once
#include "engine/ui/pieces/Button.h"

/// A place for one thing, as in a bag. Without a thing it is a hollow.
class Cell : public Button
{
public:
    Cell();
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    std::string note;  // in its corner, such as a number
};
