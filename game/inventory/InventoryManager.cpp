/*
 * Owns the hand, the bag and the quest bag, and copies them to and from the save. Reading sizes
 * the bags, loads all three and then moves what exceeds the hand into a bag. PutAway picks the bag
 * by the item's class.
 */
#include "game/inventory/InventoryManager.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/ReplaceItems.h"

DESCRIBE(InventoryManager) { SingletonSceneSpecific::Describe(description); }

void InventoryManager::OnSingletonReady() { ReadSaveIfLate(*this); }

void InventoryManager::DestroyItemTypeAll(const std::string& itemID)
{
    // No container has more copies than places, so this count removes every one.
    for (ItemSlots* slots : {&hand, &globalBag, &questBag})
        slots->DestroyItem(itemID, slots->GetAmount());
}

void InventoryManager::ReadSave(OfflineDataManager& save)
{
    constexpr int smallestBag = 100;
    // Both bags take the same saved number: 0 gives 100 places, 120 gives 120.
    for (ItemSlots* bag : {&globalBag, &questBag})
        bag->SetAmount(std::max(save.maxBagSlot, smallestBag));
    hand.LoadListItem(save.handItemsList);
    globalBag.LoadListItem(save.globalBagItemsList);
    questBag.LoadListItem(save.questBagItemsList);
    // This comes last because loading a bag clears it, and would lose what was put away before.
    PutAwayWhatHandsCannotHold();
}

void InventoryManager::PutAway(const BuildItem& item, const std::string& properties)
{
    ItemSlots& bag = dynamic_cast<const QuestItem*>(&item) ? questBag : globalBag;
    if (bag.CheckInventoryIsFull())
        bag.SetAmount(bag.GetAmount() + 1);
    bag.AddItem(item, {.properties = properties});
}

/// A newer version may have left its own things there, too.
void InventoryManager::PutAwayWhatHandsCannotHold()
{
    // Loading adds places only when none is free, so those past the eighth hold an item. With ten
    // things, slots 9 and 8 are put away and cut off.
    for (; hand.GetAmount() > handPlaces; hand.SetAmount(hand.GetAmount() - 1))
    {
        const ItemDataRuntime& last = *hand.GetItemRuntime(hand.GetAmount() - 1);
        PutAway(*last.ItemData, last.ItemProperties);
    }
}

void InventoryManager::WriteSave(OfflineDataManager& save) const
{
    ReplaceItems(save.handItemsList, hand.SaveListItem());
    ReplaceItems(save.globalBagItemsList, globalBag.SaveListItem());
    ReplaceItems(save.questBagItemsList, questBag.SaveListItem());
    save.maxBagSlot = globalBag.GetAmount();
}
