#pragma once
#include "engine/input/Input.h"

#include <map>

struct SDL_TouchFingerEvent;

/// Tells screens what the mouse and the fingers do.
class Pointers
{
public:
    void BeginFrame();
    void Take(const SDL_Event& event, bool isMouseFree);
    void CancelAll();

    std::vector<PointerEvent> events;  // of this frame
    std::vector<Finger> fingers;
    glm::vec2 screenSize{1920, 1080};  // in pixels
    float pixelsPerPoint = 1;

private:
    void TakeFinger(const SDL_TouchFingerEvent& event, PointerEvent::Kind kind);
    void Tell(const PointerEvent& event);

    glm::vec2 mousePlace{0};
    std::vector<PointerEvent> pressed;            // and not let go yet
    std::map<std::int64_t, int> pointerOfFinger;  // by SDL's numbers
    int lastFinger = 0;
};
