/*
 * Hands out small errands, which MiniQuestManager keeps under the person's object->name.
 * InteractMiniQuest takes one of three ways: with no active errand it offers one, an unfinished
 * one gets its reminder, a finished one is claimed. MeetPlayer is a second way to claim, for when
 * another body stands in for this person. The manager reports changes to RefreshMiniQuestState,
 * which sets the marks found through NPCQuestUtility.
 */
#include "game/npcs/NPCMiniQuest.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/Saying.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/errands/MiniQuestManager.h"

#include <glm/glm.hpp>
#include <utility>

DESCRIBE(NPCMiniQuest)
{
    FIELDS(QuestIDs);
    OPERATION(InteractMiniQuest);
    OPERATION(AcceptMiniQuest);
}

static MiniQuestManager& Errands() { return *MiniQuestManager::Instance(); }

void NPCMiniQuest::OnCreated()
{
    questUtility = object->GetComponent<NPCQuestUtility>();
    dialogScript = object->GetComponent<QuestDialogScript>();
}

void NPCMiniQuest::OnStarted() { Errands().Follow(this, &NPCMiniQuest::RefreshMiniQuestState); }

void NPCMiniQuest::InteractMiniQuest()
{
    const MiniQuestHolder quest = Errands().GetActiveMiniQuest(object->name);
    if (!quest)
        return AcceptAvailableQuest();
    Errands().ReplaceLostItem(object->name);
    if (quest.IsCompleted())
        return ClaimRewardQuestID();
    dialogScript->PlayTalk(quest.MiniQuestData->QuestID + "-reminder", {});
}

void NPCMiniQuest::MeetPlayer(SceneObject& himself)
{
    constexpr float near = 2.5f;  // metres
    const bool isNear = PlayerScript::Instance()->GetDistanceTo(himself.GetPosition()) < near;
    // std::exchange stores the new value and returns the old one, so this is true only in the
    // frame in which she crosses the limit: 3.0 and then 2.4 metres gives true, 2.3 in the next
    // frame gives false. After that she has to go away and come back for another try.
    const bool hasCome = !std::exchange(isPlayerNear, isNear) && isNear;
    if (!hasCome || !Errands().GetActiveMiniQuest(object->name))
        return;
    Errands().ReplaceLostItem(object->name);
    if (!Errands().ClaimMiniQuest(object->name))
        return;
    AudioManager::Instance()->PlaySFX("Quest Finish");
    Saying::Show(himself, TextID("errand-thanks-in-passing"));
}

std::vector<MiniQuestID> NPCMiniQuest::FindPossible() const
{
    // Works on a copy, so an errand that is not possible now stays in QuestIDs and can turn up
    // later.
    std::vector<MiniQuestID> possible = QuestIDs;
    std::erase_if(possible, [](const MiniQuestID& id) { return !DataManager::GetMiniQuestData(id)->IsPossible(); });
    return possible;
}

void NPCMiniQuest::AcceptAvailableQuest()
{
    const std::vector<MiniQuestID> possible = FindPossible();
    if (possible.empty())
        return Saying::Show(*object, TextID("errand-not-now"));
    // Kept in a field because AcceptMiniQuest takes no argument and may run only later, during the
    // talk.
    offeredQuestID = Chance::OneOf(possible);
    if (!Errands().IsMiniQuestAcceptable(offeredQuestID))
        return;
    AudioManager::Instance()->PlaySFX("Quest Interact");
    dialogScript->PlayTalk(offeredQuestID + "-start",
                           {.onNotFound = {this, &NPCMiniQuest::AcceptMiniQuest}, .isOffer = true});
}

void NPCMiniQuest::AcceptMiniQuest()
{
    AudioManager::Instance()->PlaySFX("Quest Mulai");
    Errands().AddMiniQuest(offeredQuestID, object->name);
}

void NPCMiniQuest::ClaimRewardQuestID()
{
    // Copied before the claim, because the finish talk still needs the ID once the errand has been
    // handed in.
    const std::string questID = Errands().GetActiveMiniQuest(object->name).MiniQuestData->QuestID;
    if (!Errands().ClaimMiniQuest(object->name))
        return;
    AudioManager::Instance()->PlaySFX("Quest Finish");
    dialogScript->PlayTalk(questID + "-finish", {});
}

void NPCMiniQuest::RefreshMiniQuestState()
{
    const MiniQuestHolder quest = Errands().GetActiveMiniQuest(object->name);
    for (NPCQuestMarks* marks : questUtility->GetMarks())
        if (!quest && FindPossible().empty())
            marks->SetNothing();
        else if (!quest)
            marks->SetQuestAvailable();
        else if (quest.IsCompleted())
            marks->SetMiniQuestCompleted();
        else
            marks->SetMiniQuestOnProgress();
}
