/*
 * Lays out, paints and hit-tests the elements below one canvas. Arrange walks the object tree and
 * fills two lists: shown, in painting order, and layers, which hold the place, clipping and
 * opacity that the entries refer to by index. Paint, FindAt and the place getters work from these
 * lists, so they give what the last Arrange found, and both lists must be rebuilt together. Layout
 * counts y downwards from the top left while objects count it upwards, hence the flipped signs.
 */
#include "engine/ui/Canvas.h"

#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

using namespace glm;
using Rect = ScreenPainter::Rect;

DESCRIBE(Canvas)
{
    Element::Describe(description);
    FIELDS(isInWorld, facesCamera, isInFront, readableUpTo, seenUpTo, order, takesFocus);
}

void Canvas::OnCreated() { FitToScreen(); }
void Canvas::OnEnabled() { Screens::Add(*this); }
void Canvas::OnDisabled() { Screens::Remove(*this); }

void Canvas::FitToScreen()
{
    if (isInWorld)
        return;
    const float scale = Screens::GetPixelsPerUnit();
    const vec2 pixels = Screens::GetPixels();
    size = pixels / scale;
    const vec3 around = object->GetParent() ? object->GetParent()->GetWorldScale() : vec3(1);
    // The division by this scale below would otherwise give infinite values.
    if (any(equal(around, vec3(0))))
        return;  // nothing of it can be seen
    const vec3 middle(pixels * pivot, 0);
    if (object->GetPosition() != middle)  // its parent may walk about
        object->SetPosition(middle);
    if (object->GetRotation() != quat(1, 0, 0, 0))
        object->SetRotation(quat(1, 0, 0, 0));
    // Undoes the parents' scale: 3 pixels per unit under a parent scaled by 2 make a local scale
    // of 1.5.
    const vec3 fitting = scale / around;
    if (any(greaterThan(abs(object->GetLocalScale() - fitting), fitting * 1e-4f)))
        object->SetLocalScale(fitting);
}

/// It looks as before then.
static mat4 ComeNearer(const mat4& place, vec3 eye)
{
    // Shrinking towards the eye keeps directions and apparent size: a board 8 m away comes to 2 m
    // at a quarter of its scale.
    constexpr float shareOfWay = 0.25f;
    return translate(scale(translate(mat4(1), eye), vec3(shareOfWay)), -eye) * place;
}

mat4 Canvas::GetBoardPlace() const
{
    mat4 place = object->GetPlace();
    if (const Camera* camera = facesCamera ? Camera::GetActive() : nullptr)
    {
        const float ahead = dot(object->GetPosition() - camera->object->GetPosition(), camera->object->GetForward());
        constexpr float nearest = 1.4f;  // metres; who passes close by does not hide the world behind a bubble
        const float farthest = readableUpTo > 0 ? readableUpTo : std::numeric_limits<float>::max();
        // Between the two limits growth is 1. With readableUpTo = 10 a board 20 m ahead is doubled
        // and one 0.7 m ahead is halved, so its apparent size stays as it is at the limit.
        const float growth = ahead / std::clamp(ahead, nearest, farthest);
        const mat3 turned = mat3_cast(camera->object->GetRotation());
        for (int axis : {0, 1, 2})
            place[axis] = vec4(turned[axis] * length(vec3(place[axis])) * growth, 0);
        if (isInFront)
            place = ComeNearer(place, camera->object->GetPosition());
    }
    // From the pivot to the top left, still with y up: a pivot of 0.5 and a size of 200 x 100 give
    // (-100, 50).
    const vec2 corner = vec2(-pivot.x, 1 - pivot.y) * size;
    return scale(translate(place, vec3(corner, 0)), vec3(1, -1, 1));
}

