#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/OnTriggerBuyBuildItem.h"
#include "game/inventory/InventoryManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Somebody has more money than wishes, and goes to the market in the city.
using Market = PlayedGame;

TEST_F(Market, SellsMoreWithEachLevelOfTheCanteen)
{
    LoadScene("City");
    ArriveIn("City");
    const struct
    {
        const char *ware, *name;
        int level;
        float price;
    } cases[] = {{"Stone cat", "Stone Cat", 3, 5'000},
                 {"Noodle stone", "Noodle Agate", 3, 10'000},
                 {"Sleeping star", "Sleeping Star", 3, 20'000},
                 {"Jar with a lodger", "Jar to Let", 6, 35'000},
                 {"Choir of jars", "Choir of Jars", 6, 60'000},
                 {"Dragon jar", "Dragon Jar", 6, 120'000},
                 {"Grandma's telephone", "Grandma's Telephone", 10, 200'000},
                 {"Shadow theatre", "Theatre of the Last Satay", 12, 500'000},
                 {"Little town", "The Whole Town", 15, 1'200'000}};
    int& level = PopularityRankManager::Instance()->currPopularityLevel;
    GameManager& purse = *GameManager::Instance();
    for (const auto& [ware, name, neededLevel, price] : cases)
    {
        SCOPED_TRACE(ware);
        const SceneObject& offer = *World::FindObject(ware);
        const vec3 thing = offer.ToWorld({0, 0.15f, 0});
        const std::string item = offer.GetComponent<OnTriggerBuyBuildItem>()->item->itemID;
        const auto hasIt = [&item] { return InventoryManager::Instance()->globalBag.HasItem(item); };
        StandAt(offer.ToWorld({0, 0, 1.3f}), thing);
        purse.SetCurrency(CurrencyType::Lp, price);

        level = neededLevel - 1;
        Use(thing, name);
        Play(0.3f);
        EXPECT_TRUE(player.Sees("You can't buy this yet"));
        EXPECT_FALSE(hasIt());

        level = neededLevel;
        TakePicture("for-sale");
        Use(thing, name);
        Play(0.3f);
        EXPECT_TRUE(hasIt());
        EXPECT_FLOAT_EQ(purse.GetCurrency(CurrencyType::Lp), 0);
    }
}
}  // namespace
