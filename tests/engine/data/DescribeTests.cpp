#include "engine/data/Describe.h"
#include "tests/DataFaults.h"
#include "tests/TemporaryFolder.h"

#include <fstream>
#include <gtest/gtest.h>

/// A step of a recipe; recipes mix several kinds.
struct KitchenStep : Entity
{
    virtual std::string Tell() const = 0;
};

struct ChopStep : KitchenStep
{
    void Describe(Description& description) override;
    std::string Tell() const override { return "chop " + food + ' '; }

    std::string food;
};
DESCRIBE(ChopStep) { FIELDS(food); }

struct RepeatStep : KitchenStep
{
    void Describe(Description& description) override;
    std::string Tell() const override
    {
        std::string told;
        for (int i = 0; i < times; ++i)
            for (const auto& step : steps)
                told += step->Tell();
        return told;
    }

    int times = 2;
    std::vector<std::unique_ptr<KitchenStep>> steps;
};
DESCRIBE(RepeatStep) { FIELDS(times, steps); }

enum class Spice
{
    None,
    Chilli
};

struct KitchenRecord
{
    std::string name;
    float price = 1;
    Spice spice = Spice::None;
    std::vector<int> tables = {1, 2};
    std::map<std::string, std::string> notes;
    std::unique_ptr<RepeatStep> recipe;

    void Describe(Description& description);
};
DESCRIBE(KitchenRecord) { FIELDS(name, price, spice, tables, notes, recipe); }

/// Knows another one, and that one may know it.
struct Supplier : Entity
{
    void Describe(Description& description) override;

    const Supplier* partner = nullptr;
};
DESCRIBE(Supplier) { FIELDS(partner); }

namespace
{
TEST(Describe, ARecordReadsBackAsItWasWritten)
{
    KitchenRecord record{"Soto \"Sari\"\n", 0.1f + 0.2f, Spice::Chilli, {}, {{"", "none"}, {"a\\b", "é"}}};
    KitchenRecord read;
    FromJson(read, ToJson(record));
    EXPECT_EQ(read.name, record.name);
    EXPECT_EQ(read.price, record.price);
    EXPECT_EQ(read.spice, Spice::Chilli);
    EXPECT_TRUE(read.tables.empty());
    EXPECT_EQ(read.notes, record.notes);
    EXPECT_FALSE(read.recipe);

    FromJson(record, R"({"recipe": {"steps": [{"class": "ChopStep", "food": "leek"},
                                              {"class": "RepeatStep", "steps": [{"class": "ChopStep"}]}]}})");
    FromJson(read, ToJson(record));
    EXPECT_EQ(read.recipe->Tell(), "chop leek chop  chop  chop leek chop  chop  ");
}

TEST(Describe, WhatDoesNotFitLeavesTheRestAsItIs)
{
    const struct
    {
        const char* field;
        const char* fault;
    } cases[] = {
        {R"("price": "2")", "json: price must be a number"},
        {R"("spice": "Salt")", R"(json: spice has no value "Salt")"},
        {R"("tables": 3)", "json: tables must be a list"},
        {R"("tables": [1, 3000000000])", "json: tables/1 must be a whole number"},
        {R"("notes": ["x"])", "json: notes must be a record"},
        {R"("recipe": {"steps": [{"class": "BoilStep", "food": "leek"}]})",
         "json: recipe/steps/BoilStep finds no class BoilStep with a DESCRIBE"},
        {R"("recipe": {"steps": [{"class": "KitchenRecord"}]})",
         "json: recipe/steps/KitchenRecord must have the class of a KitchenStep"},
    };
    for (const auto& [field, fault] : cases)
    {
        SCOPED_TRACE(field);
        KitchenRecord record;
        record.notes["door"] = "open";
        const auto read = [&, field = field] { FromJson(record, std::string("{") + field + R"(, "name": "Soto"})"); };
        EXPECT_EQ(FaultsOf(read), std::vector<std::string>{fault});
        EXPECT_EQ(record.name, "Soto");
        EXPECT_EQ(record.price, 1);
        EXPECT_EQ(record.tables.size(), 2u);
        EXPECT_EQ(record.notes.size(), 1u);
        EXPECT_TRUE(!record.recipe || record.recipe->Tell().empty());  // no step is null
    }
}

TEST(Describe, AssetsMayPointToEachOther)
{
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder.path);
    const std::string farm = folder.path + "/farm.json";
    const std::string mill = folder.path + "/mill.json";
    std::ofstream(farm) << R"({"partner": ")" << mill << "\"}";
    std::ofstream(mill) << R"({"partner": ")" << farm << "\"}";
    const auto* const supplier = LoadAsset<Supplier>(farm);
    ASSERT_TRUE(supplier && supplier->partner);
    EXPECT_EQ(supplier->partner->partner, supplier);
    EXPECT_EQ(LoadAsset<Supplier>(folder.path + "/shop.json"), nullptr);
}
}  // namespace
