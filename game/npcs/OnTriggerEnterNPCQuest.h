#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class NPCQuestScript;

/// Lets the player talk to somebody about their quest.
class OnTriggerEnterNPCQuest : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override;
    void Execute() override;

    int needEmptyInventorySlot = 0;  // places in her bag, only for the next time
    Event<> OnInteracted;            // told to each listener that code has added only once

private:
    Ref<NPCQuestScript> questScript;
};
