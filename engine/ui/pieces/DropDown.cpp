/*
 * Lets the player choose one of several options from a list that opens beside the field. Use opens
 * it with the mark on the value, and a second Use takes the marked option through SetValue, which
 * raises OnChange. In between, steps, wheel and pointer only move the mark. FindList works out the
 * place of the list anew for painting, marking and hit tests, so these agree.
 */
#include "engine/ui/pieces/DropDown.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screens.h"

#include <algorithm>

using Rect = ScreenPainter::Rect;

DESCRIBE(DropDown)
{
    Control::Describe(description);
    FIELDS(options, value, OnChange);
    OPERATION(SetValue);
}

void DropDown::SetValue(int index)
{
    if (index == value)
        return;
    // With 3 options, 7 becomes 2. The inner max keeps the upper bound from being -1 when there
    // are no options.
    value = std::clamp(index, 0, std::max(0, static_cast<int>(options.size()) - 1));
    OnChange.Raise(value);
}

void DropDown::AddOptions(const std::vector<std::string>& more)
{
    options.insert(options.end(), more.begin(), more.end());
}

void DropDown::ClearOptions()
{
    options.clear();
    value = 0;
    // An open list needs at least one option, for Mark and FindList clamp to bounds that come from
    // their count.
    isOpen = false;
}

void DropDown::Use()
{
    isOpen = !isOpen && !options.empty();
    if (isOpen)
        Mark(value);
    else if (!options.empty())
        SetValue(marked);
}

void DropDown::Mark(int option)
{
    const int count = static_cast<int>(options.size()), rows = FindList().rows;
    marked = std::clamp(option, 0, count - 1);
    // Scrolls just as far as the mark needs: with 12 options, 5 rows, firstShown 0 and the mark on
    // 7, the bounds are 3 and 7, so options 3 to 7 are shown.
    firstShown = std::clamp(firstShown, std::max(0, marked - rows + 1), std::min(marked, count - rows));
}

static float GetOptionHeight() { return Platform::isPhone ? 88 : 64; }

/// Below the field if there is room, else above it.
DropDown::List DropDown::FindList() const
{
    constexpr float gap = 14, margins = 2 * ScreenPieces::ListMargin;
    const float height = GetOptionHeight();
    const Rect& field = shownRect;
    const int count = static_cast<int>(options.size());
    const float above = field.y - 2 * gap, below = GetCanvas()->GetSize().y - field.y - field.height - 2 * gap;
    const bool isAbove = below < count * height + margins && above > below;
    // On a canvas 1080 high, a field at y = 700 that is 64 high leaves 288 below and 672 above. 12
    // options of 64 need 788, so the list goes above, with (672 - 20) / 64 = 10 rows. One row is
    // shown even where there is no room.
    const int rows = std::clamp(static_cast<int>(((isAbove ? above : below) - margins) / height), 1, count);
    const float whole = rows * height + margins;
    return {{field.x, isAbove ? field.y - gap - whole : field.y + field.height + gap, field.width, whole},
            rows,
            std::clamp(firstShown, 0, count - rows)};
}

bool DropDown::TakeStep(glm::ivec2 way)
{
    if (isOpen)
        Mark(marked + way.y);
    // While the list is open this is true even at its ends, where the mark cannot move.
    return isOpen;
}

bool DropDown::ListensFor(PointerMoment moment)
{
    const bool isForList = moment == PointerMoment::Move || moment == PointerMoment::Scroll;
    return Control::ListensFor(moment) || (isOpen && isForList);
}

void DropDown::Hear(PointerMoment moment, const Pointer& pointer)
{
    if (!isOpen)
        return Control::Hear(moment, pointer);
    const int option = OptionAt(pointer.place);
    if (moment == PointerMoment::Scroll)
        Mark(marked - static_cast<int>(std::round(pointer.scroll.y)));
    else if (option >= 0)
        Mark(option);
    // The mark already lies on the clicked option, so Use takes that one. A click beside the
    // options closes the list and leaves the value.
    if (moment == PointerMoment::Click)
        option >= 0 ? Use() : Cancel();
}

int DropDown::OptionAt(glm::vec2 pixel) const
{
    const auto [list, rows, first] = FindList();
    const glm::vec2 place = Screens::ToCanvas(pixel);
    // Rounded down before the cast, which would turn -0.1 into 0 and make the upper margin part of
    // the first option.
    const float row = std::floor((place.y - list.y - ScreenPieces::ListMargin) / GetOptionHeight());
    const bool isInside = place.x >= list.x && place.x <= list.x + list.width && row >= 0 && row < rows;
    return isInside ? first + static_cast<int>(row) : -1;
}

void DropDown::Paint(ScreenPieces& painter, Rect rect)
{
    const bool hasValue = value >= 0 && value < static_cast<int>(options.size());
    painter.DropDown(rect, hasValue ? options[value] : "", isOpen ? PieceState::Focused : GetState());
    if (!isOpen)
        return;
    const auto [list, rows, first] = FindList();
    const std::vector<std::string> seen(options.begin() + first, options.begin() + first + rows);
    const ScreenPainter::Layer layer = painter.GetLayer();
    painter.SetLayer({});  // what cuts off the field must not cut off the list
    // Both are counted from the first row shown, so a value that is scrolled out lies outside the
    // rows: 1 - 3 = -2.
    painter.DropDownList(list, seen, value - first, marked - first);
    painter.SetLayer(layer);
}
