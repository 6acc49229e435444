#include "game/ui/widgets/UICarouselScroll.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/Screens.h"

DESCRIBE(UICarouselScroll)
{
    Element::Describe(description);
    FIELDS(itemSpacing, autoScrollSpeed);
}

void UICarouselScroll::OnLateFrame()
{
    std::vector<Element*> pieces;
    for (const auto& child : object->GetChildren())
        if (child->IsActive())
            pieces.push_back(child->GetComponent<Element>());
    if (pieces.empty())
        return;

    const float room = GetSize().x, step = pieces.front()->GetSize().x + itemSpacing, length = step * pieces.size();
    const bool isEndless = length - step >= room;  // one piece can be out of sight
    if (isEndless && !isDragging)
        way -= autoScrollSpeed * Time::Delta();

    float place = isEndless ? way : (room - length + itemSpacing) / 2;
    for (Element* piece : pieces)
    {
        piece->AnchorTo(Anchor::Left);
        piece->SetAnchoredPosition({isEndless ? glm::mod(place + step, length) - step : place, 0});
        place += step;
    }
}

bool UICarouselScroll::ListensFor(PointerMoment moment)
{
    return moment == PointerMoment::BeginDrag || moment == PointerMoment::Drag || moment == PointerMoment::EndDrag;
}

void UICarouselScroll::Hear(PointerMoment moment, const Pointer& pointer)
{
    isDragging = moment != PointerMoment::EndDrag;
    if (moment == PointerMoment::Drag)
        way += pointer.moved.x / Screens::GetPixelsPerUnit();
}

/// Pieces come and go behind the edge of what the row lies on.
std::optional<ScreenPainter::Rect> UICarouselScroll::GetOpening(ScreenPainter::Rect rect) const
{
    return ScreenPainter::Rect{rect.x - itemSpacing, rect.y, rect.width + 2 * itemSpacing, rect.height};
}
