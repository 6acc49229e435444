/*
 * Reads drop tables from JSON text and checks which item comes out of them, first for fixed rolls
 * and then by counting many random draws.
 */
#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/ItemDropChances.h"
#include "tests/DataFaults.h"

#include <gtest/gtest.h>
#include <map>

namespace
{
ItemDropChances ReadDrops(const std::string& entries)
{
    ItemDropChances drops;
    FromJson(drops, R"({ "itemChances": [)" + entries + "] }");
    return drops;
}

const std::string Breakfast = R"({ "item": ["data/items/item-orange.json"], "chance": 60 },
                                 { "item": ["data/items/item-tea.json", "data/items/item-ice-tea.json"], "chance": 30 },
                                 { "item": ["data/items/item-battery.json"], "chance": 10 })";

TEST(Drops, AreChosenByOneRoll)
{
    // The chances add up to the borders 60, 90 and 100. A roll on a border still belongs to the
    // entry below it, and one slightly above 100 gets the last entry instead of none.
    constexpr struct
    {
        float roll;
        int entry;
    } cases[] = {{0, 0}, {60, 0}, {60.1f, 1}, {90, 1}, {90.1f, 2}, {100, 2}, {100.001f, 2}};
    const ItemDropChances drops = ReadDrops(Breakfast);
    for (const auto& [roll, entry] : cases)
        EXPECT_EQ(drops.FindEntry(roll), &drops.itemChances[entry]) << roll;
}

TEST(Drops, ComeAsOftenAsTheirChanceSays)
{
    const ItemDropChances drops = ReadDrops(Breakfast);
    std::map<std::string, int> counts;
    for (int i = 0; i < 10000; ++i)
        ++counts[drops.GetRandomItem()->itemID];
    // The two teas share the chance of their entry: 10000 * 0.3 / 2 = 1500 for each. The tolerance
    // of 200 is about four standard deviations for the orange, so chance alone hardly fails the
    // test.
    const std::map<std::string, int> expected = {
        {"item-orange", 6000}, {"item-tea", 1500}, {"item-ice-tea", 1500}, {"item-battery", 1000}};
    for (const auto& [item, count] : expected)
        EXPECT_NEAR(counts[item], count, 200) << item;
}

TEST(Drops, CanBeNothing)
{
    EXPECT_EQ(ReadDrops("").GetRandomItem(), nullptr);
    // An entry that names no item is reported as a single fault of the data.
    EXPECT_EQ(FaultsOf([] { ReadDrops(R"({ "chance": 5 })"); }).size(), 1);
}
}  // namespace
