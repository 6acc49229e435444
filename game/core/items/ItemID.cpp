#include "game/core/items/ItemID.h"

#include "engine/data/Describe.h"

#include <filesystem>

void Describe(Description& description, ItemID& id)
{
    description.Visit(static_cast<std::string&>(id));
    if (description.IsText() && !id.empty() && !std::filesystem::exists("data/items/" + id + ".json"))
        description.ReportFault("finds no item \"" + id + '"');
}
