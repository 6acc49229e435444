#include "game/inventory/InventoryManager.h"

#include "engine/scene/Describe.h"
#include "game/save/LoadOrder.h"

DESCRIBE(InventoryManager) { SingletonSceneSpecific::Describe(description); }

void InventoryManager::OnSingletonReady() { LoadNow(*this); }

ItemSlots& InventoryManager::GetListInventory(InventoryContainer container)
{
    if (container == InventoryContainer::Hand)
        return hand;
    return container == InventoryContainer::QuestBag ? questBag : globalBag;
}
