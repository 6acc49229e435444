#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

class NPCIconData;

/// Buys what the player holds.
class OnTriggerSellRecycleItem : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

    Event<> OnItemSold;

private:
    TextID noItemHeldPopUpStringID;
    const NPCIconData* npcData = nullptr;  // who says so, if it is somebody
};
