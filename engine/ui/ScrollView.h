#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Pointer.h"

/// How far a list can be moved.
enum class ScrollLimit
{
    Content,  // to its ends
    None
};

/// A window onto its first child, which may be larger. It is moved by dragging, with the wheel, or by the focus.
class ScrollView : public Element, public PointerListener
{
public:
    void Describe(Description& description) override;
    void OnLateFrame() override;

    bool isHorizontal = false, isVertical = true;
    ScrollLimit limit = ScrollLimit::Content;
    bool hasBar = true;  // if there is something to scroll

    Element* GetContent() const;
    glm::vec2 GetPosition() const;  // from (0, 0), the bottom left, to (1, 1)
    void SetPosition(glm::vec2 position);

    /// Scrolls all lists around it so far that it can be seen.
    static void Reveal(const Element& element);

    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }
    std::optional<ScreenPainter::Rect> GetOpening(ScreenPainter::Rect rect) const override;
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

private:
    glm::vec2 GetExcess() const;
    glm::vec2 GetOffset() const;
    const Element& FindCard(const Element& element) const;
    void Move(glm::vec2 way);

    glm::vec2 speed{0};  // units a second, after a drag
    glm::vec2 draggedWay{0};
    bool isDragged = false, isBarDragged = false;
};
