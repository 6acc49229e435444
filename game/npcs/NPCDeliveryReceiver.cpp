#include "game/npcs/NPCDeliveryReceiver.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/core/GameManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/errands/MiniQuestManager.h"

DESCRIBE(NPCDeliveryReceiver)
{
    FIELDS(isAlwaysThere, takesItem, interactionTrigger, OnDelivered);
    OPERATION(PlayerDeliverItem);
    OPERATION(TakeThrownItem);
}

void NPCDeliveryReceiver::OnCreated() { dialogScript = object->GetComponent<QuestDialogScript>(); }

void NPCDeliveryReceiver::OnStarted()
{
    MiniQuestManager::Instance()->onMiniQuestsChanged.Add(this, &NPCDeliveryReceiver::FollowDeliveries);
    GameManager::WaitUntilInitialize(this, &NPCDeliveryReceiver::FollowDeliveries);
}

MiniQuestHolder NPCDeliveryReceiver::FindDelivery() const
{
    for (const MiniQuestHolder& quest : MiniQuestManager::Instance()->GetActiveMiniQuests())
        if (const int goal = quest.MiniQuestData->FindGoal(Deed::Deliver, object->name);
            goal >= 0 && quest.saved->Progress[goal] < quest.saved->MaxProgress[goal])
            return quest;
    return {};
}

void NPCDeliveryReceiver::FollowDeliveries()
{
    const bool isExpected = static_cast<bool>(FindDelivery());
    wasThere |= isExpected;
    object->SetActive(isAlwaysThere || wasThere);
    if (interactionTrigger)
        interactionTrigger->SetActive(isExpected);
}

void NPCDeliveryReceiver::PlayerDeliverItem()
{
    const MiniQuestHolder quest = FindDelivery();
    if (!quest)
        return;
    const Callback<> end{this, &NPCDeliveryReceiver::EndDelivery};
    if (!dialogScript)
        return end();
    dialogScript->StartStartingCutscene(quest.MiniQuestData->QuestID + "-delivered", {.onNotFound = end, .onEnd = end});
}

void NPCDeliveryReceiver::TakeThrownItem(Collider* thrown)
{
    const MiniQuestHolder quest = FindDelivery();
    const auto* const thing = thrown->object->GetComponent<PickablesScript>();
    if (!quest || !thing || thing->itemToPlace != quest.MiniQuestData->itemToCarry || thing->AwaitsDestruction())
        return;
    World::Destroy(thing->object);
    PlayerDeliverItem();
}

void NPCDeliveryReceiver::EndDelivery()
{
    const MiniQuestHolder quest = FindDelivery();
    if (!quest)
        return;
    if (const BuildItem* const item = quest.MiniQuestData->itemToCarry; item && takesItem)
        InventoryManager::Instance()->DestroyItemTypeAll(item->itemID);
    Deeds::done.Raise(Deed::Deliver, object->name);
    OnDelivered.Raise();
}
