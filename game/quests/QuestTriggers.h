#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/quests/ItemToAddRemove.h"

/// Something that the player does for a quest or an event, if she has room for what she gets there.
class OnTriggerEnterEventQuest : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

    Event<> genericEvent;
    int needEmptyInventorySlot = 0;  // places in her bag
};

/// Things for a quest that lie there to be taken.
class OnTriggerGetQuestItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    std::vector<ItemToAddRemove> itemsToAdd;  // to the quest bag
    Event<> OnInteracted;
};
