#pragma once
#include "engine/ui/Element.h"

class Label;

/// Covers the whole screen while the player has to wait: dishes hop on the counter, and a tip helps to pass the time.
class LoaderPicture : public Element
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;  // with another tip
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

private:
    std::vector<std::string> dishes;  // pictures
    std::vector<std::string> tips;    // string ids
    Ref<Label> tip;
};
