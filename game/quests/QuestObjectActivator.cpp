/*
 * Once the game is initialised, switches its objects by whether a quest has been claimed. It does
 * not listen for the claim itself, so data has to call Apply for a change during the scene.
 */
#include "game/quests/QuestObjectActivator.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/QuestManager.h"

DESCRIBE(QuestObjectActivator)
{
    FIELDS(questIDToCheck, objectsAfterQuest);
    OPERATION(Apply);
}

void QuestObjectActivator::OnStarted()
{
    if (!questIDToCheck.empty())
        GameManager::WaitUntilInitialize(this, &QuestObjectActivator::Apply);
}

void QuestObjectActivator::Apply()
{
    objectsAfterQuest.ApplyAfterQuest(QuestManager::Instance()->IsCompletedQuestClaimed(questIDToCheck));
}
