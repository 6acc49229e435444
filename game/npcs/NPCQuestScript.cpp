#include "game/npcs/NPCQuestScript.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(NPCQuestScript)
{
    FIELDS(startingQuestID, onFinishQuest);
    OPERATION(ProgressQuestPayMoney);
    OPERATION(ProgressQuestGiveItem);
}

void NPCQuestScript::OnCreated()
{
    questUtility = object->GetComponent<NPCQuestUtility>();
    story = object->GetComponentInParents<BaseStorySceneInstance>();
    if (startingQuestID.empty() && story)
        startingQuestID = story->storyID + "-1";
    QuestManager::Instance()->OnQuestStart.Add(this, &NPCQuestScript::ShowQuestLook);
    QuestManager::Instance()->OnQuestFinish.Add(this, &NPCQuestScript::EndHandover);
    QuestManager::Instance()->OnQuestClaimed.Add(this, &NPCQuestScript::GoOnWithChain);
    QuestManager::Instance()->OnNewQuestLevelReached.Add(this, &NPCQuestScript::ShowQuestLook);
}

void NPCQuestScript::OnStarted() { GameManager::WaitUntilInitialize(this, &NPCQuestScript::LoadCurrentQuest); }

void NPCQuestScript::LoadCurrentQuest()
{
    FindCurrentQuest();
    if (!currentQuest)
    {
        questUtility->interactionTrigger->SetActive(false);
        questUtility->SetQuestCanvas(false);
        onFinishQuest.Raise();
    }
    else if (!story)
    {
        questUtility->interactionTrigger->SetActive(true);
        ShowQuestLook();
    }
    if (story)
        StoryReferenceManager::Instance()->SetStoryInitialize(story->storyID, GetCurrQuestID());
}

void NPCQuestScript::FindCurrentQuest()
{
    const QuestData* const ongoing = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    currentQuest = ongoing ? ongoing->quest : nullptr;
}

std::string NPCQuestScript::GetCurrQuestID() const
{
    const QuestData* const ongoing = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    return ongoing ? ongoing->quest->QuestID : "";
}

bool NPCQuestScript::IsQuestStarted() const
{
    const QuestData* const ongoing = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    return ongoing && ongoing->IsStarted();
}

/// Others claim quests of the chain, too, such as the canteen's stands.
void NPCQuestScript::GoOnWithChain(const std::string& claimed)
{
    if (!currentQuest)
        return;
    if (currentQuest->QuestID == claimed)
        FindCurrentQuest();
    if (currentQuest)
        return ShowQuestLook();  // which may have waited for it
    questUtility->interactionTrigger->SetActive(false);
    questUtility->SetQuestCanvas(false);
}

bool NPCQuestScript::HasSomethingToSay() const
{
    const QuestData* const quest = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    if (!quest || !quest->IsStarted() || quest->IsComplete() || questUtility->IsTakingSomething())
        return quest;
    return story && story->BeginsAnew(quest->quest->QuestID);
}

void NPCQuestScript::InteractQuestNPC()
{
    FindCurrentQuest();
    if (!currentQuest)
        return;
    const QuestData& progress = *QuestManager::Instance()->GetQuestData(currentQuest->QuestID);
    if (!progress.IsStarted())
        return BeginQuest();
    if (progress.IsComplete())
        return ClaimQuest();
    if (story && story->BeginsAnew(currentQuest->QuestID))
        return story->StartStartingCutscene(currentQuest->QuestID);
    const auto& giveItem = questUtility->giveItemInteraction;
    const auto& payMoney = questUtility->payMoneyInteraction;
    if (giveItem && giveItem->object->IsActiveSelf())
        giveItem->CheckAndGiveItem();
    if (payMoney && payMoney->object->IsActiveSelf())
        payMoney->CheckAndPayMoney();
}

void NPCQuestScript::BeginQuest()
{
    const std::string& questID = currentQuest->QuestID;
    if (!QuestManager::Instance()->IsQuestLevelRequirementMet(questID))
        return PopupTextManager::Instance()->Refuse("quest_level_not_met");
    if (!currentQuest->AreRequiredQuestsClaimed())
        return PopupTextManager::Instance()->Refuse("quest-others-first");
    if (!currentQuest->IsRequiredStandUnlocked())
        return PopupTextManager::Instance()->Refuse("quest-stand-first");
    AudioManager::Instance()->PlaySFX("Quest Interact");
    QuestManager::Instance()->StartQuest(questID);
    if (story)
        story->StartStartingCutscene(questID);
}

void NPCQuestScript::ClaimQuest()
{
    if (!RewardData::HaveRoom(currentQuest->rewards))
        return;
    const std::string& questID = currentQuest->QuestID;
    QuestManager::Instance()->ClaimCompletedQuest(questID);  // and they go on with the next one
    if (story)
        story->StartEndingCutscene(questID);
}

void NPCQuestScript::ProgressQuestPayMoney()
{
    if (!IsQuestStarted())
        return;
    AudioManager::Instance()->PlaySFX("PayMoneyQuest");
    QuestManager::Instance()->AddQuestProgress(currentQuest->QuestID, currentQuest->MaxProgress);
}

void NPCQuestScript::ProgressQuestGiveItem()
{
    if (!IsQuestStarted())
        return;
    AudioManager::Instance()->PlaySFX("GiveItemQuest");
    QuestManager::Instance()->AddQuestProgress(currentQuest->QuestID, 1);
}

/// They have all they wanted, whoever brought it. Now she can talk to them again.
void NPCQuestScript::EndHandover(const std::string& finished)
{
    if (!currentQuest || currentQuest->QuestID != finished || !questUtility->IsTakingSomething())
        return;
    questUtility->SetActiveGiveItemInteraction(false);
    questUtility->SetActivePayMoneyInteraction(false);
    questUtility->interactionTrigger->SetActive(true);
}

/// Nobody calls the player from afar to tell her that it is too early.
void NPCQuestScript::ShowQuestLook()
{
    const QuestData* const ongoing = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    for (NPCQuestMarks* marks : questUtility->GetMarks())
        if (ongoing && ongoing->IsStarted())
            marks->SetQuestOnProgress(ongoing->quest->QuestID);
        else if (ongoing && ongoing->quest->CanBegin())
            marks->SetQuestAvailable();
        else
            marks->SetNothing();
}

void NPCQuestScript::RefreshCurrQuest()
{
    FindCurrentQuest();
    if (!currentQuest)
        return;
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
    RefreshCurrQuest();
    if (!currentQuest)
        return;
    const QuestData& progress = *QuestManager::Instance()->GetQuestData(currentQuest->QuestID);
    const bool takesMore = progress.IsStarted() && !progress.IsComplete();
    questUtility->interactionTrigger->SetActive(!takesMore);
    (questUtility->*setHandover)(takesMore);
}
