#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

enum class SwitchType
{
    OnOn,  // each use switches it on
    OnOff  // the next one off again
};

/// A switch that the player uses. What it does follows a moment later, when she has seen it move.
class Switcher : public Component
{
public:
    void Describe(Description& description) override;

    void Interact();
    void SetState(bool isOn);
    void InvokeEvents();

    bool IsActive() const { return active; }
    void SetActive(bool isActiveNow);  // else it takes no use and shows no prompt

    Event<bool> OnPress;
    Event<> EventOn, EventOff;

protected:
    void OnStarted() override;

private:
    SwitchType type = SwitchType::OnOn;
    float cooldown = 1;  // seconds between two uses
    float eventDelay = 0.25f;
    bool disableOnSwitch = false;  // it works once
    bool onByDefault = false;
    bool initialEvents = false;  // it tells its state from the beginning

    bool active = true;
    bool state = true;
    double nextUseTime = 0;
};
