#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Tells each time that it or its object is switched on.
class EnableEvent : public Component
{
public:
    void Describe(Description& description) override;

    Event<> onEnableEvent;

protected:
    void OnEnabled() override { onEnableEvent.Raise(); }
};

/// Tells each time that it or its object is switched off or destroyed.
class DisableEvent : public Component
{
public:
    void Describe(Description& description) override;

    Event<> onDisableEvent;

protected:
    void OnDisabled() override { onDisableEvent.Raise(); }
};
