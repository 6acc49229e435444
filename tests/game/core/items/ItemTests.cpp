/*
 * Checks the rules of single items with small tables of cases: who may buy, what is paid, what a
 * sale brings, which ids are known and whether an item is held in its place. Prices and items are
 * built in the test or read from short JSON text, except where DataManager looks them up by id.
 */
#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Scene.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/core/items/Purchase.h"

#include <gtest/gtest.h>

TEST(Items, AreSoldToWhoHasTheLevelAndTheMoney)
{
    struct Case
    {
        int levelRequiredToBuy;
        Buyer buyer;
        BuyAnswer answer;
    };
    // A buyer is money and, if known, a level. The level is judged before the money: with level 2
    // and no money the answer is LevelTooLow, not TooExpensive. Where level 0 is required, an
    // unknown level does not matter. Money equal to the price is enough.
    const Case cases[] = {
        {0, {100}, BuyAnswer::Yes},           {0, {99.9f}, BuyAnswer::TooExpensive},
        {3, {1000}, BuyAnswer::LevelUnknown}, {3, {0, 2}, BuyAnswer::LevelTooLow},
        {3, {0, 3}, BuyAnswer::TooExpensive}, {3, {100, 3}, BuyAnswer::Yes},
    };
    for (const auto& [level, buyer, answer] : cases)
    {
        SCOPED_TRACE(testing::Message() << "level " << level << ", money " << buyer.money);
        const ItemPrice price{.buyPriceProtected = 100, .levelRequiredToBuy = level};
        EXPECT_EQ(price.CanBuy(buyer), answer);
    }
}

TEST(Items, CostWhatThePlatformSaysIfThatDiffers)
{
    ItemPrice price{.buyPriceProtected = 1,
                    .buyPricePCProtected = 2,
                    .buyPriceMobileProtected = 3,
                    .sellPriceProtected = 4,
                    .sellPricePCProtected = 5,
                    .sellPriceMobileProtected = 6};
    EXPECT_EQ(price.GetBuyPrice(), 1);
    EXPECT_EQ(price.GetSellPrice(), 4);

    // Buying and selling have a flag of their own. Until these are set, the prices for PC and
    // phone are ignored, as the checks above show.
    price.isDifferentByPlatform = price.isDifferentByPlatformSell = true;
    EXPECT_EQ(price.GetBuyPrice(), 2);
    EXPECT_EQ(price.GetSellPrice(), 5);

    Platform::isPhone = true;
    EXPECT_EQ(price.GetBuyPrice(), 3);
    EXPECT_EQ(price.GetSellPrice(), 6);
    // The flag belongs to the whole program, so it is put back for the tests that follow.
    Platform::isPhone = false;
}

TEST(Items, BringNoProfitToWhoOnlySellsThemAgain)
{
    constexpr auto Lp = CurrencyType::Lp, Crystal = CurrencyType::Crystal;
    // If an item sells for more than it costs in the same money, the sale brings a tenth of the
    // buying price: bought for 300 and sold for 500, it gives 30. Equal prices are paid in full.
    // So are sales in another currency, whose numbers cannot be compared, and items that cost
    // nothing.
    const struct
    {
        CurrencyType moneyType, moneyTypeSell;
        float buy, sell, amount;
    } cases[] = {{Lp, Lp, 300, 200, 200},
                 {Lp, Lp, 300, 300, 300},
                 {Lp, Lp, 300, 500, 30},
                 {Crystal, Lp, 5, 500, 500},
                 {Lp, Lp, 0, 60, 60}};
    for (const auto& [moneyType, moneyTypeSell, buy, sell, amount] : cases)
    {
        const ItemPrice price{.moneyType = moneyType,
                              .buyPriceProtected = buy,
                              .moneyTypeSell = moneyTypeSell,
                              .sellPriceProtected = sell};
        EXPECT_FLOAT_EQ(Purchase::GetSaleAmount(price), amount);
    }
}

TEST(Items, AreFoundByTheirIds)
{
    const BuildItem* const chair = DataManager::GetBuildItemData("item-chair");
    ASSERT_TRUE(chair);
    EXPECT_EQ(chair->GetTemplate()->name, "Chair");
    EXPECT_FALSE(dynamic_cast<const QuestItem*>(chair));
    EXPECT_TRUE(dynamic_cast<const QuestItem*>(DataManager::GetBuildItemData("item-cat")));

    // An id that is not known gives null, also when it is empty or very long. The third one would
    // lead back to the file of the chair if it were simply put into a path.
    const std::vector<std::string> unknown = {"", "item-that-never-was", "../items/item-chair", std::string(1000, 'x')};
    for (const std::string& id : unknown)
        EXPECT_FALSE(DataManager::GetBuildItemData(id)) << id;
}

TEST(Items, StayWhereTheyHangWhateverElseIsSaid)
{
    struct Case
    {
        std::string json;
        bool isKinematic;
    };
    // Without any data an item is kinematic. The flag can release it, but hanging on a wall or a
    // ceiling outweighs the flag.
    const Case cases[] = {
        {R"({})", true},
        {R"({"isKinematicOnPlace": false})", false},
        {R"({"isKinematicOnPlace": false, "isWallObject": true})", true},
        {R"({"isKinematicOnPlace": false, "isCeilingObject": true})", true},
    };
    for (const auto& [json, isKinematic] : cases)
    {
        BuildItem item;
        FromJson(item, json);
        EXPECT_EQ(item.IsKinematicOnPlace(), isKinematic) << json;
    }
}

TEST(Items, HaveTiersInRomanNumerals)
{
    EXPECT_EQ(DataManager::MonsterTierRomanNumerals(1), "I");
    // Only the tiers 1 to 5 have a numeral; their neighbours on both sides give a dash.
    EXPECT_EQ(DataManager::MonsterTierRomanNumerals(5), "V");
    for (const int tier : {0, 6})
        EXPECT_EQ(DataManager::MonsterTierRomanNumerals(tier), "-");
}
