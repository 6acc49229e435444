/*
 * Checks that source files include only files from their own floor or from lower ones. The test
 * walks through engine and game and gives each .h and .cpp file to CheckIncludes, which compares
 * heights that HeightOf reads from the table. A new folder has to be entered in that table, or its
 * files fail.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

// From low to high: each floor may include itself and those before it.
static const std::vector<std::vector<std::string>> Floors = {
    {"engine/base"},
    {"engine/data"},
    {"engine/time"},
    {"engine/scene"},
    {"engine/tween"},
    {"engine/input"},
    {"engine/platform"},
    {"engine/models"},
    {"engine/physics"},
    {"engine/navigation"},
    {"engine/animation"},
    {"engine/people"},
    {"engine/audio"},
    {"engine/render"},
    {"engine/ui"},
    {"engine/loop"},
    // What every place needs, what one can do in town, and the stories
    {"game/core", "game/save", "game/ui", "game/map", "game/services", "game/player", "game/interaction",
     "game/inventory", "game/npcs", "game/quests"},
    {"game/activities", "game/canteen", "game/errands", "game/events", "game/extensions", "game/minigames", "game/pets",
     "game/shop", "game/world"},
    {"game/story"},
    // They know everybody.
    {"game/save/SaveOrders.cpp", "game/core/items/RewardData.cpp", "game/ui/screens/GameUIScreensManager.cpp",
     "game/Main", "game/Options"},
};

// Searches from the top down, so that a single file named on a high floor wins over its folder:
// game/save/SaveOrders.cpp gets 19, other files in game/save get 16. A path that is on no floor
// gives -1.
static int HeightOf(const std::string& path)
{
    const auto holdsIt = [&](const std::string& folder) { return path.starts_with(folder); };
    const auto isThere = [&](const auto& floor) { return std::ranges::any_of(floor, holdsIt); };
    const auto floor = std::find_if(Floors.rbegin(), Floors.rend(), isThere);
    return int(Floors.rend() - floor) - 1;
}

static void CheckIncludes(const std::string& file)
{
    // Picks out includes that begin with a dot or with one of the project's folders; others, such
    // as <vector>, are passed over. Paths with a leading dot and those in tests are on no floor,
    // so they are caught here and then refused.
    static const std::regex include(R"re(\s*#\s*include\s*["<]((\.|engine/|game/|tests/).*)[">].*)re");
    const int height = HeightOf(file);
    // This leaves only the current call, so the walk goes on with the next file.
    ASSERT_GE(height, 0) << file << ": its folder is missing in the order above";

    std::ifstream text(file);
    std::string line;
    for (int number = 1; std::getline(text, line); ++number)
    {
        std::smatch match;
        if (!std::regex_match(line, match, include))
            continue;
        const int includedHeight = HeightOf(match[1]);
        // The same height is allowed, which lets folders that share a floor include each other,
        // such as game/core and game/ui.
        if (includedHeight < 0 || includedHeight > height)
            ADD_FAILURE() << file << ":" << number << ": must not include " << match[1];
    }
}

TEST(Includes, GoOnlyToLowerFolders)
{
    // Starting from these relative names gives paths like engine/base/..., which is the form that
    // the table's prefixes need.
    for (const std::string top : {"engine", "game"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(top))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                CheckIncludes(entry.path().string());
}
