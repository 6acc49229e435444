/*
 * Turns ids into content by loading the file of that name, and gives null for whatever does not
 * match.
 */
#include "game/core/items/DataManager.h"

#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/quests/errands/MiniQuestData.h"

/// A save may hold any text.
template <class T> static const T* LoadByID(const std::string& folder, const std::string& id)
{
    // With a slash, an id such as "../pets/cat" would lead out of the folder.
    const bool isOtherPlace = id.find('/') != id.npos;
    return isOtherPlace ? nullptr : LoadAsset<T>(folder + id + ".json");
}

const BuildItem* DataManager::GetBuildItemData(const std::string& id)
{
    const BuildItem* const item = LoadByID<BuildItem>("data/items/", id);
    // A file can be found and yet hold another id; then it does not count as this item.
    return item && item->itemID == id ? item : nullptr;
}

const BaseMiniQuestData* DataManager::GetMiniQuestData(const std::string& id)
{
    const BaseMiniQuestData* const quest = LoadByID<BaseMiniQuestData>("data/errands/", id);
    return quest && quest->QuestID == id ? quest : nullptr;
}

std::string DataManager::MonsterTierRomanNumerals(int tier)
{
    static const std::string numerals[] = {"I", "II", "III", "IV", "V"};
    return tier >= 1 && tier <= 5 ? numerals[tier - 1] : "-";
}
