#pragma once
#include "engine/scene/World.h"
#include "game/core/Deed.h"
#include "game/core/items/RewardData.h"
#include "game/core/items/StandID.h"
#include "game/quests/QuestID.h"
#include "game/quests/QuestMarkerTarget.h"
#include "game/services/PlatformAchievementId.h"
#include "game/ui/localisation/TextID.h"

#include <string>
#include <vector>

class Description;
class NPCIconData;

/// The clock knows day and night only: morning and noon are day.
enum class QuestTimeOfDay
{
    AllTheTime,
    MorningOnly,
    NoonOnly,
    EveningOnly,
    NightOnly
};

bool IsNow(QuestTimeOfDay time);

enum class QuestType
{
    MainQuest,
    SideQuest
};

/// A quest as it was written, the same for every player.
struct QuestNPC
{
    std::string QuestID;     // "telor-4"
    int MaxProgress = 1;     // when it is complete
    Deed deed = Deed::Talk;  // each one is progress
    DeedTarget of;           // which stand, item or scene; empty = any
    std::string IconQuest;
    TextID questNameStringID = "-name", questDescStringID = "-desc";
    TextID QuestPopUpTextID = "-step";     // told with each step; "" = nothing is
    const NPCIconData* iconNPC = nullptr;  // who asks for it
    bool hideProgress = false;
    bool isPlayStartQuestSFX = true;
    bool isPlayFinishQuestSFX = true;

    int minLevelRequirement = 0;  // of the canteen
    QuestTimeOfDay availableTime = QuestTimeOfDay::AllTheTime;
    bool showQuestOnQuestLog = true;
    bool showDetailsOnUpcomingQuest = true;  // in the journal, before it has begun
    QuestType questType = QuestType::MainQuest;
    std::vector<::QuestID> showOnQuestLogWhenTheseQuestsDone;
    StandID showWhenStandUnlocked;
    std::vector<RewardData> rewards;
    bool useClaimRewardScreen = false;

    bool isMarkable = true;   // if it has a place
    SceneName sceneLocation;  // of the target
    QuestMarkerTarget markableTargetIDEnum = {};
    std::vector<QuestMarkerTarget> onStage;  // who else has no time for errands then, as the map knows them there
    bool completeMobileAchievement = false;
    PlatformAchievementId mobileAchToComplete = {};

    ::QuestID NextQuestID;                      // empty at the end of the chain
    bool autoClaimFinishedQuestOnLoad = false;  // for those that nobody waits to hear of

    void Describe(Description& description);
    bool IsAvailableNow() const { return IsNow(availableTime); }
    bool IsRequiredStandUnlocked() const;  // as the record has it, for the canteen may be elsewhere
    bool AreRequiredQuestsClaimed() const;
    std::string FindObstacle() const;  // what has to be done before it, as a text; empty: nothing
    bool CanBegin() const { return FindObstacle().empty(); }
    bool IsMarked() const;                     // on the player's map
    std::string GetIconNPC() const;            // a picture, or nothing
    void UnlockCompletionAchievement() const;  // of the platform, if it has one for the quest
};

/// Quests that follow each other: one file. What they do not say is as usual, or as in the first one.
struct QuestChain : std::vector<QuestNPC>
{
};

void Describe(Description& description, QuestChain& chain);
