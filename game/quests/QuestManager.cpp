/*
 * Holds the progress of all quests and takes each from start through progress to claim, raising an
 * event at every stage so that others can react. Deeds done in the game are counted for the quests
 * that want them. Loading rebuilds the list from the quest chains and the saved records, then
 * corrects it; saving writes it back by quest id. It also clears the map mark, tells of new quests
 * after a level and times the quest sounds.
 */
#include "game/quests/QuestManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/GameInputManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/journal/JournalOrder.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>
#include <ranges>
#include <utility>

DESCRIBE(QuestManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(questNPCs);
}

void QuestManager::OnSingletonReady()
{
    ReadSaveIfLate(*this);
    Deeds::done.Add(this, &QuestManager::CountDeed);
}

// Searches by id. An unknown id is logged and gives null, which the methods below take as not
// started, not complete and not claimed.
const QuestData* QuestManager::GetQuestData(const std::string& questID) const
{
    for (const QuestData& data : questDatas)
        if (data.quest->QuestID == questID)
            return &data;
    LogWarning("There is no quest \"{}\"", questID);
    return nullptr;
}

QuestData* QuestManager::FindQuestData(const std::string& questID)
{
    return const_cast<QuestData*>(GetQuestData(questID));
}

const QuestNPC* QuestManager::GetQuestNPC(const std::string& questID) const
{
    const QuestData* const data = GetQuestData(questID);
    return data ? data->quest : nullptr;
}

const QuestData* QuestManager::GetQuestDataOngoingProgress(const std::string& questID) const
{
    // Follows the chain past claimed quests: if the first two are claimed, asking for the first
    // gives the third. Null means that the chain is over or an id is unknown.
    const QuestData* data = GetQuestData(questID);
    while (data && data->isClaimed)
        data = data->quest->NextQuestID.empty() ? nullptr : GetQuestData(data->quest->NextQuestID);
    return data;
}

bool QuestManager::IsQuestStarted(const std::string& questID) const
{
    const QuestData* const data = GetQuestData(questID);
    return data && data->IsStarted();
}

bool QuestManager::IsQuestComplete(const std::string& questID) const
{
    const QuestData* const data = GetQuestData(questID);
    return data && data->IsComplete();
}

bool QuestManager::IsCompletedQuestClaimed(const std::string& questID) const
{
    const QuestData* const data = GetQuestData(questID);
    return data && data->isClaimed;
}

bool QuestManager::IsQuestLevelRequirementMet(const std::string& questID) const
{
    const QuestNPC* const quest = GetQuestNPC(questID);
    return quest && PopularityRankManager::Instance()->IsRequiredLevelMet(quest->minLevelRequirement);
}

void QuestManager::StartQuest(const std::string& questID)
{
    QuestData* const data = FindQuestData(questID);
    // A second start must not set the progress back to zero.
    if (!data || data->IsStarted())
        return;
    data->CurrentProgress = 0;
    const QuestNPC& quest = *data->quest;
    OnQuestStart.Raise(questID);
    CheckClearQuestMarker(quest, /*force*/ true);
}

void QuestManager::AddQuestProgress(const std::string& questID, int amount)
{
    QuestData* const data = FindQuestData(questID);
    // Progress counts only between start and completion, so a quest finishes once, however many
    // deeds follow.
    if (!data || !data->IsStarted() || data->IsComplete() || data->isClaimed)
        return;
    data->CurrentProgress += amount;
    if (data->IsComplete())
    {
        // Listeners hear of the finish before the save, so what they change is saved with it.
        // OnAddProgress follows even for the last step.
        OnQuestFinish.Raise(questID);
        OfflineDataManager::Instance()->SaveAllData();
    }
    OnAddProgress.Raise(questID);
    if (!data->quest->QuestPopUpTextID.empty())
        PopupTextManager::Instance()->TellStep({data->quest->QuestPopUpTextID, data->quest->GetIconNPC()});
}

/// The last quests first: one that ends may begin the next, for which this deed does not count.
void QuestManager::CountDeed(Deed deed, const std::string& what)
{
    if (deed == Deed::Give)
        return;  // whoever wants it counts it
    // An empty target accepts every deed of that kind. Listeners that run during this loop must
    // not reload the quests, for that would clear the list it walks through.
    for (const auto& [quest, progress, isClaimed] : std::views::reverse(questDatas))
        if (quest->deed == deed && (quest->of.empty() || quest->of == what))
            AddQuestProgress(quest->QuestID, 1);
}

