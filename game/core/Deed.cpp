/*
 * Describes the target of a deed by name and accepts it if a stand, item or scene has a data file
 * so called.
 */
#include "game/core/Deed.h"

#include <filesystem>

void Describe(Description& description, DeedTarget& id)
{
    const auto isKnown = [](const std::string& id)
    {
        const auto isIn = [&](const char* folder) { return std::filesystem::exists(folder + id + ".json"); };
        return isIn("data/stands/") || isIn("data/items/") || isIn("data/scenes/");
    };
    DescribeName(description, id, "stand, item or scene", isKnown);
}
