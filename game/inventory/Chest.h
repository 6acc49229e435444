#pragma once
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/inventory/ItemSlots.h"

struct ChestSaveData;

/// Keeps what the player puts into it. Its screen opens when she uses it.
class Chest : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
    void LoadItems(const std::vector<ChestSaveData>& saved);

    std::string chestID;  // the save knows it by that
    ItemSlots slots{InventoryContainer::Chest, 0};

protected:
    void OnStarted() override;

private:
    int maxSlotAmount = 10;  // of its places
    bool hasLoaded = false;
};
