#pragma once
#include <glm/vec2.hpp>

/// What the mouse or a finger has just done, as those hear it whom it touches.
struct Pointer
{
    glm::vec2 place{0};   // pixels, as the positions of objects on a screen
    glm::vec2 moved{0};   // since the last time
    glm::vec2 scroll{0};  // steps of the wheel
    int pointer = 0;      // 0 = the mouse; each finger has another number
    int button = 0;       // 0 left, 1 right, 2 middle
};

enum class PointerMoment
{
    Enter,  // it or something below it
    Move,   // over it
    Down,
    Click,  // let go where it was pressed, without a drag
    BeginDrag,
    Drag,
    Drop,     // let go above it what was dragged from elsewhere
    EndDrag,  // after the drop
    Scroll
};

/// Hears of pointers on its object. Where nobody listens for a moment, the parent's listeners are asked.
class PointerListener
{
public:
    virtual ~PointerListener() = default;
    virtual bool ListensFor(PointerMoment moment) = 0;
    virtual void Hear(PointerMoment moment, const Pointer& pointer) = 0;
};
