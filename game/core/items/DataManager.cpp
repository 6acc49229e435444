#include "game/core/items/DataManager.h"

#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"

const BuildItem* DataManager::GetBuildItemData(const std::string& id)
{
    const bool isOtherPlace = id.find('/') != id.npos;  // a save may hold any text
    const BuildItem* const item = isOtherPlace ? nullptr : LoadAsset<BuildItem>("data/items/" + id + ".json");
    return item && item->itemID == id ? item : nullptr;
}

std::string DataManager::MonsterTierRomanNumerals(int tier)
{
    static const std::string numerals[] = {"I", "II", "III", "IV", "V"};
    return tier >= 1 && tier <= 5 ? numerals[tier - 1] : "-";
}
