/*
 * Turns SDL's events into the states of actions, frame by frame. Take, SetControl and MoveControl
 * only queue work. BeginFrame clears what belonged to the last frame and then runs the queue,
 * mostly through Hold, for what stays until it changes, and Move, for what passes; both tell every
 * action. The state between frames lies in devices and pointers, and EndRun resets it along with
 * the actions.
 */
#include "engine/input/Input.h"

#include "engine/input/Action.h"
#include "engine/input/Controls.h"
#include "engine/input/Pointers.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <functional>
#include <glm/geometric.hpp>
#include <memory>
#include <utility>

namespace
{
/// What the devices have told so far.
struct Devices
{
    // Kept in the order of arrival, so a press and its release within one frame both reach the
    // actions.
    std::vector<std::function<void()>> taken;  // for the next frame
    // A released control stays in here at zero.
    std::map<std::string, glm::vec2> held;     // keys, buttons and sticks
    std::string pressedControl;                // in this frame
    // An event tells of one axis, but a stick needs both, so the other is remembered.
    std::array<float, SDL_CONTROLLER_AXIS_MAX> axes{};
    InputDevice last = InputDevice::KeyboardAndMouse;

    std::vector<std::string> typed;
    bool isTyping = false;

    bool wantsMouse = false;  // to look around
    // May be false while wantsMouse is true: the mouse then waits for a click.
    bool hasMouse = false;
    bool hasFocus = true;
};
Devices devices;
Pointers pointers;

void Hold(const std::string& control, glm::vec2 value)
{
    // A control not seen before starts at zero, so a release without a press is dropped below.
    glm::vec2& before = devices.held[control];
    if (value == before)
        return;
    if (Action::IsPressedBy(value) && !Action::IsPressedBy(before))
        devices.pressedControl = control;
    // Letting go does not count as using a device, so LetGo leaves the prompts as they are.
    if (value != glm::vec2(0))
        devices.last = Controls::GetDevice(control);
    before = value;
    for (auto& [name, action] : GetActions())
        action.Hold(control, value);
}

void Move(const std::string& control, glm::vec2 way)
{
    if (way == glm::vec2(0))
        return;
    devices.last = Controls::GetDevice(control);
    for (auto& [name, action] : GetActions())
        action.Move(control, way);
}

void LetGo(const std::string& device)
{
    // Hold writes to the same map, but only to entries that exist, so the loop stays valid. An
    // empty device matches every control.
    for (const auto& [control, value] : devices.held)
        if (control.starts_with(device))
            Hold(control, glm::vec2(0));
}

void CatchMouse(bool isCaught)
{
    if (std::exchange(devices.hasMouse, isCaught) != isCaught)
        SDL_SetRelativeMouseMode(isCaught ? SDL_TRUE : SDL_FALSE);
}

void Type(const std::string& text)
{
    if (devices.isTyping && !text.empty())
        devices.typed.push_back(text);
}

void TakeKey(const SDL_KeyboardEvent& event)
{
    const SDL_Scancode key = event.keysym.scancode;
    const bool endsTyping = key == SDL_SCANCODE_RETURN || key == SDL_SCANCODE_KP_ENTER || key == SDL_SCANCODE_ESCAPE;
    // While text is typed, only Enter and Escape still reach the actions. Repeats are dropped
    // here, as a held key is one press.
    if (!devices.isTyping || endsTyping)
        return event.repeat ? void() : Hold(Controls::OfKey(key), {event.state == SDL_PRESSED, 0});

    if (event.state != SDL_PRESSED)
        return;
    if (event.keysym.sym == SDLK_v && event.keysym.mod & KMOD_CTRL)
    {
        // SDL hands the text over to the caller, who has to free it with SDL_free.
        const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
        Type(copied.get());
    }
    constexpr SDL_Scancode editing[] = {SDL_SCANCODE_BACKSPACE, SDL_SCANCODE_DELETE, SDL_SCANCODE_LEFT,
                                        SDL_SCANCODE_RIGHT,     SDL_SCANCODE_UP,     SDL_SCANCODE_DOWN,
                                        SDL_SCANCODE_HOME,      SDL_SCANCODE_END};
    // These keys produce no text, so their names go into the list instead, such as "Backspace".
    // Repeats are let through.
    if (std::find(std::begin(editing), std::end(editing), key) != std::end(editing))
        devices.typed.push_back(SDL_GetScancodeName(key));
}

void TakeMouse(const SDL_Event& event)
{
    const bool isPressed = event.type == SDL_MOUSEBUTTONDOWN;
    const bool waitsForMouse = devices.wantsMouse && !devices.hasMouse;
    // The click that catches the mouse is kept from the actions. Its release comes later, but Hold
    // drops it, as no press was noted.
    if (waitsForMouse)
        return isPressed ? CatchMouse(true) : void();

    if (event.type == SDL_MOUSEWHEEL)
        Move("Mouse/Wheel", {event.wheel.y, 0});
    else if (event.type != SDL_MOUSEMOTION)
        Hold(Controls::OfMouseButton(event.button.button), {isPressed, 0});
    else
    {
        // SDL counts y downwards and actions count it upwards.
        const glm::vec2 way(event.motion.xrel, -event.motion.yrel);
        Move("Mouse/Motion", way);
        if (event.motion.state & SDL_BUTTON_LMASK)
            Move("Mouse/Drag", way);
    }
}

/// A stick at rest is never quite in the middle, and many do not reach the end.
glm::vec2 PastDeadZone(glm::vec2 value)
{
    constexpr float begin = 0.2f;
    constexpr float end = 0.95f;
    const float length = glm::length(value);
    // Works on the length, so the direction stays: 0.2 gives 0, 0.575 gives 0.5, and 0.95 or more
    // gives 1. Starting from 0 at the edge avoids a jump, and a length of 0 is never divided by.
    return length <= begin ? glm::vec2(0) : value / length * std::min((length - begin) / (end - begin), 1.0f);
}

void TakeAxis(const SDL_ControllerAxisEvent& event)
{
    auto& axes = devices.axes;
    // The lowest value, -32768, ends slightly below -1, which PastDeadZone cuts off.
    axes.at(event.axis) = event.value / 32767.0f;
    // All four are told at each event, and Hold drops those that are unchanged.
    Hold("Gamepad/Left Stick", PastDeadZone({axes[SDL_CONTROLLER_AXIS_LEFTX], -axes[SDL_CONTROLLER_AXIS_LEFTY]}));
    Hold("Gamepad/Right Stick", PastDeadZone({axes[SDL_CONTROLLER_AXIS_RIGHTX], -axes[SDL_CONTROLLER_AXIS_RIGHTY]}));
    Hold("Gamepad/LT", PastDeadZone({axes[SDL_CONTROLLER_AXIS_TRIGGERLEFT], 0}));
    Hold("Gamepad/RT", PastDeadZone({axes[SDL_CONTROLLER_AXIS_TRIGGERRIGHT], 0}));
}

void LoseGamepad(SDL_JoystickID gamepad)
{
    SDL_GameControllerClose(SDL_GameControllerFromInstanceID(gamepad));
    // Otherwise the next event of one axis would bring back the old values of the others. Gamepads
    // share their names, so LetGo also releases what is held on another one.
    devices.axes = {};
    LetGo("Gamepad/");
    devices.last = InputDevice::KeyboardAndMouse;
}

void LoseFocus()
{
    devices.hasFocus = false;
    // Releases may not reach the program while another window has the focus, so nothing may stay
    // pressed.
    LetGo("");
    pointers.CancelAll();
    // wantsMouse is left alone, so a click after the return catches the mouse again.
    CatchMouse(false);
}

void TakeWindowEvent(int kind)
{
    if (kind == SDL_WINDOWEVENT_FOCUS_LOST)
        LoseFocus();
    else if (kind == SDL_WINDOWEVENT_FOCUS_GAINED)
    {
        // hasFocus starts as true, so it is still true here if no loss came before.
        const bool isFirst = std::exchange(devices.hasFocus, true);
        if (isFirst)  // the game may have asked for the mouse before there was a window
            SDL_SetRelativeMouseMode(devices.hasMouse ? SDL_TRUE : SDL_FALSE);
        // later the mouse waits for a click, for the player may have come to move the window
    }
}

void TakeNow(const SDL_Event& event)
{
    // Sees each event before the switch, even those that the actions do not get.
    pointers.Take(event, !devices.wantsMouse);
    switch (event.type)
    {
    case SDL_KEYDOWN:
    case SDL_KEYUP: return TakeKey(event.key);
    case SDL_TEXTINPUT: return Type(event.text.text);
    case SDL_FINGERDOWN: devices.last = InputDevice::Touch; return;
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEWHEEL: return TakeMouse(event);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
        return Hold(Controls::OfGamepadButton(event.cbutton.button), {event.cbutton.state == SDL_PRESSED, 0});
    case SDL_CONTROLLERAXISMOTION: return TakeAxis(event.caxis);
    // Here SDL gives a device index, but on removal an instance id. Buttons and axes are reported
    // only for opened gamepads.
    case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); return;
    case SDL_CONTROLLERDEVICEREMOVED: return LoseGamepad(event.cdevice.which);
    case SDL_WINDOWEVENT: return TakeWindowEvent(event.window.event);
    }
}
}  // namespace

