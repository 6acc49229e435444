#pragma once
#include <string>
#include <vector>

/// A key, button or stick of an action. The one that data gives it names it for good.
struct InputBinding
{
    std::string original;
    std::string control;  // as the player has it now
};

/// What the player has changed of the keys and buttons, and how prompts call them.
namespace Bindings
{
std::vector<InputBinding> GetAll(const std::string& action);
void Change(const std::string& action, const std::string& original, const std::string& control);
void RestoreAll();

/// On the device that was used last: "E", "WASD", "LB RB", or the tag of a picture of the mouse. Empty if it has none.
std::string GetPrompt(const std::string& action);
std::string GetShortName(const std::string& control);

// All changes, as JSON. What no longer exists is left out, and what data gives stays.
std::string Save();
void Load(const std::string& json);
}  // namespace Bindings
