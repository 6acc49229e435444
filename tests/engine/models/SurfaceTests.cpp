/*
 * Builds small models from recipe text and checks the finished meshes rather than the steps that
 * lead to them. Each test hands its recipe lines to Build, which carries them through reading,
 * assembling and model building, and then walks the triangles of the meshes in the model's solid
 * list. One test measures how far the shade beside a wall spreads over a floor, the other whether
 * the surface of a shape has open edges.
 */
#include "engine/data/DataNode.h"
#include "engine/models/Model.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

using glm::vec3;

// Takes recipe entries without the enclosing brackets, so several of them can be joined with
// commas. The assembly starts empty on each call, so no model holds parts of an earlier one.
static Model Build(const std::string& lines)
{
    Assembly assembly;
    Assemble(ReadRecipe(DataNode::FromText('[' + lines + ']', "rooms.json")), {}, assembly);
    PaintWords words;
    return BuildModel(assembly, {}, words);
}

/// How far it is from the wall at z = 0 to what lies in its dark corner, or is drawn as if it did.
static float GetReachOfDarkness(const Mesh& mesh)
{
    float reach = 0;
    for (size_t i = 0; i < mesh.triangles.size(); i += 3)
    {
        const auto corner = [&](int number) -> const Vertex& { return mesh.vertices[mesh.triangles[i + number]]; };
        // One dark corner is enough to count a triangle, because shade is blended across its whole
        // area. All three corners are then measured, the bright ones too: a triangle with one dark
        // corner at the wall and another 7 m away gives a reach of 7.
        const bool isDark = std::min({corner(0).openness, corner(1).openness, corner(2).openness}) < 150;
        const bool isFloor = corner(0).normal.y > 0.99f && corner(1).normal.y > 0.99f && corner(2).normal.y > 0.99f;
        // The floor extends from the wall towards negative z, hence the minus sign. If no floor
        // triangle is dark, the reach stays 0 and the lower limit in the test fails.
        for (int number = 0; isDark && isFloor && number < 3; ++number)
            reach = std::max(reach, -corner(number).position.z);
    }
    return reach;
}

TEST(SurfaceCorners, AreDarkButNotTheWholeFloor)
{
    const std::string wall = R"({"box": [9, 3, 0.2], "at": [0, 0, 0.1]}, )";
    for (const char* floor :
         {R"({"box": [9, 0.1, 7], "at": [0, -0.1, -3.5]})", R"({"box": [9, 0.1, 7], "at": [0, -0.1, -3.5], "grid": 3})",
          R"({"box": [9, 0.1, 7], "at": [0, -0.1, -3.5], "round": 0.3, "grid": 7})"})
    {
        SCOPED_TRACE(floor);
        const Model room = Build(wall + floor);
        for (int level : {0, 1})
        {
            // The two limits belong together: above 0.2 m there is a shade at all, and below 0.8 m
            // it ends near the wall instead of being drawn out over the 7 m of floor.
            EXPECT_GT(GetReachOfDarkness(room.solid[level]), 0.2f);
            EXPECT_LT(GetReachOfDarkness(room.solid[level]), 0.8f);
        }
    }
}

/// On a closed surface each edge belongs to two triangles, which go along it in opposite ways.
TEST(Surfaces, AreClosed)
{
    for (const char* line :
         {R"({"box": [0.3, 0.3, 0.3]})", R"({"box": [3, 0.1, 0.2]})", R"({"box": [0.2, 0.1, 3], "round": 0.1})",
          R"({"box": [4, 3, 0.2], "turn": [0, 30, 0]})", R"({"box": [5, 0.1, 4], "round": 0.5, "grid": 1.5})"})
    {
        SCOPED_TRACE(line);
        const Mesh mesh = Build(line).solid[0];
        std::map<std::array<int, 6>, int> ways;
        for (size_t i = 0; i < mesh.triangles.size(); ++i)
        {
            // The corner after the last one of a triangle is its first: 3 leads to 4, 4 to 5, and
            // 5 back to 3.
            const size_t next = i % 3 == 2 ? i - 2 : i + 1;
            // Corners are compared by place, in whole tenths of a millimetre, since neighbouring
            // faces may have vertices of their own at the same spot. Whole numbers also make exact
            // map keys: 0.15 becomes 1500.
            const glm::ivec3 a = round(mesh.vertices[mesh.triangles[i]].position * 1e4f);
            const glm::ivec3 b = round(mesh.vertices[mesh.triangles[next]].position * 1e4f);
            // Each edge adds one to its own direction and takes one from the opposite one. A
            // neighbour that runs along it the other way brings both back to 0, while an open edge
            // leaves 1 and -1.
            ++ways[{a.x, a.y, a.z, b.x, b.y, b.z}];
            --ways[{b.x, b.y, b.z, a.x, a.y, a.z}];
        }
        // Without this, a mesh with no triangles would count as closed.
        EXPECT_FALSE(ways.empty());
        EXPECT_EQ(std::ranges::count_if(ways, [](const auto& way) { return way.second != 0; }), 0);
    }
}
