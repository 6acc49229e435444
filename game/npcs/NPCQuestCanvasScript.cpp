/*
 * Keeps three marker objects of which at most one is shown, according to the state of a quest.
 * When QuestManager reports an end, the finished marker appears only if it is the quest that was
 * set last.
 */
#include "game/npcs/NPCQuestCanvasScript.h"

#include "engine/scene/Describe.h"
#include "game/quests/QuestManager.h"

DESCRIBE(NPCQuestCanvasScript) { FIELDS(availableQuestMarker, onProgressQuestMarker, finishedQuestMarker); }

void NPCQuestCanvasScript::OnCreated()
{
    QuestManager::Instance()->OnQuestFinish.Add(this, &NPCQuestCanvasScript::OnTrackedQuestFinished);
}

void NPCQuestCanvasScript::Show(const Ref<SceneObject>& marker)
{
    for (const Ref<SceneObject>& each : {availableQuestMarker, onProgressQuestMarker, finishedQuestMarker})
        each->SetActive(each == marker);
}

void NPCQuestCanvasScript::SetQuestAvailable() { Show(availableQuestMarker); }

void NPCQuestCanvasScript::SetQuestOnProgress(const std::string& questID)
{
    // Set even if the quest is complete already, so that later reports are compared with the right
    // ID.
    currQuestID = questID;
    Show(QuestManager::Instance()->IsQuestComplete(questID) ? finishedQuestMarker : onProgressQuestMarker);
}

void NPCQuestCanvasScript::OnTrackedQuestFinished(const std::string& questID)
{
    if (questID == currQuestID)
        Show(finishedQuestMarker);
}
