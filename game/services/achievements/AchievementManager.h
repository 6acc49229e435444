#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SavedRecords.h"
#include "game/services/achievements/AchievementData.h"

/// Knows what there is to achieve, and counts in the player's record how far she is.
class AchievementManager : public Singleton<AchievementManager>
{
public:
    void Describe(Description& description) override;

    std::vector<AchievementData> listAchievementData;                                  // in the order of its screen
    const AchievementData* GetAchievementDataFromSource(const std::string& id) const;  // null if there is none

    /// Her record of it, to be changed in place; null if there is no such achievement. A new one can move the others.
    SaveAchievementData* GetSaveData(const std::string& id) const;

    bool CanClaim(const AchievementData& achievement) const;

    /// Each counts until it is full, and keeps what goes beyond.
    void AddAchievementProgress(const std::vector<TextID>& ids, int amount);
    void AddAchievementProgress(const std::string& id, int amount);

    /// For those that go by what she has, whatever was counted before.
    void SetAchievementProgress(const std::vector<TextID>& ids, int count);

protected:
    void OnSingletonReady() override;

private:
    void CountDeed(Deed deed, const std::string& target);

    std::vector<AchievementFamily> families;  // those that count deeds; others are told by their games
};
