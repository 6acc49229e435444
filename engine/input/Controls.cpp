/*
 * Gives keys, buttons and sticks names whose part before the slash tells the device. Keys take
 * their names from SDL's scancodes, buttons from tables indexed by SDL's numbers, and the rest
 * have fixed names. Prompts get a shorter name from a table, from the keyboard layout or from what
 * follows the slash.
 */
#include "engine/input/Controls.h"

#include "engine/input/Input.h"

#include <SDL.h>
#include <algorithm>
#include <iterator>
#include <map>

namespace
{
const std::string keyboard = "Keyboard/";

// In the order of SDL's numbers.
const std::string mouseButtons[] = {"", "Mouse/Left", "Mouse/Middle", "Mouse/Right", "Mouse/Back", "Mouse/Forward"};
// The place in the table is the button's number, so the order must stay: 0 is A, 9 is LB.
const std::string gamepadButtons[] = {
    "Gamepad/A",       "Gamepad/B",        "Gamepad/X",          "Gamepad/Y",          "Gamepad/View",
    "Gamepad/Guide",   "Gamepad/Menu",     "Gamepad/LS",         "Gamepad/RS",         "Gamepad/LB",
    "Gamepad/RB",      "Gamepad/D-pad Up", "Gamepad/D-pad Down", "Gamepad/D-pad Left", "Gamepad/D-pad Right",
    "Gamepad/Share",   "Gamepad/Paddle 1", "Gamepad/Paddle 2",   "Gamepad/Paddle 3",   "Gamepad/Paddle 4",
    "Gamepad/Touchpad"};
const std::string others[] = {"Mouse/Motion",        "Mouse/Drag", "Mouse/Wheel", "Gamepad/Left Stick",
                              "Gamepad/Right Stick", "Gamepad/LT", "Gamepad/RT"};

template <std::size_t size> std::string NameIn(const std::string (&names)[size], int number)
{
    // A number outside the table gives an empty name, which Exists refuses.
    return number >= 0 && number < static_cast<int>(size) ? names[number] : "";
}

SDL_Scancode KeyOf(const std::string& control)
{
    // Only for names that start with "Keyboard/": substr throws if the text is shorter than that.
    return SDL_GetScancodeFromName(control.substr(keyboard.size()).c_str());
}
}  // namespace

std::string Controls::OfKey(int scancode)
{
    return keyboard + SDL_GetScancodeName(static_cast<SDL_Scancode>(scancode));
}
// SDL counts mouse buttons from 1, so the first name in the table is an empty filler.
std::string Controls::OfMouseButton(int button) { return NameIn(mouseButtons, button); }
std::string Controls::OfGamepadButton(int button) { return NameIn(gamepadButtons, button); }

bool Controls::Exists(const std::string& control)
{
    const auto isIn = [&](const auto& names)
    { return std::find(std::begin(names), std::end(names), control) != std::end(names); };
    // SDL ignores case when it looks up a name. "Keyboard/w" comes back as "Keyboard/W" and is
    // refused, because bindings are compared letter by letter.
    if (control.starts_with(keyboard))
        return KeyOf(control) != SDL_SCANCODE_UNKNOWN && OfKey(KeyOf(control)) == control;
    // Without the first test an empty name would match the filler in mouseButtons.
    return !control.empty()
           && (control.starts_with("Touch/") || isIn(mouseButtons) || isIn(gamepadButtons) || isIn(others));
}

InputDevice Controls::GetDevice(const std::string& control)
{
    if (control.starts_with("Gamepad/"))
        return InputDevice::Gamepad;
    return control.starts_with("Touch/") ? InputDevice::Touch : InputDevice::KeyboardAndMouse;
}

std::string Controls::GetShortName(const std::string& control)
{
    static const std::map<std::string, std::string> shorter = {
        {"Mouse/Left", "<sprite index=0>"}, {"Mouse/Right", "<sprite index=1>"}, {"Mouse/Middle", "<sprite index=2>"},
        {"Mouse/Motion", "Mouse"},          {"Keyboard/Return", "Enter"},        {"Keyboard/Escape", "Esc"},
        {"Keyboard/Left Ctrl", "Ctrl"},     {"Keyboard/Left Shift", "Shift"},    {"Keyboard/Left Alt", "Alt"},
        {"Gamepad/D-pad Up", "↑"},          {"Gamepad/D-pad Down", "↓"},         {"Gamepad/D-pad Left", "←"},
        {"Gamepad/D-pad Right", "→"}};
    if (GetDevice(control) == InputDevice::Touch)
        return "";  // it can be seen
    if (const auto found = shorter.find(control); found != shorter.end())
        return found->second;
    // A scancode is a place, and the layout tells what is printed there: on a French keyboard
    // "Keyboard/Q" gives "A".
    if (control.starts_with(keyboard))
        if (const std::string printed = SDL_GetKeyName(SDL_GetKeyFromScancode(KeyOf(control))); !printed.empty())
            return printed;
    // Without a slash, npos + 1 is 0 and the whole name is returned.
    return control.substr(control.find('/') + 1);
}
