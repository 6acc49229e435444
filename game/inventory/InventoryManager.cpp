#include "game/inventory/InventoryManager.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/ReplaceItems.h"

DESCRIBE(InventoryManager) { SingletonSceneSpecific::Describe(description); }

void InventoryManager::OnSingletonReady() { ReadSaveIfLate(*this); }

void InventoryManager::DestroyItemTypeAll(const std::string& itemID)
{
    for (ItemSlots* slots : {&hand, &globalBag, &questBag})
        slots->DestroyItem(itemID, slots->GetAmount());
}

void InventoryManager::ReadSave(OfflineDataManager& save)
{
    constexpr int smallestBag = 100;
    for (ItemSlots* bag : {&globalBag, &questBag})
        bag->SetAmount(std::max(save.maxBagSlot, smallestBag));
    hand.LoadListItem(save.handItemsList);
    globalBag.LoadListItem(save.globalBagItemsList);
    questBag.LoadListItem(save.questBagItemsList);
}

void InventoryManager::WriteSave(OfflineDataManager& save) const
{
    ReplaceItems(save.handItemsList, hand.SaveListItem());
    ReplaceItems(save.globalBagItemsList, globalBag.SaveListItem());
    ReplaceItems(save.questBagItemsList, questBag.SaveListItem());
    save.maxBagSlot = globalBag.GetAmount();
}
