#pragma once
#include <glm/vec2.hpp>

class Control;

/// The piece that keyboard and gamepad act on. All screens together have one; the mouse takes it along.
namespace Focus
{
Control* Get();
void Set(Control* control);     // unless it cannot have it, or another one holds it
void Go(glm::ivec2 direction);  // to the nearest piece there, y pointing down

/// Whether a key holds it down.
bool IsPressing(const Control& control);

// For Screens.
void TakeKeys();
void Keep();  // moves it to where it can be: to a screen that has opened, and back when that has closed
void Reset();
}  // namespace Focus