void QuestManager::ClaimCompletedQuest(const std::string& questID)
{
    QuestData* const data = FindQuestData(questID);
    if (!data || data->isClaimed)
        return;
    const SavedAsOne changes;  // nobody loses a reward to a power cut, or gets it twice
    const QuestNPC& quest = *data->quest;
    // Set before the event and the rewards, so that listeners already find the quest claimed and a
    // second claim from one of them returns early.
    data->isClaimed = true;
    quest.UnlockCompletionAchievement();
    OnQuestClaimed.Raise(questID);
    CheckClearQuestMarker(quest, /*force*/ true);
    for (const RewardData& reward : quest.rewards)
        reward.GrantReward(/*notify*/ false);  // whoever shows them tells her

    OfflineDataManager* const save = OfflineDataManager::Instance();
    ++(quest.questType == QuestType::MainQuest ? save->mainQuestCompleted : save->sideQuestCompleted);
}

void QuestManager::LeveledUpCheckQuest(int level)
{
    // Compares for equality, so reaching level 5 tells of quests that need 5, not again of those
    // that need 4. It must therefore be called for every level reached.
    for (const QuestData& data : questDatas)
        if (data.quest->minLevelRequirement == level)
            OnNewQuestLevelReached.Raise(data.quest->QuestID);

    const auto isNewInJournal = [level](const JournalEntry& entry)
    { return entry.status == QuestCardStatus::Upcoming && entry.data->quest->minLevelRequirement == level; };
    const std::vector<JournalEntry> journal = SortForJournal(questDatas);
    const auto firstNew = std::ranges::find_if(journal, isNewInJournal);
    // In a cutscene no notice is prepared, though the events above have been raised.
    const GameInputManager* const mode = GameInputManager::HasInstance() ? GameInputManager::Instance() : nullptr;
    const bool isInCutscene = mode && (mode->IsInDialogueCutscene() || mode->IsInTimelineCutscene());
    if (firstNew == journal.end() || isInCutscene)
        return;
    // There is room for one quest only; a further level before the notice replaces it.
    untoldQuest = firstNew->data->quest;
    PopupTextManager::Instance()->WhenPlayerHasTime({this, &QuestManager::TellOfNewQuests});
}

/// Once, also after several levels.
void QuestManager::TellOfNewQuests()
{
    // The first call takes the quest and leaves null, so a further call that was still waiting
    // shows nothing.
    if (!untoldQuest)
        return;
    const PopUpWindowContent page{.contentStringID = "leveled_up_new_quest_notice",
                                  .image = std::exchange(untoldQuest, nullptr)->IconQuest};
    UIUtilityManager::Instance()->ShowPopUpWindow({.contents = {page}, .lockInputAndPauseGame = true});
}

void QuestManager::CheckClearAllQuestMarker()
{
    // Asks for the ongoing quest of each chain and stops at the first whose mark was cleared.
    for (const QuestChain* chain : questNPCs)
    {
        const QuestData* const ongoing =
            chain && !chain->empty() ? GetQuestDataOngoingProgress(chain->front().QuestID) : nullptr;
        if (ongoing && CheckClearQuestMarker(*ongoing->quest, /*force*/ false))
            return;
    }
}

/// The mark on the map goes if it shows that quest, and the player has found it or it is not to be had now.
bool QuestManager::CheckClearQuestMarker(const QuestNPC& quest, bool force)
{
    if (!MapScreenScript::HasMarker())
        return false;
    LogNote("TRY CLEAR {}", quest.QuestID);
    // Starting or claiming a quest forces its mark away; otherwise it stays as long as the quest
    // is available.
    if (!quest.IsMarked() || (!force && quest.IsAvailableNow()))
        return false;
    MapScreenScript::Instance()->ClearMapMarker();
    return true;
}

void QuestManager::PlayQuestStartSFX(const std::string& questID)
{
    const QuestNPC* const quest = GetQuestNPC(questID);
    if (!quest || !quest->isPlayStartQuestSFX)
        return;
    const auto playAfterFinish = [this]
    {
        // Waits for the rest of the finish sound: if that is heard until 11.1 and it is now 10.0,
        // the delay is 1.1 seconds. If the time has passed, the delay is 0.
        const float delay = static_cast<float>(std::max(finishHeardAt - Time::RealNow(), 0.0));
        CallLaterInRealTime(this, delay, [] { AudioManager::Instance()->PlaySFX("Quest Mulai"); });
    };
    CallLaterInRealTime(this, 0, playAfterFinish);  // the last quest may end after that, in the same frame
}

