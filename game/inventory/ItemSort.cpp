#include "game/inventory/ItemSort.h"

#include "game/ui/localisation/LanguageLibraryManager.h"

/// Jars have a group of their own in each order, and those with something in them come first.
ItemSortKey KeyToSort(const ItemDataRuntime& place, ItemSortType by)
{
    const BuildItem* const item = place.ItemData;
    if (!item)
        return {-1, "", ""};
    const bool isJar = item->itemBagType == ItemBagType::Jar;
    const int isFullJar = isJar && !place.ItemProperties.empty() ? 1 : 0;
    const std::string content = isJar ? place.ItemProperties.substr(0, place.ItemProperties.find('|')) : "";
    switch (by)
    {
    case ItemSortType::ItemType: return {2 * static_cast<int>(item->itemBagType) + isFullJar, content, item->itemID};
    case ItemSortType::ItemName:
        return {isJar ? isFullJar : 2, isJar ? "" : LanguageLibraryManager::GetText(item->itemNameID), item->itemID};
    case ItemSortType::ItemRarity: return {static_cast<int>(item->itemRarity), "", item->itemID};
    }
    return {0, "", item->itemID};
}
