#pragma once
#include "engine/scene/Managers.h"
#include "game/core/Deed.h"
#include "game/core/items/RewardData.h"
#include "game/quests/QuestID.h"
#include "game/quests/QuestMarkerTarget.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

#include <chrono>
#include <glm/vec2.hpp>

/// Somebody who wants help with any of their errands.
struct DailyQuestObjective
{
    QuestMarkerTarget objectiveType = {};
    int completionRequired = 1;
    TextID textID;

    void Describe(Description& description);
    bool IsPossible() const;  // they have time
};

/// What can come up as the quest of the day.
struct DailyQuestContent
{
    TextID nameID, descID;
    glm::vec2 levelRange{0, 9999};       // of the canteen, for which it is meant
    std::vector<QuestID> claimedQuests;  // until then some of these people are not there
    std::vector<DailyQuestObjective> objectives;

    void Describe(Description& description);
};

/// Gives the player something to do each day. A quest stays until she has its prize, unless somebody gets busy
/// meanwhile; the next one comes a day later, by the clock of her computer.
class DailyQuestManager : public SceneInstance<DailyQuestManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;
    void ReadSave(OfflineDataManager&) override { KeepUpWithClock(); }

    const DailyQuestContent* GetActiveDailyQuest() const;  // null: nobody needs her yet
    int GetCompletion(std::size_t objective) const;
    bool CanClaim() const;
    bool IsClaimed() const;
    std::chrono::seconds GetTimeLeft() const;  // until there can be another prize

    void KeepUpWithClock();  // before it is shown: there may be a new one
    void ClaimDailyQuestReward();

protected:
    void OnCreated() override;

private:
    void AddDailyQuestProgress(Deed deed, const std::string& target);
    bool IsPossible(const DailyQuestContent& quest) const;
    bool IsStuck() const;
    void ChooseDailyQuest();
    void DailyQuestClaim();

    float hoursToReset = 24;
    std::vector<RewardData> rewards, rewardsAds;  // those for whoever also watches a film
    std::vector<DailyQuestContent> dailyQuestsList;
};
