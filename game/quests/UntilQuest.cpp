/*
 * Looks once, after initialisation, whether the quest can begin, and hides its object if so; later
 * changes wait for the next start.
 */
#include "game/quests/UntilQuest.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/QuestManager.h"

DESCRIBE(UntilQuest) { FIELDS(questID); }

void UntilQuest::OnStarted() { GameManager::WaitUntilInitialize(this, &UntilQuest::GoIfDue); }

void UntilQuest::GoIfDue()
{
    if (QuestManager::Instance()->GetQuestNPC(questID)->CanBegin())
        object->SetActive(false);
}
