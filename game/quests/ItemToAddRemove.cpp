/*
 * Puts a quest's items into one of the player's bags, or takes them out of the places that
 * removeItemFrom selects. An unknown item adds nothing.
 */
#include "game/quests/ItemToAddRemove.h"

#include "engine/data/Describe.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"

DESCRIBE(ItemToAddRemove)
{
    FIELDS(itemID, amount, itemProperty, showPopUpWhenAdd, addItemTo, removeAllInstanceOfItems, removeItemFrom);
}

void ItemToAddRemove::AddTo(QuestItemTarget target) const
{
    const BuildItem* const item = DataManager::GetBuildItemData(itemID);
    if (!item)
        return;
    InventoryManager& inventory = *InventoryManager::Instance();
    ItemSlots& bag = target == QuestItemTarget::Bag ? inventory.globalBag : inventory.questBag;
    // Properties belong to a single item, so with an amount of 2 they are left out.
    bag.AddItem(*item, {.count = amount, .properties = amount == 1 ? itemProperty : "", .notify = showPopUpWhenAdd});
}

void ItemToAddRemove::Remove() const
{
    InventoryManager& inventory = *InventoryManager::Instance();
    const auto removeFrom = [this](ItemSlots& slots, QuestItemSource source)
    {
        // The amount counts for each place anew: with All and an amount of 2, up to 2 go from
        // each, 6 altogether.
        if (removeItemFrom == QuestItemSource::All || removeItemFrom == source)
            slots.DestroyItem(itemID, removeAllInstanceOfItems ? slots.GetItemStock(itemID) : amount);
    };
    removeFrom(inventory.globalBag, QuestItemSource::Bag);
    removeFrom(inventory.hand, QuestItemSource::Hotbar);
    removeFrom(inventory.questBag, QuestItemSource::QuestBag);
}
