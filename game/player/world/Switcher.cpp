/*
 * Keeps a state that a use sets or flips, and tells it through events after a delay. Uses are held
 * back by the active flag and the cooldown; SetState called directly passes both by.
 */
#include "game/player/world/Switcher.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/interaction/TriggerEventBaseClass.h"

DESCRIBE(Switcher)
{
    FIELDS(type, cooldown, eventDelay, disableOnSwitch, onByDefault, initialEvents, OnPress, EventOn, EventOff);
    OPERATION(Interact);
    OPERATION(SetState);
    OPERATION(SetActive);
}

void Switcher::OnStarted()
{
    // Such a switch ignores onByDefault and initialEvents.
    if (type == SwitchType::OnOn)
        return;
    state = onByDefault;
    if (initialEvents)
        InvokeEvents();
}

void Switcher::Interact()
{
    if (!active || Time::Now() < nextUseTime)
        return;
    nextUseTime = Time::Now() + cooldown;
    // This ends later uses only; the present one still goes through below.
    if (disableOnSwitch)
        SetActive(false);
    SetState(type == SwitchType::OnOn || !state);
}

void Switcher::SetState(bool isOn)
{
    state = isOn;
    // The events read the state when they are raised, not when the delay began.
    CallLater(this, eventDelay, [this] { InvokeEvents(); });
}

void Switcher::InvokeEvents()
{
    OnPress.Raise(state);
    if (state)
        EventOn.Raise();
    else if (type == SwitchType::OnOff)
        EventOff.Raise();
}

void Switcher::SetActive(bool isActiveNow)
{
    active = isActiveNow;
    if (auto* const prompt = object->GetComponent<TriggerEventBaseClass>())
        prompt->SetEnabled(active);
}
