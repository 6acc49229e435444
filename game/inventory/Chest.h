#pragma once
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/inventory/ItemSlots.h"

/// Keeps what the player puts into it. Its screen opens when she uses it.
class Chest : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

    std::string chestID;  // the save knows it by that
    ItemSlots slots{InventoryContainer::Chest, 12};
};