void QuestManager::PlayQuestFinishSFX(const std::string& questID)
{
    constexpr double seconds = 1.1;
    const QuestNPC* const quest = GetQuestNPC(questID);
    if (!quest || !quest->isPlayFinishQuestSFX)
        return;
    AudioManager::Instance()->PlaySFX("Quest Finish");
    finishHeardAt = Time::RealNow() + seconds;
}

static QuestData TakeOver(const QuestNPC& quest, const std::vector<Quest_Data>& saved)
{
    // A quest without a record begins with the default progress.
    const Quest_Data* const record = FindSaved<&Quest_Data::questID>(saved, quest.QuestID);
    if (!record)
        return {&quest};
    QuestData data{&quest, record->currProgress, record->isClaimed};
    // Claims quietly, without event or reward, hence only a complete quest that has no rewards to
    // lose.
    if (quest.autoClaimFinishedQuestOnLoad && quest.rewards.empty() && data.IsComplete())
        data.isClaimed = true;
    return data;
}

void QuestManager::ReadSave(OfflineDataManager& save) { LoadQuestData(save); }

void QuestManager::WriteSave(OfflineDataManager& save) const
{
    // Replaces records one by one, so those of quests that are not in the list stay in the save.
    for (const Quest_Data& quest : SaveQuestData())
        FindOrAdd<&Quest_Data::questID>(save.questDataList, quest.questID) = quest;
}

void QuestManager::LoadQuestData(PlayerData_Storage& save)
{
    // The list keeps the order of the chains and of the quests within them. CountDeed goes through
    // it backwards, and CanBeMet compares neighbours to find where a chain begins.
    questDatas.clear();
    for (const QuestChain* chain : questNPCs)
        if (chain)  // else its file has been reported
            for (const QuestNPC& quest : *chain)
                questDatas.push_back(TakeOver(quest, save.questDataList));

    // Must come before the achievements, so that quests claimed by the correction unlock theirs
    // too.
    CorrectOldSave(save);
    for (const QuestData& data : questDatas)
        if (data.isClaimed)
            data.quest->UnlockCompletionAchievement();  // which may not have been heard of then
}

std::vector<Quest_Data> QuestManager::SaveQuestData() const
{
    std::vector<Quest_Data> saved;
    for (const QuestData& data : questDatas)
        saved.push_back({data.quest->QuestID, data.CurrentProgress, data.isClaimed});
    return saved;
}

void QuestManager::CorrectOldSave(PlayerData_Storage& save)
{
    // Overwrites the entry in place and raises no event, so nothing is granted again. An id that
    // isn't in the list changes nothing.
    const auto set = [this](const std::string& questID, int progress, bool isClaimed)
    {
        if (QuestData* const data = FindQuestData(questID))
            *data = {data->quest, progress, isClaimed};
    };
    // The first customer and the boxes to collect are not saved, so they come again.
    if (IsQuestComplete("Story0-1") && !IsCompletedQuestClaimed("Story0-2"))
    {
        set("Story0-1", -1, false);
        set("Story0-2", -1, false);
    }
    if (IsCompletedQuestClaimed("Story1-19") && !IsCompletedQuestClaimed("Story1-20"))
        set("Story1-20", 0, false);

    // Whoever has what a chain gives has played it, though older versions did not always note that.
    const auto claimAll = [&](const std::string& chain, int last)
    {
        // With "telor-" and 4 this covers telor-1 to telor-4, leaving alone those already claimed.
        for (int number = 1; number <= last; ++number)
            if (const std::string questID = chain + std::to_string(number); !IsCompletedQuestClaimed(questID))
                set(questID, 1, true);
    };
    for (const StandSaveData& stand : save.standsDataList)
    {
        // A negative tier means that the stand is not open.
        const bool isOpen = stand.currTier >= 0;
        if (isOpen && stand.standID == "gerobak-telur-gulung")
        {
            save.isTutorialFinished = true;
            claimAll("telor-", 4);
        }
        if (isOpen && stand.standID == "gerobak-siomay")
            claimAll("siomay-", 5);
        if (stand.isStaffUnlocked && stand.standID == "stand-gorengan")
            claimAll("gorengan-", 3);
    }
    // Comes after the loop, which may itself have set the tutorial as finished.
    if (save.isTutorialFinished)
        claimAll("Story0-", 12);
}
