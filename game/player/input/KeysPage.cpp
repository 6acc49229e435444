/*
 * Decides what a press means for a waiting KeyButton, and tells the player through one note.
 * Choose answers true when the wait is over, whether or not a binding has changed, and false to
 * keep the button waiting. A control that another button on the page shows is swapped, so that
 * neither action ends up without one.
 */
#include "game/player/input/KeysPage.h"

#include "engine/input/Bindings.h"
#include "engine/input/Controls.h"
#include "engine/scene/Describe.h"
#include "game/player/input/KeyButton.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>

DESCRIBE(KeysPage)
{
    FIELDS(note, fixedActions);
    OPERATION(ResetAllBinds);
}

void KeysPage::OnEnabled() { note->SetStringIDText("keys-note"); }

void KeysPage::ResetAllBinds()
{
    Bindings::RestoreAll();
    note->SetStringIDText("keys-note");
}

void KeysPage::ShowWaiting() { note->SetStringIDText("keys-wait", {{"{back}", Bindings::GetPrompt("Cancel")}}); }

static bool Has(const std::string& action, const std::string& control)
{
    return std::ranges::count(Bindings::GetAll(action), control, &InputBinding::control) > 0;
}

bool KeysPage::Choose(const KeyButton& button, const std::string& control)
{
    if (control.ends_with("Stick"))
        return false;  // it moves too easily
    // Read before any change, since a swap gives this control to the other button.
    const std::string before = button.GetControl();
    const bool isOfOtherDevice = Controls::GetDevice(control) != Controls::GetDevice(before);
    note->SetStringIDText("keys-note");
    // These end the wait and leave the binding as it is.
    if (control == before || isOfOtherDevice || Has("Cancel", control))
        return true;

    const SubstituteText key{"{key}", Bindings::GetShortName(control)};
    const std::vector<KeyButton*> buttons = object->GetComponentsInChildren<KeyButton>();
    const auto owner = std::ranges::find(buttons, control, &KeyButton::GetControl);
    if (owner != buttons.end())
    {
        const Label& name = *(*owner)->object->GetParent()->FindChild("Name")->GetComponent<Label>();
        note->SetStringIDText("keys-swapped", {key, {"{what}", name.text}});
        // If this button has E, the other has F and the player presses F, the other gets E here
        // and this one gets F below.
        Bindings::Change((*owner)->changes, (*owner)->original, before);
    }
    else if (std::ranges::any_of(fixedActions, [&](const std::string& action) { return Has(action, control); }))
    {
        // Reached only when no button on the page has the control, so there is nothing to swap and
        // the press is refused.
        note->SetStringIDText("keys-fixed", {key, {"{back}", Bindings::GetPrompt("Cancel")}});
        return false;
    }
    Bindings::Change(button.changes, button.original, control);
    return true;
}
