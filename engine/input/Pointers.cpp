/*
 * Turns SDL's mouse, wheel and touch events into PointerEvents and keeps the list of fingers that
 * are down. Mouse events go from Take straight to Tell, touches by way of TakeFinger. Tell
 * remembers open presses, so a release is told only if its press was, and CancelAll closes those
 * still open. BeginFrame has to come before the events of a new frame, as it empties the list.
 */
#include "engine/input/Pointers.h"

#include <SDL.h>
#include <utility>

void Pointers::BeginFrame()
{
    events.clear();
    for (Finger& finger : fingers)
        finger.moved = glm::vec2(0);
}

void Pointers::Take(const SDL_Event& event, bool isMouseFree)
{
    // SDL counts y from the top: with 2 pixels per point and a height of 1080, y = 100 becomes
    // 1080 - 200 = 880.
    const auto placeOf = [&](int x, int y) { return glm::vec2(x * pixelsPerPoint, screenSize.y - y * pixelsPerPoint); };
    switch (event.type)
    {
    case SDL_MOUSEMOTION:
        mousePlace = placeOf(event.motion.x, event.motion.y);
        if (isMouseFree)
            Tell({PointerEvent::Moved, 0, 0, mousePlace});
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    {
        constexpr int buttons[] = {0, 0, 2, 1, 3, 4};  // by SDL's numbers
        const int button = buttons[std::min<int>(event.button.button, 5)];
        const bool isPressed = event.type == SDL_MOUSEBUTTONDOWN;
        mousePlace = placeOf(event.button.x, event.button.y);
        // A release passes even while the mouse is captured, as its press may have come before
        // that. If not, Tell drops it.
        if (isMouseFree || !isPressed)
            Tell({isPressed ? PointerEvent::Pressed : PointerEvent::Released, 0, button, mousePlace});
        break;
    }
    case SDL_MOUSEWHEEL:
        if (isMouseFree)
            Tell({PointerEvent::Scrolled, 0, 0, mousePlace, {event.wheel.preciseX, event.wheel.preciseY}});
        break;
    case SDL_FINGERDOWN:
        // The first finger gets 1, since 0 is the mouse. SDL may reuse its ids, but these numbers
        // go on counting.
        pointerOfFinger[event.tfinger.fingerId] = ++lastFinger;
        TakeFinger(event.tfinger, PointerEvent::Pressed);
        break;
    case SDL_FINGERMOTION: TakeFinger(event.tfinger, PointerEvent::Moved); break;
    case SDL_FINGERUP:
        TakeFinger(event.tfinger, PointerEvent::Released);
        pointerOfFinger.erase(event.tfinger.fingerId);
        break;
    }
}

void Pointers::CancelAll()
{
    // Each keeps the place of its press, not the latest one.
    for (PointerEvent& event : pressed)
    {
        event.kind = PointerEvent::Cancelled;
        events.push_back(event);
    }
    pressed.clear();
    fingers.clear();
    pointerOfFinger.clear();
}

void Pointers::TakeFinger(const SDL_TouchFingerEvent& event, PointerEvent::Kind kind)
{
    const auto known = pointerOfFinger.find(event.fingerId);
    if (known == pointerOfFinger.end())
        return;
    const glm::vec2 place = glm::vec2(event.x, 1 - event.y) * screenSize;
    Tell({kind, known->second, 0, place});

    if (kind == PointerEvent::Pressed)
        fingers.push_back({known->second, place});
    else if (kind == PointerEvent::Released)
        std::erase_if(fingers, [&](const Finger& finger) { return finger.pointer == known->second; });
    // A new finger moves by zero here, and a released one has left the list. Motions add up: x
    // from 10 to 14 to 20 gives 10.
    for (Finger& finger : fingers)
        if (finger.pointer == known->second)
            finger.moved += place - std::exchange(finger.place, place);
}

void Pointers::Tell(const PointerEvent& event)
{
    const auto isSame = [&](const PointerEvent& other)
    { return other.pointer == event.pointer && other.button == event.button; };
    if (event.kind == PointerEvent::Pressed)
        pressed.push_back(event);
    else if (event.kind == PointerEvent::Released && std::erase_if(pressed, isSame) == 0)
        return;  // it was pressed while the mouse looked around
    events.push_back(event);
}
