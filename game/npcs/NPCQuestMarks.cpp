/*
 * Shows one of three markers, or none, for what a person has for the player. Others set the state,
 * and for the quest given to SetQuestOnProgress the change to finished follows by itself through
 * QuestManager's event. All setters go through Show.
 */
#include "game/npcs/NPCQuestMarks.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/npcs/Saying.h"
#include "game/quests/QuestManager.h"

DESCRIBE(NPCQuestMarks) { FIELDS(availableQuestMarker, onProgressQuestMarker, finishedQuestMarker); }
DESCRIBE(NPCQuestCanvasScript) { NPCQuestMarks::Describe(description); }
DESCRIBE(NPCQuestMapIconScript) { NPCQuestMarks::Describe(description); }

void NPCQuestMarks::OnCreated()
{
    QuestManager::Instance()->OnQuestFinish.Add(this, &NPCQuestMarks::OnTrackedQuestFinished);
}

// A null marker equals none of the three that are set, so all of them go dark.
void NPCQuestMarks::Show(const Ref<SceneObject>& marker)
{
    for (const Ref<SceneObject>& each : {availableQuestMarker, onProgressQuestMarker, finishedQuestMarker})
        each->SetActive(each == marker);
}

void NPCQuestMarks::SetNothing() { Show(nullptr); }
void NPCQuestMarks::SetQuestAvailable() { Show(availableQuestMarker); }
void NPCQuestMarks::SetMiniQuestOnProgress() { Show(onProgressQuestMarker); }
void NPCQuestMarks::SetMiniQuestCompleted() { Show(finishedQuestMarker); }

bool NPCQuestMarks::IsCalling() const { return availableQuestMarker->IsActive() || finishedQuestMarker->IsActive(); }

void NPCQuestMarks::SetQuestOnProgress(const std::string& questID)
{
    currQuestID = questID;
    Show(QuestManager::Instance()->IsQuestComplete(questID) ? finishedQuestMarker : onProgressQuestMarker);
}

void NPCQuestMarks::OnTrackedQuestFinished(const std::string& questID)
{
    if (questID == currQuestID)
        Show(finishedQuestMarker);
}

void NPCQuestCanvasScript::OnFrame()
{
    // Fades against the words of the parent object: at a visibility of 0.3 the marks keep an
    // opacity of 0.7.
    object->GetComponent<Canvas>()->opacity = 1 - Saying::GetVisibility(*object->GetParent());
}
