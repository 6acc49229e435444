#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/World.h"
#include "game/core/items/ItemDropChances.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// The player's fridge. There is always something in it, if she gives it time.
class FridgeInteraction : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

    Event<> onOpened;  // also if it is empty

private:
    void GiveRandomItem() const;

    std::string itemID;  // of its cooldown
    ItemDropChances itemDrop;
    std::vector<SceneName> rumahScenes;  // where the player is at home
};
