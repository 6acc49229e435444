#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class BuildItem;

/// Takes what the player holds, or has in her quest bag, if it is the right thing. Only then it is offered to her;
/// others may ask at any time.
class OnTriggerGiveItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override { return isAlwaysOffered || CheckItem(); }
    void Execute() override { CheckAndGiveItem(); }

    bool CheckItem() const;
    void CheckAndGiveItem();

    std::vector<const BuildItem*> requiredItems;      // any of these
    std::vector<std::string> requiredItemProperties;  // empty: whatever it remembers of itself
    Event<const BuildItem*> OnItemGiven;
    Event<SceneObject*> OnObjectGiven;
    Event<> OnNotEnoughItems;
    TextID notTheRequiredItemStringID{"not-the-required-item"};
    bool isAlwaysOffered = false;           // she may try what she holds
    bool immediateDestroyGivenItem = true;  // or it stays in her hand

private:
    const BuildItem* FindQuestItem() const;
    TextID GetRefusal() const;
};
