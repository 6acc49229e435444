#include "game/save/LoadOrder.h"
#include "game/save/SaveOrder.h"

#include <algorithm>
#include <gtest/gtest.h>

/// Managers rely on what those before them have loaded, and lists of a save on what was put there before. These are the
/// places of all, also of managers that are yet to come.
template <class Step> static void CheckOrder(const std::vector<Step>& steps, const std::vector<std::string>& places)
{
    auto place = places.begin();
    for (const Step& step : steps)
    {
        place = std::find(place, places.end(), step.manager);
        ASSERT_NE(place, places.end()) << step.manager << " comes too late, or has no place";
        ++place;
    }
}

TEST(Order, IsKeptWhenASceneStarts)
{
    CheckOrder(GetLoadOrder(), {"GameManager",
                                "DayNightManager",
                                "QuestManager",
                                "InventoryManager",
                                "DailyQuestManager",
                                "AchievementManager",
                                "GameUIScreensManager",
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
