#pragma once
#include <string>

enum class InputDevice;

/// All that can be pressed or moved, by name: "Keyboard/W", "Mouse/Left", "Gamepad/A".
/// What is drawn on the screen has the names that data gives it: "Touch/Jump".
namespace Controls
{
std::string OfKey(int scancode);  // the place on the keyboard, whatever letter is printed there
std::string OfMouseButton(int button);
std::string OfGamepadButton(int button);

bool Exists(const std::string& control);
InputDevice GetDevice(const std::string& control);
std::string GetShortName(const std::string& control);  // as prompts have it: "W", "A", a picture of the mouse
}  // namespace Controls
