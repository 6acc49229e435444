#include "game/quests/CanBeMet.h"

#include "engine/data/Describe.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

/// Whoever gives it waits for the player as soon as it can begin, all others come when the chain has begun.
static bool HasOnStage(const QuestNPC& quest, const std::string& targetID, bool hasChainBegun)
{
    const auto isIt = [&](QuestMarkerTarget person) { return NameOfValue(person) == targetID; };
    if (quest.isMarkable && isIt(quest.markableTargetIDEnum))
        return hasChainBegun || quest.CanBegin();
    return hasChainBegun && std::ranges::any_of(quest.onStage, isIt);
}

bool CanBeMet(const std::string& targetID)
{
    const QuestData* before = nullptr;
    for (const QuestData& data : QuestManager::Instance()->GetAllQuestDatas())
    {
        const bool isFirst = !before || before->quest->NextQuestID != data.quest->QuestID;
        const bool isCurrent = !data.isClaimed && (isFirst || before->isClaimed);
        if (isCurrent && HasOnStage(*data.quest, targetID, !isFirst || data.IsStarted()))
            return false;
        before = &data;
    }
    return true;
}
