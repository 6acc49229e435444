#include "game/npcs/OnTriggerEnterNPCQuest.h"

#include "engine/scene/Describe.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerEnterNPCQuest)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(questScript, needEmptyInventorySlot, OnInteracted);
}

bool OnTriggerEnterNPCQuest::IsOffered() const { return questScript && questScript->HasSomethingToSay(); }

void OnTriggerEnterNPCQuest::Execute()
{
    if (needEmptyInventorySlot > 0
        && InventoryManager::Instance()->globalBag.CheckInventoryIsFull(needEmptyInventorySlot))
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    needEmptyInventorySlot = 0;
    questScript->InteractQuestNPC();
    OnInteracted.Raise();
    OnInteracted.RemoveAll();
}
