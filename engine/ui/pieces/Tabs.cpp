/*
 * Keeps which of the buttons among its object's children is chosen, and marks it. Indexes count
 * active children with a Button only, so hiding one moves those after it down by one.
 */
#include "engine/ui/pieces/Tabs.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"

#include <algorithm>

DESCRIBE(Tabs)
{
    FIELDS(chosen, OnChoose);
    OPERATION(Choose);
}

std::vector<Button*> Tabs::FindButtons() const
{
    std::vector<Button*> buttons;
    for (const auto& child : object->GetChildren())
        if (auto* button = child->IsActiveSelf() ? child->GetComponent<Button>() : nullptr)
            buttons.push_back(button);
    return buttons;
}

void Tabs::Show() const
{
    const std::vector<Button*> buttons = FindButtons();
    for (std::size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->isChosen = static_cast<int>(i) == chosen;
}

void Tabs::Choose(int index)
{
    // Choosing the same index again marks the buttons anew but raises nothing. A listener finds
    // the marks already set.
    const bool isNew = std::exchange(chosen, index) != index;
    Show();
    if (isNew)
        OnChoose.Raise(chosen);
}

int Tabs::IndexOf(const Button& button) const
{
    const std::vector<Button*> buttons = FindButtons();
    // A button that is not among them gets the number of buttons, one past the last index.
    return static_cast<int>(std::ranges::find(buttons, &button) - buttons.begin());
}

bool Tabs::IsAskedFor(const Button& button) const
{
    constexpr int keys = 9;
    const int index = IndexOf(button);
    // With 1 chosen, a Page value of 1 asks for the button at 2. Nothing wraps around at the ends.
    const bool isNext =
        Input::WasPressedThisFrame("Page") && index == chosen + static_cast<int>(Input::GetValue("Page"));
    return isNext || (index < keys && Input::WasPressedThisFrame("Item " + std::to_string(index + 1) + " Select"));
}
