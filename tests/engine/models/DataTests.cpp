/*
 * Feeds faulty recipes and faulty looks to the readers and compares the faults with the expected
 * texts. Recipes are read into a shop made for each case, with red as the only paint and main as
 * the only slot, so the cases do not depend on the game's data. Looks are checked against the
 * shared models instead.
 */
#include "engine/data/DataNode.h"
#include "engine/data/Describe.h"
#include "engine/models/ModelView.h"
#include "tests/DataFaults.h"

#include <gtest/gtest.h>

static std::vector<std::string> FaultsIn(const std::string& recipes)
{
    return FaultsOf(
        [&]
        {
            PaintBook paints;
            paints.Read(DataNode::FromText(R"({"red": "#D2504A"})", "paints.json"));
            ModelShop shop;
            // The recipes go in as they are, so a text that breaks off, as in the last case,
            // breaks the whole file and not just one recipe.
            const std::string file = R"({"slots": {"main": "red"}, "recipes": )" + recipes + "}";
            shop.Read({DataNode::FromText(file, "chairs.json")}, paints);
        });
}

TEST(Recipes, ReportEachFaultWithItsPlace)
{
    const struct
    {
        const char* recipes;
        const char* fault;
    } cases[] = {
        {R"({"chair": [{"box": [1, 1, 1], "paint": "main*red*0.5"}]})", ""},
        {R"({"chair": [{"box": [1, 1], "paint": "red"}]})", "chairs.json: recipes/chair/0/box must be a list of 3"},
        {R"({"chair": [{"ball": [1, 1, 1]}, {"rod": [1, 1], "pant": "red"}]})",
         "chairs.json: recipes/chair/1/pant is an unknown field"},
        {R"({"chair": [{"box": [1, 1, 1], "paint": ["red", "rde"]}]})",
         "chairs.json: recipes/chair/0/paint/1 names an unknown paint: rde"},
        {R"({"chair": [{"use": "leg"}]})", "chairs.json: recipes/chair/0/use names an unknown recipe: leg"},
        {R"({"chair": [{"at": [0, 0, 0]}]})", "chairs.json: recipes/chair/0 needs exactly one of box"},
        {R"({"chair": [})", "chairs.json: "},
    };
    for (const auto& [recipes, fault] : cases)
    {
        SCOPED_TRACE(recipes);
        const auto faults = FaultsIn(recipes);
        // The message after EXPECT_TRUE is only evaluated when the check fails, and then there is
        // a first fault to show.
        if (std::string(fault).empty())
            EXPECT_TRUE(faults.empty()) << faults.front();
        else
        {
            ASSERT_FALSE(faults.empty());
            // Finding the text at position 0 means that the fault starts with it. So a case may
            // give just the beginning, such as the file name when the rest comes from the JSON
            // parser.
            EXPECT_EQ(faults.front().rfind(fault, 0), 0u) << faults.front();
        }
    }
}

TEST(ModelView, ReportsLooksThatNobodyKnows)
{
    const struct
    {
        const char* view;
        const char* fault;
    } cases[] = {
        {R"({"model": "chair", "slots": {"main": "red"}})", ""},
        {R"({"model": "chair", "slots": {"sign": "any words"}})", ""},
        {R"({"model": "chiar"})", "stand.json: finds no model \"chiar\""},
        {R"({"model": "chair", "slots": {"main": "rde"}})", "stand.json: finds no use for main \"rde\""},
        {R"({"model": "chair", "slots": {"main": "#D25O4A"}})", "stand.json: finds no use for main \"#D25O4A\""},
        {R"({"model": "chair", "slots": {"mian": "red"}})", "stand.json: finds no use for mian \"red\""}};
    // Called outside FaultsOf, so that faults in the models' own data are not counted against the
    // view.
    Looks::Models();  // which may have faults of their own
    for (const auto& [json, fault] : cases)
    {
        SCOPED_TRACE(json);
        ModelView view;
        const auto faults = FaultsOf([&, json = json] { FromJson(view, json, "stand.json"); });
        EXPECT_EQ(faults.empty() ? "" : faults.front(), fault);
    }
}
