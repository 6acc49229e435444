#pragma once
#include "game/inventory/ItemDataRuntime.h"

#include <compare>

/// By what a bag is sorted.
enum class ItemSortType
{
    ItemType = 1,
    ItemName,
    ItemRarity
};

/// In a sorted bag the largest comes first.
struct ItemSortKey
{
    int group;
    std::string text;    // within the group
    std::string itemID;  // where all else is equal

    auto operator<=>(const ItemSortKey&) const = default;
};
ItemSortKey KeyToSort(const ItemDataRuntime& place, ItemSortType by);
