/*
 * Sizes and places the children of the running layouts, and can fit a layout's own element to
 * them. One arrangement keeps a fixed order: find the children, size them, split them into lines,
 * add the lines up to the content, fit the element, then place the children in the room it has by
 * then. The steps hand their results on as arguments, so a layout stores nothing between calls.
 * Steps that alter something report it, and ArrangeAll makes another pass while one does.
 */
#include "engine/ui/Layout.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"

#include <algorithm>

using namespace glm;

DESCRIBE(Layout) { FIELDS(flow, perLine, cell, fillsAcross, gap, margin, alignment, fitsWidth, fitsHeight); }

/// The innermost first, for those around them may fit their size. That can change the inner ones once more.
void Layout::ArrangeAll()
{
    // Layouts can go on changing each other's sizes, so the limit ends the loop even when the last
    // pass still changed something.
    constexpr int mostPasses = 4;
    std::vector<std::pair<int, Layout*>> byDepth;
    for (Layout* layout : GetRunning())
    {
        int depth = 0;
        for (const SceneObject* parent = layout ? layout->object : nullptr; parent; parent = parent->GetParent())
            ++depth;
        if (layout)
            byDepth.emplace_back(depth, layout);
    }
    // More parents come first. Layouts of equal depth keep their order from GetRunning.
    std::ranges::stable_sort(byDepth, std::greater(), &std::pair<int, Layout*>::first);

    bool hasChanged = true;
    for (int pass = 0; pass < mostPasses && hasChanged; ++pass)
    {
        hasChanged = false;
        for (const auto& [depth, layout] : byDepth)
            hasChanged |= layout->Arrange();
    }
}

bool Layout::Arrange()
{
    auto* const element = object->GetComponent<Element>();
    if (!element)
        return false;
    const std::vector<Element*> children = FindChildren();
    bool hasChanged = SizeChildren(children, element->GetSize() - 2.0f * margin);

    const std::vector<Line> lines = FindLines(children);
    // Indexes into a vec2: a row runs along x (0) and stacks its lines along y (1), a column the
    // other way round.
    const int along = Along(), across = 1 - along;
    vec2 content(0);
    // In a row, lines of 100 x 20 and 80 x 30 with a gap of 5 between them give a content of 100 x
    // 55.
    for (const Line& line : lines)
    {
        content[along] = std::max(content[along], line.size[along]);
        content[across] += line.size[across] + (line.from == 0 ? 0 : gap[across]);
    }
    hasChanged |= FitElement(*element, content);
    // The size is read again, for FitElement may have changed it. PlaceChildren stands before the
    // ||, so it runs even if hasChanged is already true.
    return PlaceChildren(children, lines, content, element->GetSize() - 2.0f * margin) || hasChanged;
}

std::vector<Element*> Layout::FindChildren() const
{
    std::vector<Element*> elements;
    for (const auto& child : object->GetChildren())
        if (child->IsActiveSelf() && !child->AwaitsDestruction())
            if (auto* element = child->GetComponent<Element>())
                elements.push_back(element);
    return elements;
}

bool Layout::SizeChildren(const std::vector<Element*>& children, vec2 room) const
{
    bool hasChanged = false;
    for (Element* child : children)
    {
        vec2 size = child->GetSize();
        if (fillsAcross)
            size[1 - Along()] = room[1 - Along()];
        // A cell size above 0 wins over fillsAcross, as it is applied after it.
        for (int axis : {0, 1})
            size[axis] = cell[axis] > 0 ? cell[axis] : size[axis];
        hasChanged |= size != child->GetSize();
        // The top left corner, from which PlaceChildren counts its positions.
        child->anchorMin = child->anchorMax = {0, 1};
        child->size = size;
    }
    return hasChanged;
}

// Reads the size that SizeChildren has stored in each child, so it must run after that. With
// perLine = 3, seven children give the ranges 0-3, 3-6 and 6-7, the end not included.
std::vector<Layout::Line> Layout::FindLines(const std::vector<Element*>& children) const
{
    std::vector<Line> lines;
    const int along = Along(), across = 1 - along;
    for (size_t i = 0; i < children.size(); ++i)
    {
        const bool isFirst = perLine > 0 ? i % perLine == 0 : i == 0;
        if (isFirst)
            lines.push_back({i, i});
        Line& line = lines.back();
        line.end = i + 1;
        line.size[along] += children[i]->size[along] + (isFirst ? 0 : gap[along]);
        line.size[across] = std::max(line.size[across], children[i]->size[across]);
    }
    return lines;
}

bool Layout::FitElement(Element& element, vec2 content) const
{
    Canvas* const canvas = fitsWidth || fitsHeight ? element.GetCanvas() : nullptr;
    if (!canvas)
        return false;
    const vec2 before = element.GetSize();
    // An element that fits its width is measured with practically unlimited width, the others with
    // what lies between their margins.
    const float width = fitsWidth ? 1e5f : before.x - 2 * margin.x;
    const vec2 fitting = max(content, element.GetContentSize(canvas->GetPainter(), width)) + 2.0f * margin;
    element.SetSize({fitsWidth ? fitting.x : before.x, fitsHeight ? fitting.y : before.y});
    // Differences up to 0.01 do not count, or rounding could cause needless passes.
    return any(greaterThan(abs(element.GetSize() - before), vec2(0.01f)));
}

bool Layout::PlaceChildren(const std::vector<Element*>& children, const std::vector<Line>& lines, vec2 content,
                           vec2 room) const
{
    const int along = Along(), across = 1 - along;
    const vec2 pivot = PivotOf(alignment), share{pivot.x, 1 - pivot.y};  // from the top left, as the pen goes
    bool hasChanged = false;
    vec2 pen = margin;
    // Room 300, content 200 and a share of 0.5 start the pen 50 further in. Content larger than
    // the room gives a negative offset and sticks out.
    pen[across] += (room[across] - content[across]) * share[across];
    for (const Line& line : lines)
    {
        pen[along] = margin[along] + (room[along] - line.size[along]) * share[along];
        for (size_t i = line.from; i < line.end; ++i)
        {
            Element& child = *children[i];
            vec2 corner = pen;
            corner[across] += (line.size[across] - child.size[across]) * share[across];
            // The pen counts downwards, anchored positions upwards, and they mean the pivot. A
            // child of 100 x 40 with its pivot in the middle and its corner at (10, 20) gets (60,
            // -40).
            const vec2 position{corner.x + child.pivot.x * child.size.x,
                                -corner.y - (1 - child.pivot.y) * child.size.y};
            hasChanged |= any(greaterThan(abs(position - child.GetAnchoredPosition()), vec2(0.01f)));
            child.SetAnchoredPosition(position);
            pen[along] += child.size[along] + gap[along];
        }
        pen[across] += line.size[across] + gap[across];
    }
    return hasChanged;
}
