/*
 * Keeps one daily quest going: chooses it by level, claimed quests and who can be met, counts help
 * towards its objectives, and gives the prize once the waiting time is over. The player's state
 * lies in the save record, where progress is matched to the objectives by index. The clock and the
 * choice are brought up to date before a deed is counted, since that may change the quest. A claim
 * passes the checks for room and internet before anything is granted.
 */
#include "game/quests/daily/DailyQuestManager.h"

#include "engine/base/Chance.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/quests/CanBeMet.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedAsOne.h"
#include "game/services/InternetCheck.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>
#include <cstdio>
#include <fmt/chrono.h>

using namespace std::chrono;

DESCRIBE(DailyQuestObjective) { FIELDS(objectiveType, completionRequired, textID); }
DESCRIBE(DailyQuestContent) { FIELDS(nameID, descID, levelRange, claimedQuests, objectives); }
DESCRIBE(DailyQuestManager) { FIELDS(hoursToReset, rewards, rewardsAds, dailyQuestsList); }

static OfflineDataManager& Record() { return *OfflineDataManager::Instance(); }

/// When she had the last prize. Whatever is no date was long ago.
static local_seconds ReadLastClaim()
{
    // These values stay for whatever the text does not give: a date without a time means midnight.
    int y = 1, mon = 1, d = 1, h = 0, min = 0, s = 0;
    std::sscanf(Record().dailyQuestTimestamp.c_str(), "%d-%d-%d %d:%d:%d", &y, &mon, &d, &h, &min, &s);
    // Numbers can be read and still be no date, such as the 31st of February; they become the
    // first day of year 1, so the wait is long over.
    const year_month_day date{year(y), month(mon), day(d)};
    return local_days(date.ok() ? date : year_month_day{year(1), month(1), day(1)}) + hours(h) + minutes(min)
           + seconds(s);
}

static void WriteLastClaim(local_seconds time)
{
    // The local time is passed off as system time only to be printed: no time zone is applied, and
    // ReadLastClaim gets the same digits back.
    Record().dailyQuestTimestamp = fmt::format("{:%Y-%m-%d %H:%M:%S}", sys_seconds(time.time_since_epoch()));
}

void DailyQuestManager::OnCreated()
{
    SceneInstance::OnCreated();
    Deeds::done.Add(this, &DailyQuestManager::AddDailyQuestProgress);
}

const DailyQuestContent* DailyQuestManager::GetActiveDailyQuest() const
{
    const int index = Record().activeDailyQuestIdx;
    // The saved index may not fit the list; then there is no active quest, and KeepUpWithClock
    // chooses one.
    return index >= 0 && index < std::ssize(dailyQuestsList) ? &dailyQuestsList[index] : nullptr;
}

int DailyQuestManager::GetCompletion(std::size_t objective) const
{
    const std::vector<int>& progress = Record().dailyQuestProgress;
    // Objectives for which the save has no entry count as not begun.
    return objective < progress.size() ? progress[objective] : 0;
}

bool DailyQuestManager::IsClaimed() const { return Record().isCurrDailyQuestClaimed; }

seconds DailyQuestManager::GetTimeLeft() const
{
    // Parts of an hour count: 1.5 hours are 5400 seconds.
    const auto period = duration_cast<seconds>(duration<float, std::ratio<3600>>(hoursToReset));
    // Claimed at 10:00 with 24 hours to wait, at 09:00 the next day one hour is left. It stops at
    // zero, which the comparison in KeepUpWithClock relies on.
    return std::max(ReadLastClaim() + period - Platform::getLocalTime(), seconds(0));
}

bool DailyQuestManager::CanClaim() const
{
    const DailyQuestContent* const quest = GetActiveDailyQuest();
    // The time is asked even for an unclaimed quest, as one can be chosen before the wait is over
    // when the saved index fits none.
    if (!quest || IsClaimed() || GetTimeLeft() > seconds(0))
        return false;
    for (std::size_t i = 0; i < quest->objectives.size(); ++i)
        if (GetCompletion(i) < quest->objectives[i].completionRequired)
            return false;
    return true;
}

void DailyQuestManager::KeepUpWithClock()
{
    if (const local_seconds now = Platform::getLocalTime(); ReadLastClaim() > now)
        WriteLastClaim(now);  // the clock has been set back: she waits a day, not until it is as late again
    // A claimed quest is replaced when the wait is over, an unclaimed one only when it is stuck,
    // so unfinished progress outlasts the day. The test for no quest has to come first, because
    // IsStuck takes one for granted.
    if (!GetActiveDailyQuest() || (IsClaimed() ? GetTimeLeft() == seconds(0) : IsStuck()))
        ChooseDailyQuest();
}

bool DailyQuestObjective::IsPossible() const { return CanBeMet(NameOfValue(objectiveType)); }

