#include "game/core/items/StandID.h"

#include "engine/data/Describe.h"

#include <filesystem>

void Describe(Description& description, StandID& id)
{
    description.Visit(static_cast<std::string&>(id));
    if (description.IsText() && !id.empty() && !std::filesystem::exists("data/stands/" + id + ".json"))
        description.ReportFault("finds no stand \"" + id + '"');
}
