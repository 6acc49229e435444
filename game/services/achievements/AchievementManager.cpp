/*
 * Turns deeds into progress on achievements. A deed arrives through Deeds::done, CountDeed offers
 * it to each family, and the achievements of those that count it move on by one. The definitions
 * stay in this manager, while progress and claims lie in the player's record, matched by ID.
 */
#include "game/services/achievements/AchievementManager.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(AchievementManager)
{
    Singleton::Describe(description);
    FIELDS(listAchievementData, families);
}

void AchievementManager::OnSingletonReady() { Deeds::done.Add(this, &AchievementManager::CountDeed); }

void AchievementManager::CountDeed(Deed deed, const std::string& target)
{
    for (const AchievementFamily& family : families)
        if (family.Counts(deed, target))
            AddAchievementProgress(family.achievements, 1);
}

const AchievementData* AchievementManager::GetAchievementDataFromSource(const std::string& id) const
{
    const auto found = std::ranges::find(listAchievementData, id, &AchievementData::achievementID);
    return found != listAchievementData.end() ? &*found : nullptr;
}

SaveAchievementData* AchievementManager::GetSaveData(const std::string& id) const
{
    // Unknown IDs stop here, so that FindOrAdd does not put records into the save for achievements
    // that do not exist.
    if (!GetAchievementDataFromSource(id))
        return nullptr;
    return &FindOrAdd<&SaveAchievementData::id>(OfflineDataManager::Instance()->achievementDataList, id);
}

bool AchievementManager::CanClaim(const AchievementData& achievement) const
{
    // Used without a null test: the achievement must be one of listAchievementData.
    const SaveAchievementData& record = *GetSaveData(achievement.achievementID);
    return !record.claimed && record.progress >= achievement.achievementMax;
}

void AchievementManager::AddAchievementProgress(const std::vector<TextID>& ids, int amount)
{
    for (const TextID& id : ids)
        AddAchievementProgress(id, amount);
}

void AchievementManager::AddAchievementProgress(const std::string& id, int amount)
{
    SaveAchievementData* const record = GetSaveData(id);
    // Fullness is tested before adding, so 9 of 10 plus 5 becomes 14, and after that nothing more
    // is added.
    if (record && record->progress < GetAchievementDataFromSource(id)->achievementMax)
        record->progress += amount;
}

void AchievementManager::SetAchievementProgress(const std::vector<TextID>& ids, int count)
{
    for (const TextID& id : ids)
        if (SaveAchievementData* const record = GetSaveData(id))
            record->progress = count;
}
