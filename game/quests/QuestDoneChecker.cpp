/*
 * Switches its objects on if all listed quests are claimed, and off otherwise. With checkOnStart
 * it does so once the game is initialised and again whenever a quest is over; without it, only
 * when called. An empty list counts as all claimed.
 */
#include "game/quests/QuestDoneChecker.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(QuestDoneChecker)
{
    FIELDS(checkOnStart, questToCheckIsCompleted, objectsToActivate);
    OPERATION(CheckQuestsCompleted);
}

void QuestDoneChecker::OnStarted()
{
    if (!checkOnStart)
        return;
    GameManager::WaitUntilInitialize(this, &QuestDoneChecker::CheckQuestsCompleted);
    QuestManager::Instance()->OnQuestOver.Add(this, &QuestDoneChecker::OnQuestOver);
}

void QuestDoneChecker::CheckQuestsCompleted()
{
    const auto isOver = [](const QuestID& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); };
    SwitchObjects(objectsToActivate, std::ranges::all_of(questToCheckIsCompleted, isOver));
}
