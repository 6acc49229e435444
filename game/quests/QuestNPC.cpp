#include "game/quests/QuestNPC.h"

#include "engine/data/Describe.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(QuestNPC)
{
    FIELDS(QuestID, MaxProgress, IconQuest, QuestPopUpTextID, questNameStringID, questDescStringID, hideProgress,
           isPlayStartQuestSFX, isPlayFinishQuestSFX, minLevelRequirement, availableTime, showQuestOnQuestLog,
           showDetailsOnUpcomingQuest, questType, showOnQuestLogWhenTheseQuestsDone, showWhenStandUnlocked,
           useClaimRewardScreen, isMarkable, sceneLocation, markableTargetIDEnum, completeMobileAchievement,
           mobileAchToComplete, NextQuestID, autoClaimFinishedQuestOnLoad);
}

bool QuestNPC::AreRequiredQuestsClaimed() const
{
    const auto isClaimed = [](const std::string& questID)
    { return QuestManager::Instance()->IsCompletedQuestClaimed(questID); };
    return std::ranges::all_of(showOnQuestLogWhenTheseQuestsDone, isClaimed);
}
