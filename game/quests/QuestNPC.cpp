/*
 * Fills in quests as they are read and answers, for one quest, whether it may begin, whether its
 * hours have come and whether the map marks it. A chain is read as a plain list first; then its
 * gaps are filled from the next quest and from the first one. The search for an obstacle asks the
 * canteen's level, the quest manager and the save record, so it can only run once these exist.
 */
#include "game/quests/QuestNPC.h"

#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/map/MapScreenScript.h"
#include "game/npcs/NPCIconData.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/MobileAchievementManager.h"

#include <algorithm>

DESCRIBE(QuestNPC)
{
    FIELDS(QuestID, MaxProgress, deed, of, IconQuest, QuestPopUpTextID, iconNPC, questNameStringID, questDescStringID,
           hideProgress, isPlayStartQuestSFX, isPlayFinishQuestSFX, minLevelRequirement, availableTime,
           showQuestOnQuestLog, showDetailsOnUpcomingQuest, questType, showOnQuestLogWhenTheseQuestsDone,
           showWhenStandUnlocked, rewards, useClaimRewardScreen, isMarkable, sceneLocation, markableTargetIDEnum,
           onStage, completeMobileAchievement, mobileAchToComplete, NextQuestID, autoClaimFinishedQuestOnLoad);
}

void Describe(Description& description, QuestChain& chain)
{
    // The cast picks the reading of a plain list; without it this function would call itself
    // without end.
    Describe(description, static_cast<std::vector<QuestNPC>&>(chain));
    for (std::size_t i = 0; i < chain.size(); ++i)
    {
        QuestNPC& quest = chain[i];
        NameAfter(quest.QuestID, {&quest.questNameStringID, &quest.questDescStringID, &quest.QuestPopUpTextID});
        // In a chain a, b, c that names no successors, a gets b, b gets c, and c stays empty,
        // which ends the chain. A successor that is written down is kept.
        if (quest.NextQuestID.empty() && i + 1 < chain.size())
            quest.NextQuestID = chain[i + 1].QuestID;
        quest.isMarkable &= !quest.sceneLocation.name.empty();
        quest.questType = chain.front().questType;
        // The first quest's level is the least for all: if it is 5, a later 3 becomes 5 and a
        // later 8 stays.
        quest.minLevelRequirement = std::max(quest.minLevelRequirement, chain.front().minLevelRequirement);
    }
}

bool IsNow(QuestTimeOfDay time)
{
    if (time == QuestTimeOfDay::AllTheTime)
        return true;
    const bool isByDay = time == QuestTimeOfDay::MorningOnly || time == QuestTimeOfDay::NoonOnly;
    // Evening and night both ask for "not day". Where there is no clock, only quests for all the
    // time are available.
    return DayNightManager::HasInstance() && DayNightManager::IsDay() == isByDay;
}

bool QuestNPC::IsRequiredStandUnlocked() const
{
    // Tier 0 counts as unlocked already, a negative one does not.
    const auto isIt = [this](const StandSaveData& stand)
    { return stand.standID == showWhenStandUnlocked && stand.currTier >= 0; };
    return showWhenStandUnlocked.empty() || std::ranges::any_of(OfflineDataManager::Instance()->standsDataList, isIt);
}

bool QuestNPC::AreRequiredQuestsClaimed() const
{
    const auto isClaimed = [](const std::string& questID)
    { return questID.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(questID); };
    return std::ranges::all_of(showOnQuestLogWhenTheseQuestsDone, isClaimed);
}

bool QuestNPC::IsMarked() const
{
    return isMarkable && MapScreenScript::IsMarked(NameOfValue(markableTargetIDEnum), sceneLocation.name);
}

std::string QuestNPC::GetIconNPC() const { return iconNPC ? iconNPC->iconNPC : ""; }

void QuestNPC::UnlockCompletionAchievement() const
{
    if (completeMobileAchievement)
        MobileAchievementManager::Instance()->UnlockAchievement(mobileAchToComplete);
}

std::string QuestNPC::FindObstacle() const
{
    // The order decides which text the player gets when several things are in the way. CanBegin
    // relies on the empty text meaning that nothing is.
    if (!PopularityRankManager::Instance()->IsRequiredLevelMet(minLevelRequirement))
        return "quest_level_not_met";
    if (!AreRequiredQuestsClaimed())
        return "quest-others-first";
    return IsRequiredStandUnlocked() ? "" : "quest-stand-first";
}
