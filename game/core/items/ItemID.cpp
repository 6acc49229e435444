/*
 * Gives DescribeName the test for an item id: its file must exist.
 */
#include "game/core/items/ItemID.h"

#include <filesystem>

void Describe(Description& description, ItemID& id)
{
    DescribeName(description, id, "item",
                 [](const std::string& id) { return std::filesystem::exists("data/items/" + id + ".json"); });
}
