/*
 * Answers from the saved records which posters are unlocked or in use, and changes those records.
 * Unlocking passes the new count on to the achievements. ReadSave rebuilds the used marks from the
 * texts that MadingInteractionScript writes for its boards, so the boards decide and the marks
 * follow; between loads, Hang and Destroyed keep them up through UseMading.
 */
#include "game/activities/board/MadingManager.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"

#include <algorithm>

DESCRIBE(MadingData)
{
    FIELDS(id, nameID, riddleID, sinceQuest, isUnlock);
    if (const std::string fault = id.empty() ? "" : Looks::Models().FindFault(id, {}); !fault.empty())
        description.ReportFault(fault);
}

DESCRIBE(MadingManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(listData, achievements, boards);
}

const MadingData* MadingManager::GetMadingData(const std::string& id) const
{
    const auto found = std::ranges::find(listData, id, &MadingData::id);
    // The pointer leads into listData, so it holds only while that list stays unchanged.
    return found != listData.end() ? &*found : nullptr;
}

static MadingContentSaveData FindRecord(const std::string& id)
{
    // A poster without a record reads as a default one, and asking adds nothing to the save.
    const auto* const record =
        FindSaved<&MadingContentSaveData::id>(OfflineDataManager::Instance()->madingContentList, id);
    return record ? *record : MadingContentSaveData{};
}

bool MadingManager::IsUnlocked(const std::string& id) const { return FindRecord(id).isUnlocked; }
bool MadingManager::IsUsed(const std::string& id) const { return FindRecord(id).isUsed; }

void MadingManager::UnlockMading(const std::string& id)
{
    if (!GetMadingData(id) || IsUnlocked(id))
        return;
    FindOrAdd<&MadingContentSaveData::id>(OfflineDataManager::Instance()->madingContentList, id).isUnlocked = true;
    HandleAchievement();
}

void MadingManager::HandleAchievement() const
{
    // Counts over listData, so a saved id that is not in the list doesn't count.
    const auto isHers = [this](const MadingData& poster) { return IsUnlocked(poster.id); };
    AchievementManager::Instance()->SetAchievementProgress(achievements,
                                                           static_cast<int>(std::ranges::count_if(listData, isHers)));
}

void MadingManager::UseMading(const std::string& id, bool isUsed)
{
    if (GetMadingData(id))
        FindOrAdd<&MadingContentSaveData::id>(OfflineDataManager::Instance()->madingContentList, id).isUsed = isUsed;
}

void MadingManager::ReadSave(OfflineDataManager& save)
{
    const std::string boards = ReadBoards(save);
    // The bars on both sides make it match whole ids: "poster-sea" is not found in
    // "|poster-seal|". Each record is set anew, so one that no board names is cleared.
    for (MadingContentSaveData& poster : save.madingContentList)
        poster.isUsed = boards.find('|' + poster.id + '|') != std::string::npos;
    for (const MadingData& poster : listData)
        if (poster.isUnlock)
            FindOrAdd<&MadingContentSaveData::id>(save.madingContentList, poster.id).isUnlocked = true;
    // Comes after the loop, so that posters unlocked there are counted too.
    HandleAchievement();
}

/// What hangs on all boards that she has, wherever they are: "|poster-sea||poster-zebra|".
std::string MadingManager::ReadBoards(const PlayerData_Storage& record) const
{
    // The first bar and the one after each board enclose the ids: boards with "poster-sea|" and
    // "poster-zebra" give "|poster-sea||poster-zebra|".
    std::string posters = "|";
    const auto read = [&](const std::string& itemID, const std::string& properties)
    {
        if (std::ranges::count(boards, itemID, &BuildItem::itemID) > 0)
            posters += properties + '|';
    };
    const auto readAll = [&](const std::vector<ItemDataWithPropertiesSaveData>& items)
    {
        for (const ItemDataWithPropertiesSaveData& item : items)
            read(item.ItemID, item.ItemProperties);
    };
    readAll(record.handItemsList);
    readAll(record.globalBagItemsList);
    for (const ChestSaveData& chest : record.chestDataList)
        readAll(chest.ListChestItem);
    for (const ItemGroundedWithSceneName& scene : record.groundItemsList)
        for (const ItemGroundedWithPropertiesSaveData& item : scene.groundItemList)
            read(item.ItemID, item.ItemPropeties);
    return posters;
}
