#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

union SDL_Event;

enum class InputDevice
{
    KeyboardAndMouse,
    Gamepad,
    Touch
};

/// The mouse or a finger, as it was at the moment of an event. Places are pixels, (0, 0) at the bottom left.
struct PointerEvent
{
    enum Kind
    {
        Moved,
        Pressed,
        Released,
        Scrolled
    } kind;
    int pointer = 0;  // 0 = the mouse; each finger has another number
    int button = 0;   // 0 left, 1 right, 2 middle
    glm::vec2 place{0};
    glm::vec2 scroll{0};  // steps of the wheel
};

/// What the player does, by the names of actions. data/input.json says which keys, buttons and sticks they have.
namespace Input
{
bool IsPressed(const std::string& action);            // now
bool WasPressedThisFrame(const std::string& action);  // also if it was let go again at once
bool WasPerformedThisFrame(const std::string& action);
bool WasReleasedThisFrame(const std::string& action);
float GetValue(const std::string& action);
glm::vec2 GetDirection(const std::string& action);
void Reset(const std::string& action);  // until it is pressed anew

InputDevice GetLastDevice();

// For screens.
const std::vector<PointerEvent>& GetPointerEvents();  // of this frame, in their order
const std::vector<std::string>& GetTyped();  // letters, and "Backspace", "Delete", "Left", "Right", "Home", "End", ...

// For the window and for tests, which press keys with events too.
void Take(const SDL_Event& event);
void BeginFrame();  // what has been taken since the last one counts for this one
}  // namespace Input