float Canvas::GetVisibility() const
{
    const Camera* const camera = Camera::GetActive();
    if (readableUpTo <= 0 || !camera)
        return opacity;
    const float way = distance(object->GetPosition(), camera->object->GetPosition());
    // It fades over the last metre: with readableUpTo = 10 and seenUpTo = 0 it is full up to 19 m,
    // half at 19.5 m and gone at 20 m.
    return opacity * std::clamp((seenUpTo > 0 ? seenUpTo : 2 * readableUpTo) - way, 0.0f, 1.0f);
}

void Canvas::Arrange()
{
    FitToScreen();
    shown.clear();
    // Layer 0 is the canvas itself. When it cannot be seen, shown stays empty, so nothing is
    // painted or found by the pointer.
    layers.assign(1, {});
    layers[0].opacity = GetVisibility();
    if (layers[0].opacity > 0)
        ShowChildren(*object,
                     {size, pivot, {pivot.x * size.x, (1 - pivot.y) * size.y}, 0, isInteractive, ignoresPointer});
}

void Canvas::ShowChildren(const SceneObject& object, const Surroundings& around)
{
    for (const auto& child : object.GetChildren())
    {
        if (!child->IsActive() || child->AwaitsDestruction())
            continue;
        auto* const element = child->GetComponent<Element>();
        if (element && !element->IsScreen())
            Show(*element, around);
        else if (!element)  // it only holds others together
        {
            Surroundings shifted = around;
            shifted.pivotPlace += vec2(child->GetLocalPosition().x, -child->GetLocalPosition().y);
            ShowChildren(*child, shifted);
        }
    }
}

void Canvas::Show(Element& element, const Surroundings& around)
{
    // Leaves out the whole branch, for pointers too.
    if (element.opacity <= 0)
        return;
    // Must come before the position is read, as it may move the object when the parent's size has
    // changed.
    element.FollowAnchor(around.size, around.pivot);
    const vec3 position = element.object->GetLocalPosition();
    Surroundings inside{element.size + (element.anchorMax - element.anchorMin) * around.size, element.pivot,
                        around.pivotPlace + vec2(position.x, -position.y)};
    inside.layer = AddLayer(element, inside.pivotPlace, around.layer);
    inside.isInteractive = around.isInteractive && element.isInteractive;
    inside.ignoresPointer = around.ignoresPointer || element.ignoresPointer;
    element.isAllowed = inside.isInteractive;

    const vec2 corner = inside.pivotPlace - vec2(element.pivot.x, 1 - element.pivot.y) * inside.size;
    const Rect rect = element.shownRect = {corner.x, corner.y, inside.size.x, inside.size.y};
    // An index, since the children add to the list and may move its entries; end is known only
    // after them.
    const size_t index = shown.size();
    shown.push_back({&element, rect, inside.layer, 0, element.CatchesPointer() && !inside.ignoresPointer});
    if (const auto opening = element.GetOpening(rect))
    {
        layers.push_back(layers[inside.layer].CutTo(*opening));
        inside.layer = static_cast<int>(layers.size()) - 1;
    }
    // After the rectangle is noted, so the element stays and only its children sink.
    inside.pivotPlace.y += element.GetSink();
    ShowChildren(*element.object, inside);
    shown[index].end = static_cast<int>(shown.size());
}

/// Only what is turned, scaled or faint needs a layer of its own.
int Canvas::AddLayer(const Element& element, vec2 pivotPlace, int below)
{
    const quat rotation = element.object->GetLocalRotation();
    const vec3 scale = element.object->GetLocalScale();
    const bool isPlain = rotation == quat(1, 0, 0, 0) && scale == vec3(1);
    if (isPlain && element.opacity >= 1)
        return below;

    ScreenPainter::Layer layer = layers[below];
    layer.opacity *= std::min(element.opacity, 1.0f);
    if (!isPlain)
    {
        const mat3 turned = mat3_cast(rotation);
        const vec2 right = vec2(turned[0]) * scale.x, up = vec2(turned[1]) * scale.y;
        mat3 change{vec3(right.x, -right.y, 0), vec3(-up.x, up.y, 0), vec3(0, 0, 1)};  // y points down there
        // Moves the pivot back to where it was, by p - change * p, so the element turns and scales
        // around it rather than around the canvas corner.
        change[2] = vec3(pivotPlace - vec2(change * vec3(pivotPlace, 0)), 1);
        layer.place = layer.place * change;
    }
    layers.push_back(layer);
    return static_cast<int>(layers.size()) - 1;
}

