/*
 * Describes a stand's id as a name, checked by whether its file exists.
 */
#include "game/core/items/StandID.h"

#include <filesystem>

void Describe(Description& description, StandID& id)
{
    DescribeName(description, id, "stand",
                 [](const std::string& id) { return std::filesystem::exists("data/stands/" + id + ".json"); });
}
