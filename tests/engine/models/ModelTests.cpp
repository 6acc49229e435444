/*
 * Follows models from recipe to triangles: ReadRecipe takes the data, Assemble turns it into
 * solids, stickers and lamps, and BuildModel or AddSolid makes meshes of them. Some tests look for
 * reported faults, others measure the result at one of these stages. An Assembly is filled in
 * place, so each test or case starts with a fresh one. Sizes and places in the expectations follow
 * from the numbers in the recipe texts.
 */
#include "engine/data/DataNode.h"
#include "engine/data/Describe.h"
#include "engine/models/ModelView.h"
#include "engine/models/SolidMesh.h"
#include "tests/DataFaults.h"

#include <gtest/gtest.h>

static std::vector<std::string> FaultsIn(const std::string& recipes, const std::string& otherFile = "{}")
{
    return FaultsOf(
        [&]
        {
            PaintBook paints;
            paints.Read(DataNode::FromText(R"({"red": "#D2504A"})", "paints.json"));
            ModelShop shop;
            const std::string file = R"({"slots": {"main": "red"}, "recipes": )" + recipes + "}";
            // Both files go into one call in this order, so a name that is in both is reported for
            // tables.json.
            shop.Read({DataNode::FromText(file, "chairs.json"), DataNode::FromText(otherFile, "tables.json")}, paints);
        });
}

TEST(ModelRecipes, ReportEachFaultWithItsPlace)
{
    // Chair uses seat and seat uses chair, which must end in a fault and not in endless unfolding.
    // It is told for chair, where the circle was entered.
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
        {R"({"chair": [{"use": "seat"}], "seat": [{"use": "chair"}]})",
         "chairs.json: recipes/chair is a part of itself"},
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
            // The expected text only has to be the beginning of the fault, since rfind from 0
            // looks at no later position.
            EXPECT_EQ(faults.front().rfind(fault, 0), 0u) << faults.front();
        }
    }
}

/// Which file comes first is up to the disk.
TEST(ModelRecipes, AreNotContradictedByAnotherFile)
{
    const std::vector<std::string> expected = {"tables.json: slots/main is the second usual choice for that slot",
                                               "tables.json: recipes/leg is the second recipe of that name"};
    // Both files agree on main and red, and that still counts as a fault, as a second choice would
    // win or lose by the order of files.
    EXPECT_EQ(FaultsIn(R"({"leg": []})", R"({"slots": {"main": "red"}, "recipes": {"leg": []}})"), expected);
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
    // Has to come before FaultsOf, which would otherwise gather the faults of the models as well.
    Looks::Models();  // which may have faults of their own
    for (const auto& [json, fault] : cases)
    {
        SCOPED_TRACE(json);
        ModelView view;
        const auto faults = FaultsOf([&, json = json] { FromJson(view, json, "stand.json"); });
        EXPECT_EQ(faults.empty() ? "" : faults.front(), fault);
    }
}

TEST(ModelRecipes, WithoutMeasureMakeNoTriangles)
{
    PaintWords words;
    // Sizes that are far too big, zero or absent come to the same end: no triangles, but also no
    // crash and no endless mesh.
    for (const char* line : {R"({"box": [1e9, 1, 1]})", R"({"rod": [0, 0]})", R"({"bow": [[0, 0, 0], [1e30, 0, 0]]})",
                             R"({"bow": []})", R"({"hoop": 0})"})
    {
        SCOPED_TRACE(line);
        Assembly assembly;
        Assemble(ReadRecipe(DataNode::FromText('[' + std::string(line) + ']', "chairs.json")), {}, assembly);
        EXPECT_EQ(BuildModel(assembly, {}, words).solid[0].TriangleCount(), 0u);
    }
}

/// What is pressed onto folds would float or sink in if the two had different ideas of them.
TEST(ModelFolds, AreWhereTheMeshHasThem)
{
    for (const char* line : {R"({"box": [0.4, 0.4, 0.3], "round": 0.15, "edge": 0.01, "folds": [3, 0.02]})",
                             R"({"box": [0.4, 0.3, 0.2], "round": 0.05, "top": [0.7, 0.5], "folds": [2, 0.01]})"})
    {
        SCOPED_TRACE(line);
        Assembly assembly;
        Assemble(ReadRecipe(DataNode::FromText('[' + std::string(line) + ']', "skirts.json")), {}, assembly);
        const Solid& solid = assembly.solids.front();
        Mesh mesh;
        AddSolid(solid, 0, 1, mesh);
        // Without vertices the loop below would check nothing and the test would pass.
        ASSERT_GT(mesh.vertices.size(), 100u);
        // Distance works from the solid's description and the mesh has its own points; 0 at each
        // vertex means that both put the folds in the same place.
        for (const Vertex& vertex : mesh.vertices)
            EXPECT_NEAR(Distance(solid, vertex.position), 0, 0.001f);
    }
}

