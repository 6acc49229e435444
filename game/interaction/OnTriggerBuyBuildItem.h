#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class BuildItem;

/// Sells an item, which comes into the player's bag, and shows it. It needs a Body, so that who looks at the item looks
/// at the offer.
class OnTriggerBuyBuildItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    UseCondition GetCondition() const override;
    void Execute() override;

    const BuildItem* item = nullptr;
    std::string appliedItemProperty;  // what it remembers of itself, such as its colour
    Event<> OnItemBought;

protected:
    void OnStarted() override;

private:
    void Buy();
};
