#include "engine/data/DataNode.h"
#include "engine/models/ModelShop.h"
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
        if (std::string(fault).empty())
            EXPECT_TRUE(faults.empty()) << faults.front();
        else
        {
            ASSERT_FALSE(faults.empty());
            EXPECT_EQ(faults.front().rfind(fault, 0), 0u) << faults.front();
        }
    }
}
