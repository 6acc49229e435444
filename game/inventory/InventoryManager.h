#pragma once
#include "engine/scene/Managers.h"
#include "game/inventory/ItemSlots.h"

enum class InventoryContainer
{
    Hand = 1,
    GlobalBag = 21,
    QuestBag = 22
};

/// Keeps what the player owns: what she has at hand, in her bag, and in the bag for quests.
class InventoryManager : public SingletonSceneSpecific<InventoryManager>
{
public:
    void Describe(Description& description) override;

    ItemSlots hand{8}, globalBag{100}, questBag{100};
    ItemSlots& GetListInventory(InventoryContainer container);

protected:
    void OnSingletonReady() override;
};
