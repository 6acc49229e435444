/*
 * Finds posters in the list from data and keeps in the save record which are unlocked. A poster
 * can be unlocked without a record for it beforehand.
 */
#include "game/activities/MadingManager.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"

#include <algorithm>

DESCRIBE(MadingData)
{
    FIELDS(id, nameID);
    if (const std::string fault = id.empty() ? "" : Looks::Models().FindFault(id, {}); !fault.empty())
        description.ReportFault(fault);
}

DESCRIBE(MadingManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(listData, achievements);
}

const MadingData* MadingManager::GetMadingData(const std::string& id) const
{
    const auto found = std::ranges::find(listData, id, &MadingData::id);
    // Points into listData, so it holds only while the list does not change.
    return found != listData.end() ? &*found : nullptr;
}

bool MadingManager::IsUnlocked(const std::string& id) const
{
    const auto& records = OfflineDataManager::Instance()->madingContentList;
    const auto found = std::ranges::find(records, id, &MadingContentSaveData::id);
    // No record means locked.
    return found != records.end() && found->isUnlocked;
}

void MadingManager::UnlockMading(const std::string& id)
{
    // Unknown and already unlocked posters stop here, so each one counts towards the achievements
    // once.
    if (!GetMadingData(id) || IsUnlocked(id))
        return;
    // The record is changed before the achievements are told.
    FindOrAdd<&MadingContentSaveData::id>(OfflineDataManager::Instance()->madingContentList, id).isUnlocked = true;
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
}
