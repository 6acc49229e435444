/*
 * Visits a deed's target as a plain string; when the description is text, a name that isn't empty
 * must have a stand, item or scene file.
 */
#include "game/quests/Deed.h"

#include "engine/data/Describe.h"

#include <filesystem>

void Describe(Description& description, DeedTarget& id)
{
    description.Visit(static_cast<std::string&>(id));
    const auto isIn = [&](const char* folder) { return std::filesystem::exists(folder + id + ".json"); };
    const bool isThere = isIn("data/stands/") || isIn("data/items/") || isIn("data/scenes/");
    if (description.IsText() && !id.empty() && !isThere)
        description.ReportFault("finds no stand, item or scene \"" + id + '"');
}
