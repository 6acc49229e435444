/*
 * Takes the canvases through a frame. Add sorts each into one of two lists by isInWorld: TakeInput
 * feeds pointers and focus, Arrange orders and lays out those of the screen, ShowBoards paints
 * those in the world, and Paint puts the others on top. Paint walks the sorted list from the
 * lowest canvas up, FindOnCanvases from the topmost down, so both depend on the order that Arrange
 * leaves. The size of the window, kept here too, decides how many pixels make a canvas unit.
 */
#include "engine/ui/Screens.h"

#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerTracker.h"
#include "engine/ui/pieces/Curtain.h"

#include <algorithm>

using namespace glm;

namespace
{
std::vector<Canvas*> canvases, boards;  // on the screen, and in the world
ivec2 pixels{1920, 1080};
PointerTracker pointers;
}  // namespace

/// With its surroundings, for it may be large.
static bool IsInView(const Canvas& board)
{
    const Camera* const camera = Camera::GetActive();
    if (!camera || !camera->layers.Has(board.object->layer))
        return false;
    const vec3 place = camera->ToPicture(board.object->GetPosition());
    // Just the position of the board is tested, so the bounds reach half a unit beyond 0 to 1: a
    // board at x = 1.3 is still painted, one at 1.6 is not.
    return place.z > 0 && all(greaterThan(vec2(place), vec2(-0.5f))) && all(lessThan(vec2(place), vec2(1.5f)));
}

void Screens::TakeInput()
{
    for (const PointerEvent& event : Input::GetPointerEvents())
        pointers.Take(event);
    Focus::TakeKeys();
}

void Screens::Arrange()
{
    Layout::ArrangeAll();
    // Stable, so that canvases of equal order do not change places from frame to frame: the one
    // added later stays on top.
    std::ranges::stable_sort(canvases, {}, &Canvas::order);
    for (Canvas* canvas : canvases)
        canvas->Arrange();
    Focus::Keep();
}

void Screens::ShowBoards()
{
    Picture::GetGlyphs().MakeRoom();
    for (Canvas* board : boards)
        if (board->GetVisibility() > 0 && IsInView(*board))
        {
            // The loop in Arrange covers the canvases of the screen alone, so a board is arranged
            // right before it is painted.
            board->Arrange();
            Picture::ShowBoard(board->Paint(), board->GetBoardPlace());
        }
}

/// What is read in passing would only be a smudge behind a window, and so would another window of the same kind.
static bool Hides(const Canvas& window, const Canvas& lower)
{
    // At opacity 0.5 a window still leaves another of its order visible, so nothing vanishes
    // before it is fully there.
    const bool isSameKind = window.order == lower.order && window.opacity >= 1;
    return Curtain::IsOn(window) && (isSameKind || !lower.takesFocus);
}

void Screens::Paint()
{
    for (auto canvas = canvases.begin(); canvas != canvases.end(); ++canvas)
    {
        const auto hidesIt = [&](const Canvas* upper) { return Hides(*upper, **canvas); };
        if (std::any_of(canvas + 1, canvases.end(), hidesIt))
            continue;
        // Blurs what the lower canvases have painted so far. It has to come before this canvas is
        // painted, which would be blurred as well.
        if (Curtain::IsOn(**canvas))
            Picture::Blur();
        Picture::Paint((*canvas)->Paint());
    }
}

void Screens::EndRun()
{
    pointers = {};
    Focus::Reset();
}

// At least 1 pixel each way, or a window of height 0 would make ToCanvas divide by 0.
void Screens::SetPixels(ivec2 newPixels) { pixels = max(newPixels, ivec2(1)); }
ivec2 Screens::GetPixels() { return pixels; }

float Screens::GetPixelsPerUnit()
{
    const vec2 leastShown = vec2(1920, 1080) * (Platform::isPhone ? 960.0f / 1080 : 1);
    const vec2 scale = vec2(pixels) / leastShown;
    // The smaller scale keeps the least area wholly visible: 2560 x 1080 pixels give min(1.33, 1)
    // = 1, so the canvas gets wider, not larger. On a phone 1920 x 1080 pixels give 1.125.
    return std::min(scale.x, scale.y);
}

vec2 Screens::ToCanvas(vec2 pixel) { return vec2(pixel.x, pixels.y - pixel.y) / GetPixelsPerUnit(); }

SceneObject* Screens::FindAt(vec2 pixel)
{
    const Control* const focus = Focus::Get();
    // A control that holds the focus, such as an open drop-down, catches the pointer wherever it
    // is, for its list lies outside its own rectangle.
    return focus && focus->HoldsFocus() ? focus->object : FindOnCanvases(ToCanvas(pixel));
}

SceneObject* Screens::FindOnCanvases(vec2 place)
{
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (SceneObject* found = (*canvas)->FindAt(place))
            return found;
    return nullptr;
}

bool Screens::IsPressing(const Control& control)
{
    return pointers.IsPressing(*control.object) || Focus::IsPressing(control);
}

int Screens::TakeWaitingFinger(SceneObject& object) { return pointers.TakeWaitingFinger(object); }

void Screens::Add(Canvas& canvas) { (canvas.isInWorld ? boards : canvases).push_back(&canvas); }

void Screens::Remove(Canvas& canvas)
{
    // Tries both lists, so it does not matter whether isInWorld has changed since Add.
    std::erase(canvases, &canvas);
    std::erase(boards, &canvas);
}

const std::vector<Canvas*>& Screens::GetCanvases() { return canvases; }
