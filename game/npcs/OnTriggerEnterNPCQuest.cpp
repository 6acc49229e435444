/*
 * Starts the quest talk when the player interacts, provided that her bag has the places asked for.
 * It is offered only while the person has something to say.
 */
#include "game/npcs/OnTriggerEnterNPCQuest.h"

#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerEnterNPCQuest)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(questScript, needEmptyInventorySlot, OnInteracted);
}

/// Nobody begins a film or a fight in the middle of a game or of another fight.
bool OnTriggerEnterNPCQuest::IsOffered() const
{
    return questScript && questScript->HasSomethingToSay() && !GameInputManager::IsContending();
}

void OnTriggerEnterNPCQuest::Execute()
{
    if (needEmptyInventorySlot > 0
        && InventoryManager::Instance()->globalBag.CheckInventoryIsFull(needEmptyInventorySlot))
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    // A refusal above keeps the requirement for the next try. Cleared before the talk, so one that
    // is set during it survives.
    needEmptyInventorySlot = 0;
    questScript->InteractQuestNPC();
    OnInteracted.Raise();
    OnInteracted.RemoveAll();
}