ScreenPieces& Canvas::GetPainter()
{
    constexpr float sharpness = 2;  // pixels for a unit of a board in the world, which may be seen from near
    const float scale = isInWorld ? sharpness : Screens::GetPixelsPerUnit();
    const ivec2 pixels(size * scale + 0.5f);
    if (!painter)
        painter = std::make_unique<ScreenPieces>(Picture::GetGlyphs(), pixels, size.y);
    painter->SetSize(pixels, size.y);
    return *painter;
}

const ScreenPieces& Canvas::Paint()
{
    ScreenPieces& pieces = GetPainter();
    pieces.Clear();
    const Element* const focus = Focus::Get();
    const auto isFocus = [focus](const ShownElement& element) { return focus && element.element.Get() == focus; };
    const auto focused = std::ranges::find_if(shown, isFocus);
    // With 10 entries and the focus at 3 ending at 5, it paints 0 to 2, 5 to 9, then 3 and 4.
    // Without a focus first equals end, and the first call paints all.
    const int first = static_cast<int>(focused - shown.begin()), end = static_cast<int>(shown.size());
    Paint(0, first);
    if (first < end)
    {
        Paint(focused->end, end);
        Paint(first, focused->end);  // last, or its neighbours would cover the ring
    }
    return pieces;
}

void Canvas::Paint(int from, int end)
{
    // No entry has layer -1, so the first one painted sets its layer. References are checked again
    // because elements may have gone since Arrange.
    for (int i = from, layer = -1; i < end; ++i)
        if (Element* element = shown[i].element.Get(); element && element->IsRunning())
        {
            if (shown[i].layer != layer)
                painter->SetLayer(layers[layer = shown[i].layer]);
            element->Paint(*painter, shown[i].rect);
        }
}

/// How far beside a piece it is still pressed: thumbs need more room than a mouse.
static float GetMargin(Element& element, const Rect& rect)
{
    constexpr float thumb = 100;
    const bool isSmall = Platform::isPhone && element.AsControl();
    // A control whose shorter side is 60 gets 20 more on each side; from 100 on it gets none.
    return isSmall ? std::max(0.0f, thumb - std::min(rect.width, rect.height)) / 2 : 0;
}

SceneObject* Canvas::FindAt(vec2 place) const
{
    for (size_t i = shown.size(); i-- > 0;)
    {
        const auto& [element, rect, layerIndex, end, catchesPointer] = shown[i];
        const ScreenPainter::Layer& layer = layers[layerIndex];
        if (!catchesPointer || any(lessThan(place, layer.clipLow)) || any(greaterThan(place, layer.clipHigh)))
            continue;
        if (!element || !element->IsRunning())
            continue;
        const Rect felt = rect.Grown(GetMargin(*element, rect));
        // Clipping is tested on the canvas, but the rectangle lies on its layer, so the place is
        // taken back through the layer's transform.
        const vec2 inside = vec2(inverse(layer.place) * vec3(place, 1)) - vec2(felt.x, felt.y);
        if (inside.x >= 0 && inside.x <= felt.width && inside.y >= 0 && inside.y <= felt.height)
            return element->object;
    }
    return nullptr;
}

Rect Canvas::GetPlace(const ShownElement& element) const { return layers[element.layer].ToCanvas(element.rect); }

vec2 Canvas::GetVisibleMiddle(const ShownElement& element) const
{
    const ScreenPainter::Layer& layer = layers[element.layer];
    return clamp(GetPlace(element).Middle(), layer.clipLow, layer.clipHigh);
}
