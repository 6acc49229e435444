#pragma once
#include "engine/scene/Event.h"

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
/// While the mouse looks around it tells nothing here.
struct PointerEvent
{
    enum Kind
    {
        Moved,
        Pressed,
        Released,
        Cancelled,  // let go without being meant: the window lost its focus
        Scrolled
    } kind;
    int pointer = 0;  // 0 = the mouse; each finger has another number
    int button = 0;   // 0 left, 1 right, 2 middle
    glm::vec2 place{0};
    glm::vec2 scroll{0};  // steps of the wheel, up and right
};

/// A finger that is on the screen.
struct Finger
{
    int pointer;  // as in its events
    glm::vec2 place;
    glm::vec2 moved{0};  // in this frame
};

/// What the player does, by the names of actions. data/input.json says which keys, buttons and sticks they have.
namespace Input
{
bool IsPressed(const std::string& action);              // now
bool WasPressedThisFrame(const std::string& action);    // also if it was let go again at once
bool WasPerformedThisFrame(const std::string& action);  // the same, and by a second key while another one is held
bool WasReleasedThisFrame(const std::string& action);
float GetValue(const std::string& action);          // 0 to 1, or -1 to 1 if it has two ways; a wheel gives steps
glm::vec2 GetDirection(const std::string& action);  // also of a key that was let go again at once

/// What has just been pressed for it does nothing else: Esc closes a screen, and opens no other one.
void UseUp(const std::string& action);

InputDevice GetLastDevice();
inline Event<InputDevice> deviceChanged;

/// To look around. Screens set it free, and so does the window when it loses its focus, until the next click there.
void CaptureMouse(bool isCaptured);

// For screens.
const std::vector<PointerEvent>& GetPointerEvents();  // of this frame, in their order
const std::vector<Finger>& GetFingers();
void SetTyping(bool isTyping);               // while a text box is open; of the keys only Enter and Esc act then
const std::vector<std::string>& GetTyped();  // letters, and "Backspace", "Delete", "Left", "Right", "Home", "End", ...

std::string GetPressedControl();  // in this frame, such as "Keyboard/E", for a screen that waits for a new key

// For buttons and sticks on the screen: a control that data/input.json names, such as "Touch/Jump".
void SetControl(const std::string& control, glm::vec2 value);  // until it is set anew
void MoveControl(const std::string& control, glm::vec2 way);   // in this frame, as a mouse moves

// For the window and for tests, which press keys with events too.
void Take(const SDL_Event& event);
void SetScreenSize(glm::vec2 pixels, float pixelsPerPoint = 1);  // to tell where the pointers are
void BeginFrame();  // what has been taken since the last one counts for this one
void EndRun();      // nothing is pressed, and each action has its first bindings
}  // namespace Input
