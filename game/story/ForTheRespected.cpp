/*
 * Brings a quest giver into the scene once his quest can begin, and blocks his interaction while
 * the quest is not started and the teachers' respect is not high. Refresh works both out anew from
 * the managers, so the order in which the events arrive does not matter.
 */
#include "game/story/ForTheRespected.h"

#include "engine/scene/Describe.h"
#include "game/canteen/RespectManager.h"
#include "game/core/GameManager.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/quests/QuestManager.h"

DESCRIBE(ForTheRespected) { FIELDS(questID, person, cannotStartQuestInteraction); }

void ForTheRespected::OnStarted()
{
    QuestManager& quests = *QuestManager::Instance();
    const auto refresh = [this](const std::string&) { Refresh(); };
    quests.OnQuestStart.Add(this, refresh);
    quests.OnQuestClaimed.Add(this, refresh);
    quests.OnNewQuestLevelReached.Add(this, refresh);
    RespectManager::Instance()->OnTeacherRespectChanged.Add(this, [this](float) { Refresh(); });
    // The events report changes only, so the state at the start needs a refresh of its own.
    GameManager::WaitUntilInitialize(this, &ForTheRespected::Refresh);
}

void ForTheRespected::Refresh()
{
    const QuestManager& quests = *QuestManager::Instance();
    // From here on both objects stay as they are, whatever happens to the respect.
    if (quests.IsCompletedQuestClaimed(questID))
        return;
    // He is only ever switched on here, and his quest is refreshed just in that moment.
    if (quests.GetQuestNPC(questID)->CanBegin() && !person->object->IsActiveSelf())
    {
        person->object->SetActive(true);
        person->RefreshCurrQuest();
    }
    cannotStartQuestInteraction->SetActive(!quests.IsQuestStarted(questID)
                                           && !RespectManager::Instance()->IsHighRespect(RespectType::Teacher));
}
