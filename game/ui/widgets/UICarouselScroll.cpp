/*
 * Lays the active children out in a line anew each late frame. Its own scrolling and the player's
 * drag both only change way, from which the layout then derives each place, so no piece keeps a
 * position of its own.
 */
#include "game/ui/widgets/UICarouselScroll.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/Screens.h"

DESCRIBE(UICarouselScroll)
{
    Element::Describe(description);
    FIELDS(direction, itemSpacing, autoScrollSpeed);
}

void UICarouselScroll::OnLateFrame()
{
    std::vector<Element*> pieces;
    for (const auto& child : object->GetChildren())
        if (child->IsActive())
            pieces.push_back(child->GetComponent<Element>());
    if (pieces.empty())
        return;

    const bool isRow = direction == ScrollDirection::Horizontal;
    const int along = static_cast<int>(direction);
    const float room = GetSize()[along], step = pieces.front()->GetSize()[along] + itemSpacing;
    const float length = step * pieces.size();
    // With a step of 120 and room for 500, five pieces (600 - 120 = 480) stay still, while six
    // (600) go round.
    const bool isEndless = length - step >= room;  // one piece can be out of sight
    if (isEndless && isRow && !isDragging)
        way -= autoScrollSpeed * Time::Delta();

    // A short row is centred. The spacing after the last piece is added back: three pieces of 100
    // with gaps of 20 in 500 start at 80 and end at 420.
    float place = isEndless ? way : (room - length + itemSpacing) / 2;
    for (Element* piece : pieces)
    {
        glm::vec2 position(0);
        // The range is from -step to length - step, so a piece is wholly out before it jumps. With
        // a step of 120 and a length of 720, -50 stays and -121 becomes 599.
        position[along] = isEndless ? glm::mod(place + step, length) - step : place;
        piece->AnchorTo(isRow ? Anchor::Left : Anchor::Bottom);
        piece->SetAnchoredPosition(position);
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
    // The pointer moves in pixels, but way is in units of the layout.
    if (moment == PointerMoment::Drag)
        way += pointer.moved[static_cast<int>(direction)] / Screens::GetPixelsPerUnit();
}

/// Pieces come and go behind the edge of what the row lies on.
std::optional<ScreenPainter::Rect> UICarouselScroll::GetOpening(ScreenPainter::Rect rect) const
{
    if (direction == ScrollDirection::Horizontal)
        return ScreenPainter::Rect{rect.x - itemSpacing, rect.y, rect.width + 2 * itemSpacing, rect.height};
    return ScreenPainter::Rect{rect.x, rect.y - itemSpacing, rect.width, rect.height + 2 * itemSpacing};
}
