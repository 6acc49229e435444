#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Pointer.h"

#include <optional>

enum class ScrollDirection
{
    Horizontal,
    Vertical  // from the bottom up
};

/// A row of equal pieces. If it is longer than the room for it, it goes round without end, by itself or as the player
/// drags it: who leaves on one side comes back on the other. A column waits for the player.
class UICarouselScroll : public Element, public PointerListener
{
public:
    void Describe(Description& description) override;

    void ResetCarousel() { way = 0; }

    bool CatchesPointer() const override { return true; }
    std::optional<ScreenPainter::Rect> GetOpening(ScreenPainter::Rect rect) const override;
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

protected:
    void OnEnabled() override { isDragging = false; }
    void OnLateFrame() override;

private:
    ScrollDirection direction = ScrollDirection::Horizontal;
    float itemSpacing = 0;
    float autoScrollSpeed = 150;  // to the left, units a second

    float way = 0;  // that the first piece has gone
    bool isDragging = false;
};
