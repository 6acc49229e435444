#pragma once
#include "game/core/items/DataManager.h"

#include <utility>
#include <vector>

/// Puts into the record what there is now. Things that only a newer version knows stay there.
template <class Item> void ReplaceItems(std::vector<Item>& record, std::vector<Item> items)
{
    for (const Item& before : record)
        if (!DataManager::GetBuildItemData(before.ItemID))
            items.push_back(before);
    record = std::move(items);
}
