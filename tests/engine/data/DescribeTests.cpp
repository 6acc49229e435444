/*
 * Checks how described records become JSON and are read back, with a small kitchen as data. FIELDS
 * names the members that take part. Reading fills a record that already exists, so what the text
 * leaves out keeps its value. FromJson reports faults, which FaultsOf gathers, while
 * FromStoredJson returns the places that did not fit. Assets are loaded from files, where a
 * pointer is written as a path.
 */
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
// A text can name this class in its "class" field because it is described; for a class without a
// DESCRIBE the reader reports a fault.
DESCRIBE(ChopStep) { FIELDS(food); }

struct RepeatStep : KitchenStep
{
    void Describe(Description& description) override;
    std::string Tell() const override
    {
        std::string told;
        // Calls Tell on each entry without a check, so the list must not hold null. With no steps,
        // or times at 0, the text is empty.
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
// The order here is also the order in the written text, which the test with other names relies on.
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
TEST(Describe, NamesTheValuesOfAnEnumeration)
{
    EXPECT_EQ(NameOfValue(Spice::None), "None");
    EXPECT_EQ(NameOfValue(Spice::Chilli), "Chilli");
    EXPECT_EQ(NameOfValue(static_cast<Spice>(2)), "");
    EXPECT_EQ(NameOfValue(static_cast<Spice>(500)), "");
}

TEST(Describe, ARecordReadsBackAsItWasWritten)
{
    // Quotes, a line break and a backslash need escaping, and the sum of the two floats needs
    // enough digits to come back exactly equal.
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
    // One outer round is "chop leek " and then "chop  " twice from the inner step, whose food is
    // empty. Both steps leave out times and so do two rounds.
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
        // The bad field comes before the name, so a name that arrives shows that reading went on
        // after the fault. The field gets a capture of its own because not all compilers let [&]
        // take a structured binding.
        const auto read = [&, field = field] { FromJson(record, std::string("{") + field + R"(, "name": "Soto"})"); };
        EXPECT_EQ(FaultsOf(read), std::vector<std::string>{fault});
        EXPECT_EQ(record.name, "Soto");
        EXPECT_EQ(record.price, 1);
        EXPECT_EQ(record.tables.size(), 2u);
        EXPECT_EQ(record.notes.size(), 1u);
        EXPECT_TRUE(!record.recipe || record.recipe->Tell().empty());  // no step is null
    }
}

/// So a template has all that the one below it has, and says only what differs.
TEST(Describe, ARecordOfNamesAddsToWhatIsThere)
{
    KitchenRecord record;
    record.notes = {{"door", "open"}, {"stove", "off"}};
    // A list is replaced as a whole, but a map keeps the keys that the text does not mention: door
    // stays, stove is overwritten, window is new.
    FromJson(record, R"({"notes": {"stove": "on", "window": "shut"}})");
    EXPECT_EQ(record.notes,
              (std::map<std::string, std::string>{{"door", "open"}, {"stove", "on"}, {"window", "shut"}}));
}

TEST(Describe, WhatIsStoredIsReadAsFarAsItFits)
{
    const struct
    {
        const char* field;
        const char* place;
    } cases[] = {
        {R"("price": "2")", "price"},        {R"("price": 1e300)", "price"},
        {R"("price": -1e999)", "price"},     {R"("spice": 2)", "spice"},
        {R"("spice": -1)", "spice"},         {R"("spice": 3e99)", "spice"},
        {R"("tables": {"1": 2})", "tables"}, {R"("recipe": {"times": 1.5})", "recipe/times"},
    };
    // 1e300 fits a double but not the float, and -1e999 does not even fit a double. Spice 2 is the
    // first number past Chilli.
    for (const auto& [field, place] : cases)
    {
        SCOPED_TRACE(field);
        KitchenRecord record;
        std::vector<std::string> places;
        // The unknown age is passed over and not listed as a misfit. The 1e999 in the name must
        // stay text and not be taken for a number that is too big.
        const auto read = [&, field = field]
        { places = FromStoredJson(record, std::string(R"({"age": 1, )") + field + R"(, "name": "1e999 \"Soto\""})"); };
        EXPECT_EQ(FaultsOf(read), std::vector<std::string>());
        EXPECT_EQ(places, std::vector<std::string>{place});
        EXPECT_EQ(record.name, "1e999 \"Soto\"");
        EXPECT_EQ(record.price, 1);
        EXPECT_EQ(record.spice, Spice::None);
        EXPECT_EQ(record.tables, std::vector({1, 2}));
    }

    KitchenRecord record;
    // A bad entry costs only itself: 0 stands in for "4", so 5 stays third. Spice comes after the
    // misfit in notes and is still read, here from its number, 1 for Chilli.
    const std::vector<std::string> places =
        FromStoredJson(record, R"({"tables": [3, "4", 5], "notes": 1, "spice": 1})");
    EXPECT_EQ(places, std::vector<std::string>({"tables/1", "notes"}));
    EXPECT_EQ(record.tables, std::vector({3, 0, 5}));  // the others keep their places
    EXPECT_EQ(record.spice, Spice::Chilli);
    EXPECT_EQ(FromStoredJson(record, ""), std::vector<std::string>());
    for (const char* text : {"[1]", R"({"price": 7)"})
        EXPECT_EQ(FromStoredJson(record, text), std::vector<std::string>{"the whole text"}) << text;
}

TEST(Describe, ATextMayHaveOtherNamesForFieldsOrLackThem)
{
    const Spelling spelling = {{"name", "title"}, {"price", ""}};
    KitchenRecord record{"Soto", 7};
    const std::string json = ToJson(record, spelling);
    // The name goes out as title, and price does not appear between it and spice.
    EXPECT_TRUE(json.starts_with(R"({"title":"Soto","spice")")) << json;
    KitchenRecord read{"", 3};
    FromStoredJson(read, json, spelling);
    EXPECT_EQ(read.name, "Soto");
    EXPECT_EQ(read.price, 3);
}

TEST(Describe, AssetsMayPointToEachOther)
{
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder.path);
    const std::string farm = folder.path + "/farm.json";
    const std::string mill = folder.path + "/mill.json";
    // Each stream is a temporary that closes at the end of its statement, so both files are
    // complete before the first is loaded.
    std::ofstream(farm) << R"({"partner": ")" << mill << "\"}";
    std::ofstream(mill) << R"({"partner": ")" << farm << "\"}";
    const auto* const supplier = LoadAsset<Supplier>(farm);
    ASSERT_TRUE(supplier && supplier->partner);
    // Loading farm leads to mill, which asks for farm again before that is finished. It must get
    // the same object, or loading would go round forever.
    EXPECT_EQ(supplier->partner->partner, supplier);
    EXPECT_EQ(LoadAsset<Supplier>(folder.path + "/shop.json"), nullptr);
}
}  // namespace
