#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// Does what data says whenever the player uses it: a bell rings, a cat purrs.
class GenericInteractEventScript : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override { onInteract.Raise(); }

    Event<> onInteract;
};