/// Somebody whom it still needs has got busy.
bool DailyQuestManager::IsStuck() const
{
    const DailyQuestContent& quest = *GetActiveDailyQuest();
    // An objective that is already met does not matter here, however busy its person is now.
    for (std::size_t i = 0; i < quest.objectives.size(); ++i)
        if (GetCompletion(i) < quest.objectives[i].completionRequired && !quest.objectives[i].IsPossible())
            return true;
    return false;
}

bool DailyQuestManager::IsPossible(const DailyQuestContent& quest) const
{
    const int level = PopularityRankManager::Instance()->currPopularityLevel;
    // Both ends belong to the range: 2 to 5 allows level 2 and level 5.
    const bool isForLevel = level >= quest.levelRange.x && level <= quest.levelRange.y;
    const auto isClaimed = [](const QuestID& id) { return QuestManager::Instance()->IsCompletedQuestClaimed(id); };
    return isForLevel && std::ranges::all_of(quest.claimedQuests, isClaimed)
           && std::ranges::all_of(quest.objectives, &DailyQuestObjective::IsPossible);
}

/// Any but the last one, if there are others. A player begins with the first.
void DailyQuestManager::ChooseDailyQuest()
{
    OfflineDataManager& record = Record();
    std::vector<int> candidates;
    for (int index = 0; index < std::ssize(dailyQuestsList); ++index)
        if (IsPossible(dailyQuestsList[index]))
            candidates.push_back(index);
    // A single candidate stays even if it was the last one, or nothing would be left to choose.
    if (candidates.size() > 1)
        std::erase(candidates, record.activeDailyQuestIdx);
    // The record is left as it was, so a later call tries again.
    if (candidates.empty())
        return;
    const bool isFirst = record.dailyQuestCompleted == 0;
    record.activeDailyQuestIdx = isFirst ? candidates.front() : Chance::OneOf(candidates);
    // The index has to be written before this line, which sizes the list by the objectives of the
    // new quest.
    record.dailyQuestProgress.assign(GetActiveDailyQuest()->objectives.size(), 0);
    record.isCurrDailyQuestClaimed = false;
}

void DailyQuestManager::AddDailyQuestProgress(Deed deed, const std::string& target)
{
    if (deed != Deed::Help)
        return;
    // Comes first, so that help after the wait counts for the new quest and not for the claimed
    // one.
    KeepUpWithClock();
    const DailyQuestContent* const quest = GetActiveDailyQuest();
    if (!quest)
        return;
    const auto isIt = [&](const DailyQuestObjective& objective)
    { return NameOfValue(objective.objectiveType) == target; };
    const auto objective = std::ranges::find_if(quest->objectives, isIt);
    const std::size_t index = objective - quest->objectives.begin();
    // Help beyond what is required is not counted. This also keeps the notice below to the deed
    // that fills the last objective.
    if (objective == quest->objectives.end() || GetCompletion(index) >= objective->completionRequired)
        return;
    Record().dailyQuestProgress.resize(quest->objectives.size());  // of an older save
    ++Record().dailyQuestProgress[index];
    const auto tell = []
    {
        if (Instance()->CanClaim())  // else she has opened the journal already
            PopupTextManager::Instance()->TellStep(
                {.stringID = "daily-done", .iconSprite = "📖", .background = Look::Mango, .durationHold = 4});
    };
    if (CanClaim())  // whom she has helped still says thank you, perhaps until she leaves
        PopupTextManager::Instance()->WhenPlayerHasTime({QuestManager::Instance(), tell});
}

void DailyQuestManager::ClaimDailyQuestReward()
{
    if (!CanClaim())
        return;
    // Room is checked before the internet, so a full bag is told of without that check.
    if (RewardData::HaveRoom(rewards))
        InternetCheck::Instance()->CheckForInternet({.mode = NoInternetNotice::Window,
                                                     .messageId = "questlog_claim_daily_quest_failed_no_internet",
                                                     .onConnected = {this, &DailyQuestManager::DailyQuestClaim}});
    else  // the journal hides the notice
        UIUtilityManager::Instance()->ShowPopUpWindow(
            {.contents = {{.contentStringID = {"popup-inventory-not-enough"}}}});
}

void DailyQuestManager::DailyQuestClaim()
{
    // Asked again because this is called back from the internet check, and the prize may have been
    // claimed since the first test.
    if (!CanClaim())
        return;
    {
        // The block ends the life of this object before the reward screen opens; the claim, its
        // time, the count and the rewards all fall within it.
        const SavedAsOne changes({.toCloud = true});
        Record().isCurrDailyQuestClaimed = true;
        // The next wait runs from the moment of the claim, not from midnight.
        WriteLastClaim(Platform::getLocalTime());
        ++Record().dailyQuestCompleted;
        for (const RewardData& reward : rewards)
            reward.GrantReward(/*notify*/ false);
    }
    GameUIScreensManager::Instance()->OpenRewardScreen(rewards, rewardsAds);
}
