#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class BuildItem;

/// Takes what the player holds, if it is the right thing.
class OnTriggerGiveItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override;
    void Execute() override;

    std::vector<const BuildItem*> requiredItems;
    Event<> OnItemGiven;
};
