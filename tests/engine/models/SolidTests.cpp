/*
 * Compares the two ideas of a solid: the mesh that AddSolid makes and the distance that Distance
 * computes. CountGaps shows whether a mesh is closed, and the distance at its vertices shows
 * whether it lies where the solid is felt to be. Most solids come from one line of recipe through
 * MakeSolid, the bows directly from their points.
 */
#include "engine/data/DataNode.h"
#include "engine/models/Assembly.h"
#include "engine/models/SolidMesh.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

static Solid MakeSolid(const std::string& line)
{
    Assembly assembly;
    Assemble(ReadRecipe(DataNode::FromText('[' + line + ']', "pots.json")), {}, assembly);
    return assembly.solids.at(0);
}

/// How many edges belong to one triangle only.
static int CountGaps(const Mesh& mesh)
{
    using Spot = std::array<long, 3>;
    // Compares vertices by place and not by index, since several may share a place. Places are
    // rounded to 0.00001, so 0.4 becomes 40000.
    const auto spotOf = [&](uint32_t vertex)
    {
        const glm::vec3 place = mesh.vertices[vertex].position * 1e5f;
        return Spot{std::lround(place.x), std::lround(place.y), std::lround(place.z)};
    };
    std::map<std::pair<Spot, Spot>, int> edges;
    for (size_t i = 0; i < mesh.triangles.size(); i += 3)
        for (int corner = 0; corner < 3; ++corner)
        {
            const Spot from = spotOf(mesh.triangles[i + corner]), to = spotOf(mesh.triangles[i + (corner + 1) % 3]);
            // Two neighbours usually run along their common edge in opposite directions. Sorting
            // its ends gives both the same key.
            ++edges[std::minmax(from, to)];
        }
    // In a closed mesh an edge has two triangles, or four where parts touch, so an odd number
    // means a gap.
    return static_cast<int>(std::ranges::count_if(edges, [](const auto& edge) { return edge.second % 2 == 1; }));
}

TEST(Solids, AreClosedAndLookAsTheyFeel)
{
    for (const char* line : {
             R"({"box": [0.4, 0.3, 0.2], "round": 0.05})",
             R"({"rod": [0.3, 0.4], "grid": 0.1})",
             R"({"ball": [0.3, 0.3, 0.3]})",
             R"({"rod": [0.3, 0.2], "wall": 0.02, "edge": [0.08, 0.01]})",
             R"({"box": [0.4, 0.2, 0.3], "wall": 0.03, "edge": 0.005})",
             R"({"bow": [[0, 0, 0], [0, 0.5, 0]], "thick": 0.05})",
         })
    {
        const Solid solid = MakeSolid(line);
        for (const float detail : {1.0f, 0.33f, 0.1f})
        {
            SCOPED_TRACE(std::string(line) + " in detail " + std::to_string(detail));
            Mesh mesh;
            AddSolid(solid, 0, detail, mesh);
            EXPECT_EQ(CountGaps(mesh), 0);
            // Less detail may cut corners between the vertices, but the vertices themselves must
            // stay on the surface.
            for (const Vertex& vertex : mesh.vertices)
                ASSERT_NEAR(Distance(solid, vertex.position), 0, 0.0005f);
        }
    }
}

TEST(Solids, ArePotsThatOneCanReachInto)
{
    const Solid pot = MakeSolid(R"({"rod": [0.4, 0.3], "wall": 0.02})");
    // Looks straight down from above the pot. A closed top would be met at about 0.3; the inside
    // of the bottom is at the thickness of the wall, 0.02.
    const auto bottom = FindSurface({pot}, {0, 1, 0}, {0, -1, 0});
    ASSERT_TRUE(bottom);
    EXPECT_NEAR(bottom->position.y, 0.02f, 0.001f);
    EXPECT_GT(bottom->normal.y, 0.99f);
}

TEST(SolidBows, BendSmoothlyThroughTheirPointsAndKeepSharpCorners)
{
    const struct
    {
        glm::vec3 middle;
        float beyond;  // how far the curve swings out from the straight ways between the points
    } cases[] = {{{0.2f, 0.08f, 0}, 0.02f}, {{0.2f, 0.4f, 0}, 0}};
    // The first way turns by about 44 degrees at its middle and is rounded, the second by about
    // 127 and stays a corner. Distance goes by the straight ways, so the largest distance of a
    // vertex is the swing of the curve.
    for (const auto& [middle, beyond] : cases)
    {
        SCOPED_TRACE(middle.y);
        const Solid bow = MakeBow({{0, 0, 0}, middle, {0.4f, 0, 0}}, 0.02f);
        Mesh mesh;
        AddSolid(bow, 0, 1, mesh);
        EXPECT_EQ(CountGaps(mesh), 0);
        float farthest = 0;
        for (const Vertex& vertex : mesh.vertices)
            farthest = std::max(farthest, Distance(bow, vertex.position));
        EXPECT_NEAR(farthest, beyond, 0.004f);
    }
}