bool Input::IsPressed(const std::string& action) { return GetAction(action).isPressed; }
bool Input::WasPressedThisFrame(const std::string& action) { return GetAction(action).wasPressed; }
bool Input::WasPerformedThisFrame(const std::string& action) { return GetAction(action).wasPerformed; }
bool Input::WasReleasedThisFrame(const std::string& action) { return GetAction(action).wasReleased; }
float Input::GetValue(const std::string& action) { return GetAction(action).value.x; }

glm::vec2 Input::GetDirection(const std::string& action)
{
    const Action& found = GetAction(action);
    // A quick tap has left value at zero again, but its direction should not be lost.
    return found.value != glm::vec2(0) ? found.value : found.tapped;
}

void Input::UseUp(const std::string& name)
{
    // If two actions share E and one has answered the press, the other must not answer it too.
    // Only presses of this frame count, so an action that shares a key held for longer is left
    // alone.
    const Action& used = GetAction(name);
    const auto isUsed = [&](const Action::Binding& binding)
    {
        const auto isSamePress = [&](const Action::Binding& other)
        { return other.isNew && other.control == binding.control; };
        return std::ranges::any_of(used.bindings, isSamePress);
    };
    // The whole action is reset and stays silent until a new press or movement, even if E is still
    // held.
    for (auto& [other, action] : GetActions())
        if (&action != &used && std::ranges::any_of(action.bindings, isUsed))
            action.Reset();
}

