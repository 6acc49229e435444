/*
 * Keeps one child active, chosen by the quest's progress, once after initialisation and again at
 * each progress event that names this quest.
 */
#include "game/quests/QuestStages.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(QuestStages) { FIELDS(questID); }

void QuestStages::OnStarted()
{
    QuestManager::Instance()->OnAddProgress.Add(this, &QuestStages::Follow);
    GameManager::WaitUntilInitialize(this, [this] { Follow(questID); });
}

void QuestStages::Follow(const std::string& changed)
{
    if (changed != questID)
        return;
    const auto& stages = object->GetChildren();
    // Progress is -1 before the start and counts as 0 here. With three children, progress 5 still
    // shows index 2.
    const int steps = std::max(0, QuestManager::Instance()->GetQuestData(questID)->CurrentProgress);
    const std::size_t shown = std::min<std::size_t>(steps, stages.size() - 1);
    for (std::size_t i = 0; i < stages.size(); ++i)
        stages[i]->SetActive(i == shown);
}
