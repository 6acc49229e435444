/*
 * Ties rectangles to those of their parents and keeps the objects' places in step. anchorPoint
 * remembers the anchor for which the object was last placed, so the local position minus it is the
 * way from anchor to pivot. FollowAnchor finds the new point and moves the object along, which
 * leaves that way as it was.
 */
#include "engine/ui/Element.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"

using namespace glm;

DESCRIBE(Element)
{
    // Starts as AsSaid each time, so without a preset nothing is overwritten. The single fields
    // come last and can still change what a preset has set.
    Anchor anchor = Anchor::AsSaid;
    description.VisitField("anchor", &anchor, DescribeAs<Anchor>);
    if (anchor != Anchor::AsSaid)
        AnchorTo(anchor);
    const vec2 before = GetAnchoredPosition();
    vec2 position = before;
    description.VisitField("position", &position, DescribeAs<vec2>);
    if (position != before)
        SetAnchoredPosition(position);
    FIELDS(anchorMin, anchorMax, pivot, size, opacity, isInteractive, ignoresPointer);
}

namespace
{
struct Ties
{
    vec2 min, max;
};
// Looked up by the value of an Anchor, so the order must be that of the enum. y = 1 is the top.
constexpr Ties tiesOf[] = {{{0.5f, 0.5f}, {0.5f, 0.5f}},  // as said
                           {{0, 1}, {0, 1}},
                           {{0.5f, 1}, {0.5f, 1}},
                           {{1, 1}, {1, 1}},  // top
                           {{0, 0.5f}, {0, 0.5f}},
                           {{0.5f, 0.5f}, {0.5f, 0.5f}},
                           {{1, 0.5f}, {1, 0.5f}},  // middle
                           {{0, 0}, {0, 0}},
                           {{0.5f, 0}, {0.5f, 0}},
                           {{1, 0}, {1, 0}},  // bottom
                           {{0, 1}, {1, 1}},
                           {{0, 0}, {1, 0}},
                           {{0, 0}, {0, 1}},
                           {{1, 0}, {1, 1}},  // edges
                           {{0, 0}, {1, 1}}};
}  // namespace

vec2 PivotOf(Anchor anchor)
{
    const Ties& ties = tiesOf[static_cast<int>(anchor)];
    return (ties.min + ties.max) * 0.5f;
}

void Element::AnchorTo(Anchor anchor)
{
    anchorMin = tiesOf[static_cast<int>(anchor)].min;
    anchorMax = tiesOf[static_cast<int>(anchor)].max;
    pivot = PivotOf(anchor);
    for (int axis : {0, 1})
        if (anchorMin[axis] != anchorMax[axis])
            size[axis] = 0;
}

void Element::SetAnchoredPosition(vec2 position)
{
    FollowAnchor();
    PlaceAt(position);
}

void Element::PlaceAt(vec2 position)
{
    object->SetLocalPosition(vec3(anchorPoint + position, object->GetLocalPosition().z));
}

Element* Element::GetParentElement() const
{
    return object->GetParent() ? object->GetParent()->GetComponentInParents<Element>() : nullptr;
}

Canvas* Element::GetCanvas() const { return object->GetComponentInParents<Canvas>(); }

vec2 Element::GetSize() const
{
    const Element* parent = anchorMin != anchorMax ? GetParentElement() : nullptr;
    return parent ? size + (anchorMax - anchorMin) * parent->GetSize() : size;
}

// With anchors at 0 and 1 in a parent 800 wide, size -20 means 780; asking for 700 makes it -100.
void Element::SetSize(vec2 newSize) { size += newSize - GetSize(); }

void Element::FollowAnchor()
{
    if (const Element* parent = GetParentElement())
        FollowAnchor(parent->GetSize(), parent->pivot);
}

void Element::FollowAnchor(vec2 parentSize, vec2 parentPivot)
{
    // Top left, (0, 1), in a parent of 800 x 600 with its pivot in the middle gives (-400, 300).
    const vec2 point = (mix(anchorMin, anchorMax, pivot) - parentPivot) * parentSize;
    if (point == anchorPoint)
        return;
    // Read before anchorPoint changes, since it is counted from that.
    const vec2 position = GetAnchoredPosition();
    anchorPoint = point;
    PlaceAt(position);
}