TEST(ModelRecipes, PressThingsOntoEitherSide)
{
    const char* recipe = R"([{"box": [1, 1, 1]}, {"ball": [0.1, 0.1, 0.1], "face": [0.2, 0.5]},
                             {"ball": [0.1, 0.1, 0.1], "back": [0.2, 0.5]}, {"sticker": [0.1, 0.1], "back": [0, 0.5]}])";
    Assembly assembly;
    Assemble(ReadRecipe(DataNode::FromText(recipe, "bags.json")), {}, assembly);
    // The box is 1 deep, so its sides are at z 0.5 and -0.5. On the back x is not mirrored: 0.2
    // stays 0.2.
    EXPECT_NEAR(assembly.solids[1].middle.z, 0.5f, 0.01f);
    EXPECT_NEAR(assembly.solids[2].middle.z, -0.5f, 0.01f);
    EXPECT_NEAR(assembly.solids[2].middle.x, 0.2f, 0.01f);
    ASSERT_EQ(assembly.stickers.size(), 1u);
    // A sticker has no middle, so its side shows in the normals, which point away from the box
    // towards negative z.
    for (const Sticker::Point& point : assembly.stickers.front().points)
        EXPECT_LT(point.spot.normal.z, -0.9f);
}

/// Flags would leave their rope, and the rope its posts.
TEST(ModelRecipes, SwayAsOneThing)
{
    // The sway applies to the parts before it, so the rope, the flag and the lamp move, while the
    // post after it stands still.
    const char* recipe = R"([{"bow": [[-2, 0, 0], [0, -0.5, 0], [2, 0, 0]], "thick": 0.02},
                             {"box": [0.3, 0.5, 0.01], "at": [0, -1, 0]}, {"lamp": 0, "at": [0, -1, 0]},
                             {"sway": [0.03, 0]},
                             {"rod": [0.1, 3], "at": [2, -3, 0]}])";
    Assembly assembly;
    Assemble(ReadRecipe(DataNode::FromText(recipe, "flags.json")), {}, assembly);
    PaintWords words;
    const Model model = BuildModel(assembly, {}, words);
    for (const Vertex& vertex : model.solid[0].vertices)
    {
        // The top of the post, near y 0, may count as rope here, since the expected sway is about
        // 0 for both.
        const bool isOfPost = vertex.position.x > 1.9f && vertex.position.y < -0.1f;
        // Vertices store sway in steps of 0.0002. It grows with the way down from y 0: at y -1 it
        // is 0.03, stored as 150.
        EXPECT_NEAR(vertex.sway * 0.0002f, isOfPost ? 0 : -vertex.position.y * 0.03f, 0.001f);
    }
    EXPECT_NEAR(model.lamps.at(0).sway.At(-1), 0.03f, 0.001f);
}

TEST(Models, LeaveOutWhatNobodySees)
{
    const auto countTriangles = [](const std::string& ball, bool dropsHidden)
    {
        Assembly assembly;
        const std::string recipe = R"([{"box": [0.4, 0.4, 0.4]})" + ball + "]";
        Assemble(ReadRecipe(DataNode::FromText(recipe, "heads.json")), {}, assembly);
        PaintWords words;
        return BuildModel(assembly, {}, words, {.dropsHidden = dropsHidden}).solid[0].TriangleCount();
    };
    const std::string inside = R"(, {"ball": [0.2, 0.2, 0.2], "at": [0, 0.1, 0]})";
    const std::string halfOut = R"(, {"ball": [0.2, 0.2, 0.2], "at": [0, 0.3, 0]})";
    // Both counts are made without dropping anything, so the difference between them is the ball
    // alone.
    const size_t box = countTriangles("", false), both = countTriangles(inside, false);
    EXPECT_EQ(countTriangles("", true), box);
    EXPECT_EQ(countTriangles(inside, true), box);
    // This is the box and half of the ball: with 100 triangles for the box and 300 for the ball,
    // (100 + 400) / 2 = 250. At least so many must stay, but fewer than all.
    EXPECT_GE(countTriangles(halfOut, true), (box + both) / 2);
    EXPECT_LT(countTriangles(halfOut, true), both);
}

TEST(ModelPaints, ThatLeadToThemselvesAreSeenAtOnce)
{
    const PaintBook paints;
    // A name that nobody knows gives this color, and the circles below must give the same.
    const Paint pink = paints.Mix("nobody knows it");
    // Here main leads to itself twice, so each further round would double the work, to over a
    // million lookups after 20 rounds. A limit on depth alone would be slow; the circle has to be
    // noticed early.
    EXPECT_EQ(paints.Mix("main", {{"main", "main*main*0.5"}}).color, pink.color);
    EXPECT_EQ(paints.Mix("main", {{"main", "trim"}, {"trim", "main"}}).color, pink.color);
}
