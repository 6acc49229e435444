/*
 * Two things that the player can set off: one raises its event unless her bag lacks the room asked
 * for, the other hands out quest items and then raises its own.
 */
#include "game/quests/QuestTriggers.h"

#include "engine/scene/Describe.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerEnterEventQuest)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(genericEvent, needEmptyInventorySlot);
}

void OnTriggerEnterEventQuest::Execute()
{
    // At 0 the bag is not asked at all. A refusal ends here, so the event is not raised and she
    // can try again.
    if (needEmptyInventorySlot > 0
        && InventoryManager::Instance()->globalBag.CheckInventoryIsFull(needEmptyInventorySlot))
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    genericEvent.Raise();
}

DESCRIBE(OnTriggerGetQuestItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(itemsToAdd, OnInteracted);
}

void OnTriggerGetQuestItem::Execute()
{
    for (const ItemToAddRemove& item : itemsToAdd)
        item.AddTo(QuestItemTarget::QuestBag);
    OnInteracted.Raise();
}
