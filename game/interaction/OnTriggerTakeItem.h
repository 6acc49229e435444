#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class BuildItem;

/// Where the player helps herself to something. She holds it at once, and gets no second one.
class OnTriggerTakeItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    const BuildItem* item = nullptr;
    Event<> onTaken;
};
