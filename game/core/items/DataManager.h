#pragma once
#include <string>

class BaseMiniQuestData;
class BuildItem;

/// Finds what content defines by its id, which is also the name of its file: data/items/item-chair.json.
namespace DataManager
{
const BuildItem* GetBuildItemData(const std::string& id);          // null if there is none
const BaseMiniQuestData* GetMiniQuestData(const std::string& id);  // the same for data/errands/
std::string MonsterTierRomanNumerals(int tier);                    // I to V, or a dash
}  // namespace DataManager
