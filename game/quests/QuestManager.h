#pragma once
#include "engine/scene/Managers.h"
#include "game/core/EventTypes.h"
#include "game/quests/QuestNPC.h"
#include "game/save/SaveParts.h"
#include "game/save/SavedRecords.h"

struct PlayerData_Storage;

/// How far the player is with one quest.
struct QuestData
{
    const QuestNPC* quest;
    int CurrentProgress = -1;  // until it starts
    bool isClaimed = false;

    bool IsStarted() const { return CurrentProgress >= 0; }
    bool IsComplete() const { return CurrentProgress >= quest->MaxProgress; }
};

/// Knows all quests and how far the player is with each. A quest is started, makes progress until it is complete, and
/// is claimed; whoever wants to know listens to the events, which tell its id.
class QuestManager : public SingletonSceneSpecific<QuestManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    bool isInTutorial = false;  // the canteen waits for the player then
    StringEvent OnQuestStart, OnAddProgress, OnQuestFinish, OnQuestClaimed;
    StringEvent OnQuestOver;             // its reward is hers, and its last talk has been heard
    StringEvent OnNewQuestLevelReached;  // the canteen's level now allows that quest

    // An id that no quest has is logged, and gives null or false.
    const QuestNPC* GetQuestNPC(const std::string& questID) const;
    const QuestData* GetQuestData(const std::string& questID) const;
    const QuestData* GetQuestDataOngoingProgress(const std::string& questID) const;  // or of the next unclaimed one
    bool IsQuestStarted(const std::string& questID) const;
    bool IsQuestComplete(const std::string& questID) const;
    bool IsCompletedQuestClaimed(const std::string& questID) const;
    bool IsQuestLevelRequirementMet(const std::string& questID) const;
    const std::vector<QuestData>& GetAllQuestDatas() const { return questDatas; }

    void StartQuest(const std::string& questID);
    void AddQuestProgress(const std::string& questID, int amount);
    void ClaimCompletedQuest(const std::string& questID);  // also one that is not complete: whoever asks decides
    void LeveledUpCheckQuest(int level);                   // for each level that the canteen reaches
    void CheckClearAllQuestMarker();                       // by day or by night, somebody has gone
    void PlayQuestStartSFX(const std::string& questID);    // when the end of the last one has been heard
    void PlayQuestFinishSFX(const std::string& questID);

    void LoadQuestData(PlayerData_Storage& save);
    std::vector<Quest_Data> SaveQuestData() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnSingletonReady() override;

private:
    void CountDeed(Deed deed, const std::string& what);
    QuestData* FindQuestData(const std::string& questID);
    static bool CheckClearQuestMarker(const QuestNPC& quest, bool force);
    void CorrectOldSave(PlayerData_Storage& save);
    void TellOfNewQuests();

    std::vector<const QuestChain*> questNPCs;
    std::vector<QuestData> questDatas;      // in the same order
    const QuestNPC* untoldQuest = nullptr;  // that a new level has brought
    double finishHeardAt = 0;               // the sound of the last end, to its own end
};
