#include "engine/ui/ScrollView.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/ScreenPieces.h"
#include "engine/ui/Screens.h"

using namespace glm;

static constexpr float Braking = 8;  // how fast it comes to rest, in shares a second
static constexpr float WheelStep = 110;
static constexpr float BarWidth = 14;
static constexpr float RevealMargin = 30;  // shows that the list goes on

DESCRIBE(ScrollView)
{
    Element::Describe(description);
    FIELDS(isHorizontal, isVertical, limit, hasBar);
}

Element* ScrollView::GetContent() const
{
    const auto& children = object->GetChildren();
    return children.empty() ? nullptr : children.front()->GetComponent<Element>();
}

/// How much of the content does not fit.
vec2 ScrollView::GetExcess() const
{
    const Element* const content = GetContent();
    return content ? content->GetSize() - GetSize() : vec2(0);
}

/// From the own lower left corner to that of the content.
vec2 ScrollView::GetOffset() const
{
    const Element* const content = GetContent();
    return content ? vec2(content->object->GetLocalPosition()) - content->pivot * content->GetSize() + pivot * GetSize()
                   : vec2(0);
}

vec2 ScrollView::GetPosition() const
{
    const vec2 excess = GetExcess(), offset = GetOffset();
    return {excess.x > 0 ? -offset.x / excess.x : 0, excess.y > 0 ? -offset.y / excess.y : 1};
}

void ScrollView::SetPosition(vec2 position)
{
    speed = vec2(0);
    Move(-max(GetExcess(), vec2(0)) * position - GetOffset());
}

void ScrollView::Move(vec2 way)
{
    Element* const content = GetContent();
    if (!content)
        return;
    way *= vec2(isHorizontal, isVertical);
    if (limit == ScrollLimit::Content)
    {
        // What is too short to move begins at the top, and at the left unless its anchor is further to the right.
        const vec2 excess = GetExcess(), offset = GetOffset();
        const float rest = std::max(-excess.x, 0.0f) * content->pivot.x;
        if (isHorizontal)
            way.x = clamp(offset.x + way.x, rest - std::max(excess.x, 0.0f), rest) - offset.x;
        if (isVertical)
            way.y = clamp(offset.y + way.y, -excess.y, std::max(-excess.y, 0.0f)) - offset.y;
    }
    if (way != vec2(0))
        content->SetAnchoredPosition(content->GetAnchoredPosition() + way);
}

bool ScrollView::ListensFor(PointerMoment moment)
{
    const vec2 excess = GetExcess();
    const bool canMove = limit == ScrollLimit::None || (isHorizontal && excess.x > 0) || (isVertical && excess.y > 0);
    return canMove
           && (moment == PointerMoment::BeginDrag || moment == PointerMoment::Drag || moment == PointerMoment::EndDrag
               || moment == PointerMoment::Scroll);
}

void ScrollView::Hear(PointerMoment moment, const Pointer& pointer)
{
    if (moment == PointerMoment::Scroll)
    {
        // The wheel goes up to see what is higher. A list that only goes sideways follows it too.
        const vec2 steps = isVertical ? pointer.scroll : vec2(pointer.scroll.x - pointer.scroll.y, 0);
        speed -= steps * WheelStep * Braking;
    }
    else if (moment == PointerMoment::Drag)
    {
        vec2 way = pointer.moved / Screens::GetPixelsPerUnit();
        if (isBarDragged)
            way *= -GetContent()->GetSize() / GetSize();
        draggedWay += way;
        Move(way);
    }
    else
    {
        const float fromRight = GetSize().x * (1 - pivot.x) - object->ToLocal(vec3(pointer.place, 0)).x;
        isDragged = moment == PointerMoment::BeginDrag;
        isBarDragged = isDragged && hasBar && fromRight < BarWidth * 2;
        if (isBarDragged)
            speed = vec2(0);
    }
}

void ScrollView::OnLateFrame()
{
    const float seconds = std::max(Time::RealDelta(), 0.001f);
    if (isDragged)
        speed = isBarDragged ? vec2(0) : mix(speed, std::exchange(draggedWay, vec2(0)) / seconds, 0.5f);
    else
    {
        const float left = std::exp(-Braking * seconds);
        Move(speed * (1 - left) / Braking);  // also keeps a list in its place that has become shorter
        speed *= left;
        if (length(speed) < 10)
            speed = vec2(0);
    }
}

void ScrollView::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    const float excess = GetExcess().y;
    if (!hasBar || !isVertical || excess <= 0)
        return;
    const float visible = rect.height / (rect.height + excess), from = (1 - GetPosition().y) * (1 - visible);
    painter.ScrollBar({rect.x + rect.width - BarWidth, rect.y, BarWidth, rect.height}, from, from + visible);
}

std::optional<ScreenPainter::Rect> ScrollView::GetOpening(ScreenPainter::Rect rect) const
{
    // Where it does not scroll there is room for the ring round the focus.
    const vec2 room = vec2(!isHorizontal, !isVertical) * ScreenPieces::RingWidth;
    return ScreenPainter::Rect{rect.x - room.x, rect.y - room.y, rect.width + 2 * room.x, rect.height + 2 * room.y};
}

/// The card of a list that it lies on, if all of that can be seen at once.
const Element& ScrollView::FindCard(const Element& element) const
{
    const SceneObject* const content = object->GetChildren().front().get();
    const SceneObject* card = element.object;
    while (card != content && card->GetParent() != content)
        card = card->GetParent();
    const auto* const whole = card->GetComponent<Element>();
    const vec2 ways(isHorizontal, isVertical);
    const bool fits = whole && all(lessThanEqual((whole->GetSize() + 2 * RevealMargin) * ways, GetSize()));
    return fits ? *whole : element;
}

void ScrollView::Reveal(const Element& element)
{
    for (const SceneObject* parent = element.object->GetParent(); parent; parent = parent->GetParent())
        if (auto* view = parent->GetComponent<ScrollView>())
        {
            const Element& card = view->FindCard(element);
            const auto toView = [&](vec2 corner)
            { return vec2(view->object->ToLocal(card.object->ToWorld(vec3(corner, 0)))); };
            const vec2 size = card.GetSize(), low = toView(-card.pivot * size) - RevealMargin;
            const vec2 high = toView((1.0f - card.pivot) * size) + RevealMargin;
            const vec2 viewLow = -view->pivot * view->GetSize(), viewHigh = viewLow + view->GetSize();
            view->speed = vec2(0);
            view->Move(max(viewLow - low, vec2(0)) + min(viewHigh - high, vec2(0)));
        }
}
