/*
 * Guards the two orders in which managers are called, one for loading when a scene starts and one
 * for saving. Two checks complement each other: the lists below fix which manager comes before
 * which, and a walk through all registered classes makes sure that whoever takes part is in the
 * order exactly once. A new manager therefore needs an entry in the order of the game and a place
 * in the list here.
 */
#include "engine/base/Entity.h"
#include "game/save/SaveOrders.h"

#include <algorithm>
#include <gtest/gtest.h>

/// Managers rely on what those before them have loaded, and lists of a save on what was put there before. These are the
/// places of all, also of managers that are yet to come.
template <class Part>
static void CheckOrder(const std::vector<PlaceInOrder<Part>>& order, const std::vector<std::string>& places)
{
    // The search never goes back: each manager is looked for behind the place of the one before.
    // With the places A, B, C the order A, C passes, while C, A fails at A. Places that no manager
    // takes are simply passed over.
    auto place = places.begin();
    for (const auto& [manager, find] : order)
    {
        place = std::find(place, places.end(), manager);
        // Has to be an ASSERT, which leaves the function, as place could not be moved on past the
        // end.
        ASSERT_NE(place, places.end()) << manager << " comes too late, or has no place";
        ++place;
    }
}

TEST(Order, IsKeptWhenASceneStarts)
{
    // GameManager comes first here, but near the end when saving, so the two lists cannot be made
    // into one.
    CheckOrder(GetLoadOrder(), {"GameManager",
                                "DayNightManager",
                                "QuestManager",
                                "InventoryManager",
                                "DailyQuestManager",
                                "AchievementManager",
                                "GameUIScreensManager",
                                "MapScreenScript",
                                "PlayerScript",
                                "CooldownManager",
                                "PlantSystem",
                                "StandManager",
                                "BrellinePassiveManager",
                                "PopularityRankManager",
                                "RespectManager",
                                "TrashManager",
                                "EventManager",
                                "EventObstacleManager",
                                "ChestSceneInstance",
                                "PaintableSurfaceManager",
                                "FoodVendorManager",
                                "PetDataManager",
                                "PetManager",
                                "MadingManager",
                                "BrellineBaseSystem",
                                "ToyShopDataManager",
                                "BrellineExpandSceneInstance",
                                "PlacedObjectStorage"});
}

TEST(Order, IsKeptWhenASaveAsksTheManagers)
{
    CheckOrder(GetSaveOrder(), {"QuestManager",        "DailyQuestManager",      "AchievementManager",
                                "SettingsScript",      "InventoryManager",       "ChestSceneInstance",
                                "PlantSystem",         "CooldownManager",        "PlacedObjectStorage",
                                "StandManager",        "BrellinePassiveManager", "GameUIScreensManager",
                                "EventManager",        "EventObstacleManager",   "PaintableSurfaceManager",
                                "FoodVendorManager",   "PetDataManager",         "PetManager",
                                "MadingManager",       "BrellineBaseSystem",     "ToyShopDataManager",
                                "GameManager",         "DayNightManager",        "PopularityRankManager",
                                "RespectManager",      "TrashRobotScript",       "RestockRobot",
                                "WitchGiveItemManager"});
}

/// Also those whose class nobody has put into an order yet.
template <class Part> static void CheckEverybodyIsIn(const std::vector<PlaceInOrder<Part>>& order)
{
    for (const std::string& name : GetClassNames())
    {
        // An object of each class is made just to ask it for its type, and is deleted at the end
        // of the round.
        const std::unique_ptr<Entity> example(NewOfClass(name));
        const bool belongsThere = dynamic_cast<const Part*>(example.get());
        // The bool counts as 1 or 0. So this fails for a manager that is missing, for one that is
        // listed twice, and for a listed class that is no Part.
        EXPECT_EQ(std::ranges::count(order, name, &PlaceInOrder<Part>::manager), belongsThere) << name;
    }
}

TEST(Order, LeavesNobodyOut)
{
    // Part follows from the order that is passed in, so each call asks for the interface of its
    // own order.
    CheckEverybodyIsIn(GetLoadOrder());
    CheckEverybodyIsIn(GetSaveOrder());
}
