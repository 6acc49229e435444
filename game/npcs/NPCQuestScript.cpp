/*
 * Turns the state of the story's ongoing quest into what a person shows, says and takes. The quest
 * is asked of the story each time instead of being stored, so a step forward in the chain needs no
 * update here. QuestManager's events lead to FollowQuests, which closes a finished handover and
 * redraws the marks. Talks come in through InteractQuestNPC, and payments and items through the
 * two ProgressQuest methods.
 */
#include "game/npcs/NPCQuestScript.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(NPCQuestScript)
{
    OPERATION(ProgressQuestPayMoney);
    OPERATION(ProgressQuestGiveItem);
}

void NPCQuestScript::OnCreated()
{
    questUtility = object->GetComponent<NPCQuestUtility>();
    story = object->GetComponentInParents<BaseStorySceneInstance>();
    QuestManager& quests = *QuestManager::Instance();
    // One handler is enough for all four, since it ignores the ID and looks at the present state.
    for (StringEvent* event :
         {&quests.OnQuestStart, &quests.OnQuestFinish, &quests.OnQuestClaimed, &quests.OnNewQuestLevelReached})
        event->Add(this, &NPCQuestScript::FollowQuests);
}

const QuestData* NPCQuestScript::FindQuest() const { return story->GetOngoingQuest(); }

std::string NPCQuestScript::GetCurrQuestID() const
{
    const QuestData* const quest = FindQuest();
    return quest ? quest->quest->QuestID : "";
}

bool NPCQuestScript::IsQuestStarted() const
{
    const QuestData* const quest = FindQuest();
    return quest && quest->IsStarted();
}

/// Also those of other chains, which this one may have waited for.
void NPCQuestScript::FollowQuests(const std::string&)
{
    const QuestData* const quest = FindQuest();
    // Only an open handover is closed here. Without the last test, every event after completion
    // would switch the interaction trigger on again.
    if (quest && quest->IsComplete() && questUtility->IsTakingSomething())
    {
        questUtility->SetActiveGiveItemInteraction(false);
        questUtility->SetActivePayMoneyInteraction(false);
        questUtility->interactionTrigger->SetActive(true);  // she can talk to them again, whoever has brought it
    }
    ShowQuestLook();
}

bool NPCQuestScript::HasSomethingToSay() const
{
    const QuestData* const quest = FindQuest();
    // A quest that is under way and has no open handover leaves nothing to talk about, unless the
    // story wants to begin it anew.
    const bool waits = quest && quest->IsStarted() && !quest->IsComplete() && !questUtility->IsTakingSomething();
    return quest && (!waits || story->BeginsAnew(quest->quest->QuestID));
}

void NPCQuestScript::InteractQuestNPC()
{
    const QuestData* const ongoing = FindQuest();
    if (!ongoing)
        return;
    const QuestNPC& quest = *ongoing->quest;
    // Completion is tested before the start, because a started quest can be complete as well and
    // would then never be claimed. Without room for the rewards no claim is made, so she can try
    // again in a later talk.
    if (ongoing->IsComplete())
        return RewardData::HaveRoom(quest.rewards) ? story->ClaimQuest(quest.QuestID) : void();
    if (ongoing->IsStarted())
        return story->BeginsAnew(quest.QuestID) ? story->StartStartingCutscene(quest.QuestID) : TakeWhatSheHas();
    if (const std::string obstacle = quest.FindObstacle(); !obstacle.empty())
        return PopupTextManager::Instance()->TellThought({obstacle});
    AudioManager::Instance()->PlaySFX("Quest Interact");
    story->StartQuestAndCutscene(quest.QuestID);
}

void NPCQuestScript::TakeWhatSheHas() const
{
    const auto& giveItem = questUtility->giveItemInteraction;
    const auto& payMoney = questUtility->payMoneyInteraction;
    // Only parts that are switched on are asked, so a talk cannot hand over anything while the
    // handover is closed.
    if (giveItem && giveItem->object->IsActiveSelf())
        giveItem->CheckAndGiveItem();
    if (payMoney && payMoney->object->IsActiveSelf())
        payMoney->CheckAndPayMoney();
}

void NPCQuestScript::ProgressQuestPayMoney()
{
    // Also makes sure that there is a quest for FindQuest()-> below.
    if (!IsQuestStarted())
        return;
    AudioManager::Instance()->PlaySFX("PayMoneyQuest");
    // A payment adds the whole of MaxProgress at once, while ProgressQuestGiveItem adds 1 each
    // time: with a MaxProgress of 3 that is one payment, or three items.
    QuestManager::Instance()->AddQuestProgress(GetCurrQuestID(), FindQuest()->quest->MaxProgress);
}

void NPCQuestScript::ProgressQuestGiveItem()
{
    if (!IsQuestStarted())
        return;
    AudioManager::Instance()->PlaySFX("GiveItemQuest");
    QuestManager::Instance()->AddQuestProgress(GetCurrQuestID(), 1);
}

/// Nobody calls the player from afar to tell her that it is too early.
void NPCQuestScript::ShowQuestLook()
{
    const QuestData* const quest = FindQuest();
    if (!quest)
    {
        questUtility->interactionTrigger->SetActive(false);
        questUtility->SetQuestCanvas(false);
        return;
    }
    for (NPCQuestMarks* marks : questUtility->GetMarks())
        if (quest->IsStarted())
            marks->SetQuestOnProgress(quest->quest->QuestID);
        else if (quest->quest->CanBegin())
            marks->SetQuestAvailable();
        else
            marks->SetNothing();
}

void NPCQuestScript::RefreshCurrQuest()
{
    // Switched on before ShowQuestLook, which switches both off again if the chain is over. The
    // other way round they would stay on.
    questUtility->interactionTrigger->SetActive(true);
    questUtility->SetQuestCanvas(true);
    ShowQuestLook();
}

void NPCQuestScript::RefreshCurrOngoingQuestGiveItem()
{
    SetTriggersForHandover(&NPCQuestUtility::SetActiveGiveItemInteraction);
}

void NPCQuestScript::RefreshCurrOngoingQuestPayMoney()
{
    SetTriggersForHandover(&NPCQuestUtility::SetActivePayMoneyInteraction);
}

void NPCQuestScript::SetTriggersForHandover(void (NPCQuestUtility::*setHandover)(bool))
{
    // Has to come first, for it switches the interaction trigger on, and the lines below then
    // decide between that and the handover. Started but incomplete: trigger off, handover on. Not
    // started or complete: trigger on, handover off. Without a quest the trigger is already off
    // again.
    RefreshCurrQuest();
    const QuestData* const quest = FindQuest();
    if (!quest)
        return;
    const bool takesMore = quest->IsStarted() && !quest->IsComplete();
    questUtility->interactionTrigger->SetActive(!takesMore);
    (questUtility->*setHandover)(takesMore);
}
