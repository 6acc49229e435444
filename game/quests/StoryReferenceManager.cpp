/*
 * Finds the directors of stories by id, starts them with a quest, and works out which object a map
 * marker should point to. For a marker it first asks the active stories whether their current
 * quest leads to that target, and only if this gives nothing does it search the markable things of
 * the scene. It also switches a set of objects for timelines.
 */
#include "game/quests/StoryReferenceManager.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/OnStage.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/quests/GuideArrow.h"
#include "game/quests/QuestManager.h"
#include "game/quests/QuestThings.h"
#include "game/quests/StoryCards.h"

DESCRIBE(StoryReferenceManager) { FIELDS(objectsToDeactivateDuringTimeline, partCompleteScreen); }

BaseStorySceneInstance* StoryReferenceManager::GetStoryInstance(const std::string& storyID) const
{
    // Inactive ones are searched too, as a story may be switched off when it is asked for. If two
    // share an id, the first one found is taken.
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

/// Where a quest that has begun goes on: at whoever waits to hear that it is done, at what an arrow shows, or at the
/// first of its things that maps know.
static const SceneObject* FindNextStep(const BaseStorySceneInstance& story, const QuestNPC& quest)
{
    // If nobody shows an interaction, a complete quest goes on to the arrows and things below like
    // any other.
    if (QuestManager::Instance()->IsQuestComplete(quest.QuestID))
        for (const auto* person : story.object->GetComponentsInChildren<NPCControllerScript>())
            if (person->IsInteractionShown())
                return person->object;
    // An arrow without a goal is passed over, so that a later one can still lead on.
    for (const auto* arrow : story.object->GetComponentsInChildren<GuideArrow>())
        if (arrow->GetGoal())
            return arrow->GetGoal();
    for (const auto* things : story.object->GetComponentsInChildren<QuestThings>())
        if (const auto* const thing = things->object->GetComponentInChildren<QuestMarkableScript>())
            return thing->object;
    return nullptr;
}

const SceneObject* StoryReferenceManager::GetMarkablePos(const std::string& targetID) const
{
    for (const auto* story : World::FindAll<BaseStorySceneInstance>())
    {
        const QuestNPC* const quest = story->GetCurrentQuest();
        const bool leadsThere = quest && quest->isMarkable && NameOfValue(quest->markableTargetIDEnum) == targetID;
        // A story that leads there but has no next step does not end the search: the other stories
        // and then the markable things are still tried.
        if (const SceneObject* const next = leadsThere ? FindNextStep(*story, *quest) : nullptr)
            return next;
    }
    // Several things may carry the same id; one for which the stage finds nothing gives way to the
    // next.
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
