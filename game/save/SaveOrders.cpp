/*
 * Names the managers that read the save and those that write it, each with a function that finds
 * its instance. InOrder turns a list of manager types into one entry for each, so the order of the
 * template arguments is the order of the table. The instance is looked up when the function is
 * called, not when the table is built, so managers may come and go with scenes.
 */
#include "game/save/SaveOrders.h"

#include "game/activities/board/MadingManager.h"
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventManager.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/extensions/BrellineBaseSystem.h"
#include "game/extensions/BrellineExpandSceneInstance.h"
#include "game/extensions/BrellinePassiveManager.h"
#include "game/extensions/FoodVendorManager.h"
#include "game/extensions/TrashManager.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/inventory/ChestSceneInstance.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/map/MapScreenScript.h"
#include "game/pets/PetDataManager.h"
#include "game/quests/QuestManager.h"
#include "game/quests/daily/DailyQuestManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

// Every manager in the list must derive from Part, or the conversion to Part* does not compile.
template <class Part, class... Managers> static std::vector<PlaceInOrder<Part>> InOrder()
{
    return {{NameOf(typeid(Managers)),
             []() -> Part* { return Managers::HasInstance() ? Managers::Instance() : nullptr; }}...};
}

const std::vector<PlaceInOrder<ReadsSave>>& GetLoadOrder()
{
    // A manager whose ReadSave relies on another has to stand behind it here.
    static const auto order =
        InOrder<ReadsSave, GameManager, DayNightManager, QuestManager, InventoryManager, DailyQuestManager,
                GameUIScreensManager, MapScreenScript, CooldownManager, StandManager, BrellinePassiveManager,
                PopularityRankManager, RespectManager, TrashManager, EventManager, EventObstacleManager,
                ChestSceneInstance, FoodVendorManager, PetDataManager, MadingManager, BrellineBaseSystem,
                ToyShopDataManager, BrellineExpandSceneInstance, PlacedObjectStorage>();
    return order;
}

const std::vector<PlaceInOrder<WritesSave>>& GetSaveOrder()
{
    // All of these are in the load order too, which matters as a manager may only write what it
    // has taken over. The sequence differs: GameManager loads first but is tenth here.
    static const auto order =
        InOrder<WritesSave, QuestManager, InventoryManager, ChestSceneInstance, CooldownManager, PlacedObjectStorage,
                StandManager, EventManager, EventObstacleManager, BrellineBaseSystem, GameManager, DayNightManager,
                PopularityRankManager, RespectManager>();
    return order;
}