InputDevice Input::GetLastDevice() { return devices.last; }
std::string Input::GetPressedControl() { return devices.pressedControl; }
const std::vector<PointerEvent>& Input::GetPointerEvents() { return pointers.events; }
const std::vector<Finger>& Input::GetFingers() { return pointers.fingers; }
const std::vector<std::string>& Input::GetTyped() { return devices.typed; }

void Input::CaptureMouse(bool isCaptured)
{
    devices.wantsMouse = isCaptured;
    // Without focus only the wish is noted, and a later click fulfils it.
    CatchMouse(isCaptured && devices.hasFocus);
}

void Input::SetTyping(bool isTyping)
{
    if (std::exchange(devices.isTyping, isTyping) == isTyping)
        return;
    // Most releases no longer reach Hold during typing, so a key held now would stay pressed.
    LetGo("Keyboard/");
    isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Input::SetControl(const std::string& control, glm::vec2 value)
{
    // Copies its arguments, as they may be gone when BeginFrame runs this.
    devices.taken.push_back([=] { Hold(control, value); });
}

void Input::MoveControl(const std::string& control, glm::vec2 way)
{
    devices.taken.push_back([=] { Move(control, way); });
}

void Input::Take(const SDL_Event& event)
{
    devices.taken.push_back([event] { TakeNow(event); });
}

void Input::SetScreenSize(glm::vec2 pixels, float pixelsPerPoint)
{
    pointers.screenSize = pixels;
    pointers.pixelsPerPoint = pixelsPerPoint;
}

void Input::BeginFrame()
{
    // Has to come before the queue, or the flags set by new input would be cleared at once.
    for (auto& [name, action] : GetActions())
        action.BeginFrame();
    pointers.BeginFrame();
    devices.typed.clear();
    devices.pressedControl.clear();

    // Listeners hear of a change once, after all input is in. A switch there and back within one
    // frame is not reported.
    const InputDevice lastBefore = devices.last;
    // The queue is emptied before it runs, so whatever is added meanwhile waits for the next frame
    // and does not disturb the loop.
    for (const auto& takeNow : std::exchange(devices.taken, {}))
        takeNow();
    if (devices.last != lastBefore)
        deviceChanged.Raise(devices.last);
}

void Input::EndRun()
{
    // Both compare with the state in devices before they call SDL, so they must run before it is
    // wiped.
    CaptureMouse(false);
    SetTyping(false);
    pointers = {};
    devices = {};
    // Comes last, because SetTyping may release keys through Hold, which would read the actions
    // anew.
    ForgetActions();
}
