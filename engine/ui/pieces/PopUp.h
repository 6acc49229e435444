#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScreenPieces.h"

/// The frame of a notice or a question. Its title stands in chalk on a little blackboard.
class PopUp : public Element
{
public:
    PopUp() { size = {940, 440}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    std::string title;
    Color chalk = ScreenColors::White;
    Look awning = Look::Red;
};
