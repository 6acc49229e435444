#include "game/quests/StoryReferenceManager.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"
#include "game/npcs/OnStage.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/quests/GuideArrow.h"
#include "game/quests/QuestNPC.h"
#include "game/quests/StoryCards.h"

DESCRIBE(StoryReferenceManager) { FIELDS(objectsToDeactivateDuringTimeline, partCompleteScreen); }

BaseStorySceneInstance* StoryReferenceManager::GetStoryInstance(const std::string& storyID) const
{
    for (auto* story : World::FindAll<BaseStorySceneInstance>(/*alsoInactive*/ true))
        if (story->storyID == storyID)
            return story;
    return nullptr;
}

void StoryReferenceManager::SetStoryInitialize(const std::string& storyID, const std::string& questID) const
{
    if (BaseStorySceneInstance* const story = GetStoryInstance(storyID))
        story->InitializeStory(questID);
}

/// Where the quest that leads to this target goes on, as soon as it has begun.
static const SceneObject* FindNextStep(const std::string& targetID)
{
    for (const auto* arrow : World::FindAll<GuideArrow>())
    {
        const QuestNPC* const quest = arrow->GetQuest();
        if (quest && NameOfValue(quest->markableTargetIDEnum) == targetID && arrow->GetGoal())
            return arrow->GetGoal();
    }
    return nullptr;
}

const SceneObject* StoryReferenceManager::GetMarkablePos(const std::string& targetID) const
{
    if (const SceneObject* const next = FindNextStep(targetID))
        return next;
    for (const auto* markable : World::FindAll<QuestMarkableScript>(/*alsoInactive*/ true))
        if (NameOfValue(markable->markableIDEnum) == targetID)
            if (const SceneObject* const target = OnStage::Find(*markable->object))
                return target;
    return nullptr;
}

void StoryReferenceManager::SetObjectDuringTimeline(bool isActive)
{
    SwitchObjects(objectsToDeactivateDuringTimeline, isActive);
}

void StoryReferenceManager::ShowPartCompleteImage() { partCompleteScreen->Show(); }
