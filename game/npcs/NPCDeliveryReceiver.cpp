/*
 * Lets a person or thing receive what an errand asks the player to deliver. FollowDeliveries shows
 * the object and its prompt to suit the active errands; PlayerDeliverItem and TakeThrownItem both
 * lead through BeginDelivery, with a talk if there is one, to EndDelivery, which reports the deed.
 * The errand is looked up again at each step instead of being kept, and it is found by the
 * object's name.
 */
#include "game/npcs/NPCDeliveryReceiver.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/interaction/PickablesScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <utility>

DESCRIBE(NPCDeliveryReceiver)
{
    FIELDS(isAlwaysThere, isMarked, isFoundLast, interactionTrigger, OnDelivered);
    OPERATION(PlayerDeliverItem);
    OPERATION(TakeThrownItem);
    OPERATION(RememberAnswer);
}

void NPCDeliveryReceiver::OnCreated()
{
    dialogScript = object->GetComponent<QuestDialogScript>();
    questUtility = object->GetComponent<NPCQuestUtility>();
}

void NPCDeliveryReceiver::OnStarted()
{
    MiniQuestManager::Instance()->Follow(this, &NPCDeliveryReceiver::FollowDeliveries);
}

MiniQuestHolder NPCDeliveryReceiver::FindDelivery() const
{
    // A goal below 0 means the errand does not lead here. Progress 1 of 2 is still open, while 2
    // of 2 is passed over.
    for (const MiniQuestHolder& quest : MiniQuestManager::Instance()->GetActiveMiniQuests())
        if (const int goal = quest.MiniQuestData->FindGoal(Deed::Deliver, object->name);
            goal >= 0 && quest.saved->Progress[goal] < quest.saved->MaxProgress[goal])
            return quest;
    return {};
}

// Progress of 1, 1, 0 gives true, and 1, 0, 0 gives false. Needs a quest that was found.
static bool IsLastOneLeft(const MiniQuestHolder& quest) { return std::ranges::count(quest.saved->Progress, 0) <= 1; }

void NPCDeliveryReceiver::FollowDeliveries()
{
    const MiniQuestHolder quest = FindDelivery();
    wasThere |= static_cast<bool>(quest);
    object->SetActive(isAlwaysThere || wasThere);
    const bool isExpected = quest && (!isFoundLast || IsLastOneLeft(quest));
    // At first wasExpected is empty and equals neither true nor false, so the first call always
    // sets prompt and marks.
    if (std::exchange(wasExpected, isExpected) == isExpected)
        return;  // another errand got on; whoever is busy now must not be disturbed
    if (interactionTrigger)
        interactionTrigger->SetActive(isExpected);
    if (questUtility)
        questUtility->SetQuestCanvas(isExpected && isMarked);
}

void NPCDeliveryReceiver::PlayerDeliverItem()
{
    const MiniQuestHolder quest = FindDelivery();
    if (!quest)
        return;
    if (!MiniQuestManager::Instance()->HasItemToCarry(*quest.MiniQuestData))
        return PopupTextManager::Instance()->Refuse("errand-thing-missing");
    BeginDelivery(quest);
}

void NPCDeliveryReceiver::TakeThrownItem(Collider* thrown)
{
    const MiniQuestHolder quest = FindDelivery();
    const auto* const thing = thrown->object->GetComponent<PickablesScript>();
    // A thing already awaiting destruction may touch again, and must not be delivered twice.
    if (!quest || !thing || thing->itemToPlace != quest.MiniQuestData->itemToCarry || thing->AwaitsDestruction())
        return;
    World::Destroy(thing->object);
    BeginDelivery(quest);
}

void NPCDeliveryReceiver::RememberAnswer(const std::string& answer)
{
    // The holder is a copy, but its saved pointer leads to the errand's own data, so the answer is
    // kept there.
    if (const MiniQuestHolder quest = FindDelivery())
        quest.saved->answer = answer;
}

void NPCDeliveryReceiver::BeginDelivery(const MiniQuestHolder& quest)
{
    // The end is reached with or without words: at once if there is no dialogScript, else when the
    // talk ends or is not found.
    const Callback<> end{this, &NPCDeliveryReceiver::EndDelivery};
    if (!dialogScript)
        return end();
    dialogScript->PlayTalk(quest.MiniQuestData->QuestID + "-delivered", {.onNotFound = end, .onEnd = end});
}

void NPCDeliveryReceiver::EndDelivery()
{
    // The errand may have ended during the talk, so it is not taken over from BeginDelivery.
    const MiniQuestHolder quest = FindDelivery();
    if (!quest)
        return;
    const SavedAsOne changes;
    MiniQuestManager::Instance()->HandOverItem(*quest.MiniQuestData);
    // Raised under the same name that FindDelivery looks for. The item is handed over before,
    // while the errand is known to be active.
    Deeds::done.Raise(Deed::Deliver, object->name);
    OnDelivered.Raise();
}
