/*
 * Builds a rounded slab, pot or ball by carrying an outline seen from above through a list of
 * levels seen from the side. Each level adds a ring with one vertex per outline point,
 * neighbouring rings are joined by triangles, and the first and last ring are closed by a fan or a
 * grid. All this is laid out on the plain slab; ShapeVertex then gives each vertex its final
 * place. Triangles find their corners by counting, so the order of levels and points matters.
 */
#include "engine/models/SolidMesh.h"

#include "engine/models/BowMesh.h"
#include "engine/models/Fineness.h"
#include "engine/models/FlatEnd.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>

using namespace glm;

namespace
{
/// A point of the outline seen from above: corner middle + outward * radius.
struct OutlinePoint
{
    vec2 cornerMiddle;
    vec2 outward;
    vec2 inward;  // where the corner moves when the outline draws in by more than its radius
};

/// A level of the slab seen from the side.
struct Level
{
    float height;
    float inset;     // how far the outline draws in
    vec2 direction;  // of the normal: out, up
};
}

/// Where to cut a side, as shares of its length, so that corner darkening stays in the corners: not far from both ends,
/// and in between as the grid says. Opposite sides have the same cuts.
static std::vector<float> Cuts(float length, float grid)
{
    constexpr float close = 0.45f, mostPieces = 500;
    if (grid <= 0 || length <= std::min(grid, 2 * close))
        return {};
    // Short pieces are spread evenly, longer ones keep the ends at 0.45. A length of 2 with a grid
    // of 0.5 is cut at 0.5, 1 and 1.5; a length of 3 with a grid of 1 at 0.45, 1.15, 1.85 and
    // 2.55.
    const float even = length / std::ceil(length / grid);
    const float end = even < 0.6f ? even : close, rest = length - 2 * end;
    // The 0.01 keeps a rounding error from adding a piece. If no rest is left there are 0 pieces
    // and a single cut in the middle, and the max below avoids dividing by 0.
    const float pieces = std::min(std::ceil(rest / grid - 0.01f), mostPieces);
    std::vector<float> cuts;
    for (float piece = 0; piece <= pieces; ++piece)
        cuts.push_back((end + rest * piece / std::max(pieces, 1.0f)) / length);
    return cuts;
}

/// Folds need even ones.
static std::vector<float> CutsWithFolds(const Solid& solid, float length, float grid)
{
    const int folds = Folds::PointsOnSide(solid, length);
    if (folds == 0)
        return Cuts(length, grid);
    const int pieces = std::max(Fineness::Pieces(length, grid), folds);
    std::vector<float> cuts;
    for (int i = 1; i < pieces; ++i)
        cuts.push_back(static_cast<float>(i) / pieces);
    return cuts;
}

/// Begins where x and z are greatest and turns towards z. `cuts` are those along x and along z.
static std::vector<OutlinePoint> Outline(const Solid& solid, int segments, const std::vector<float> (&cuts)[2])
{
    const vec2 corner = vec2(solid.half.x, solid.half.z) - solid.cornerRadius;
    const vec2 corners[] = {{corner.x, corner.y}, {-corner.x, corner.y}, {-corner.x, -corner.y}, {corner.x, -corner.y}};

    const int last = corner == vec2(0) ? segments - 1 : segments;  // of a circle, the next quarter begins there
    std::vector<OutlinePoint> outline;
    for (int quarter = 0; quarter < 4; ++quarter)
    {
        const vec2 here = corners[quarter], next = corners[(quarter + 1) % 4];
        const vec2 inward{quarter == 0 || quarter == 3 ? -1 : 1, quarter < 2 ? -1 : 1};
        for (int i = 0; i <= last; ++i)
        {
            const float angle = (quarter + static_cast<float>(i) / segments) * half_pi<float>();
            outline.push_back({here, {cos(angle), sin(angle)}, inward});
        }
        // After a quarter the normal is that of the side which follows. The opposite side runs the
        // other way, but as the cuts are symmetrical both still match.
        const vec2 outward = outline.back().outward;
        for (const float share : cuts[quarter % 2])
            outline.push_back({mix(here, next, share), outward, -outward});
    }
    return outline;
}

/// A quarter of a circle, from one direction of the normal to the next.
static void AddEdge(std::vector<Level>& levels, int segments, vec2 middle, float radius, float fromAngle)
{
    // `middle` is the inset and height of the circle's centre. With a radius of 0 the levels share
    // one place but not their normals, which gives a sharp edge.
    for (int i = 0; i <= segments; ++i)
    {
        const float angle = fromAngle + static_cast<float>(i) / segments * half_pi<float>();
        const vec2 direction{cos(angle), sin(angle)};
        levels.push_back({middle.y + radius * direction.y, middle.x - radius * direction.x, direction});
    }
}

static void AddSide(std::vector<Level>& levels, float to, float grid)
{
    // A copy, since push_back may move the levels. Only cuts are added here, for the edges before
    // and after bring the ends of the side.
    const Level from = levels.back();
    for (const float share : Cuts(abs(to - from.height), grid))
        levels.push_back({mix(from.height, to, share), from.inset, from.direction});
}

/// From the middle of the underside outwards and up, and into a pot down to its bottom.
static std::vector<Level> Levels(const Solid& solid, float grid, int bottomSegments, int topSegments)
{
    constexpr float quarter = half_pi<float>();
    const float bottom = -solid.half.y + solid.bottomEdge, top = solid.half.y - solid.topEdge;
    std::vector<Level> levels;
    AddEdge(levels, bottomSegments, {solid.bottomEdge, bottom}, solid.bottomEdge, -quarter);
    AddSide(levels, top, grid);
    AddEdge(levels, topSegments, {solid.topEdge, top}, solid.topEdge, 0);
    if (solid.wall > 0)
    {
        // The inner bend is narrower by the wall, which so keeps its thickness round the curve: an
        // edge of 0.05 and a wall of 0.02 leave 0.03. A wall thicker than the edge gives a sharp
        // inner corner.
        const float bend = std::max(solid.bottomEdge - solid.wall, 0.0f);
        const float innerBottom = -solid.half.y + solid.wall + bend;
        AddEdge(levels, topSegments, {solid.wall - solid.topEdge, top}, solid.topEdge, quarter);
        AddSide(levels, innerBottom, grid);
        // Ends one wall above the underside, at the height where AddSolid puts the middle of the
        // inner bottom.
        for (int i = 0; i <= bottomSegments; ++i)
        {
            const float angle = static_cast<float>(i) / bottomSegments * quarter;
            levels.push_back(
                {innerBottom - bend * sin(angle), solid.wall + bend * (1 - cos(angle)), {-cos(angle), sin(angle)}});
        }
    }
    return levels;
}

/// From the plain slab to its final shape: stretched, tapered and leaning.
static Vertex ShapeVertex(const Solid& solid, const mat3& normalTurn, vec3 position, vec3 normal)
{
    // Folds bend the plain slab, so they come before the stretch. Normals are divided where
    // positions are multiplied, or they would not stay at right angles to the surface.
    Folds::Bend(solid, position, normal);
    position *= solid.stretch;
    normal /= solid.stretch;
    const float height = 2 * solid.half.y * solid.stretch.y;
    const float rise = position.y / height + 0.5f;
    const vec2 taper = mix(vec2(1), solid.topScale, rise);

    // A top drawn to a point has a taper of 0, by which a normal cannot be divided. The position
    // still uses the true taper.
    const vec2 safeTaper = max(taper, vec2(0.02f));
    // How far the surface shifts sideways per unit of height. With a height of 1, a topScale of
    // 0.5, no lean and x at 1 it is -0.5, so at the bottom a normal of (1, 0, 0) becomes (1, 0.5,
    // 0) and looks upwards, as on a cone.
    const vec2 slope = (vec2(position.x, position.z) * (solid.topScale - vec2(1)) + solid.lean) / height;
    vec3 bent{normal.x / safeTaper.x, 0, normal.z / safeTaper.y};
    bent.y = normal.y - slope.x * bent.x - slope.y * bent.z;

    const vec3 shaped{position.x * taper.x + solid.lean.x * rise, position.y,
                      position.z * taper.y + solid.lean.y * rise};
    Vertex vertex;
    vertex.position = vec3(solid.place * vec4(shaped, 1));
    vertex.normal = normalize(normalTurn * bent);
    return vertex;
}

void AddSolid(const Solid& solid, uint8_t paint, float detail, Mesh& mesh)
{
    if (!solid.bow.empty())
        return AddBow(solid, paint, detail, mesh);
    const bool isBall = solid.stretch != vec3(1), isFar = detail < 0.2f;
    const bool isRod = solid.cornerRadius == solid.half.x && solid.cornerRadius == solid.half.z;
    const bool hasRoundCorners = isRod || solid.cornerRadius > 1.2f * std::max(solid.topEdge, solid.bottomEdge);
    const float size = isBall ? std::max({solid.stretch.x, solid.stretch.y, solid.stretch.z}) : 1;
    const auto segments = [&](float radius, bool isRound)
    {
        const bool usesOwnDetail = solid.detail > 0 && (isBall || radius > 0.05f);
        const int closeUp = usesOwnDetail ? solid.detail
                            : isRound     ? Fineness::ForRound(radius * size)
                                          : Fineness::ForEdge(radius * size);
        const bool mustLookRound = isBall || radius > (isFar ? 0.1f : 0.05f);  // heads would be bald from afar
        // At least 1, as angles are divided by this count. A radius of 0.08 on a solid that is no
        // ball gets 2 or more close up, but may drop to 1 from afar.
        return std::max(Fineness::FromAfar(closeUp, detail), mustLookRound ? 2 : 1);
    };

    const vec2 straight = 2.0f * (vec2(solid.half.x, solid.half.z) - solid.cornerRadius);
    const float grid = isFar ? 0 : solid.grid;  // nobody sees dark corners from there
    const std::vector<float> cuts[] = {CutsWithFolds(solid, straight.x, grid), CutsWithFolds(solid, straight.y, grid)};
    const int cornerPoints = std::max(segments(solid.cornerRadius, hasRoundCorners), Folds::PointsOnCorner(solid));
    const std::vector<OutlinePoint> outline = Outline(solid, cornerPoints, cuts);
    const std::vector<Level> levels =
        Levels(solid, grid, segments(solid.bottomEdge, isBall), segments(solid.topEdge, isBall));

    const mat3 normalTurn = transpose(mat3(solid.toLocal));
    const auto addVertex = [&](vec3 position, vec3 normal)
    {
        mesh.vertices.push_back(ShapeVertex(solid, normalTurn, position, normal));
        mesh.vertices.back().paint = paint;
    };

    // The mesh may hold other vertices already. Point p of level l is at first + l * around + p.
    const uint32_t first = mesh.vertices.size(), around = outline.size();
    for (const Level& level : levels)
        for (const OutlinePoint& point : outline)
        {
            // Below 0 once the level draws in further than the corner is round. With a corner of
            // 0.02 and an inset of 0.05 the arc shrinks to its middle, which then moves 0.03
            // inwards along both axes.
            const float radius = solid.cornerRadius - level.inset;
            const vec2 beside =
                point.cornerMiddle + point.outward * std::max(radius, 0.0f) + point.inward * std::max(-radius, 0.0f);
            addVertex({beside.x, level.height, beside.y},
                      {point.outward.x * level.direction.x, level.direction.y, point.outward.y * level.direction.x});
        }
    const uint32_t lastLevel = first + (levels.size() - 1) * around;
    for (uint32_t i = 0; i < around; ++i)
    {
        const uint32_t next = (i + 1) % around;
        for (uint32_t row = first; row < lastLevel; row += around)
        {
            AddTriangle(mesh, row + i, row + next, row + around + next);
            AddTriangle(mesh, row + i, row + around + next, row + around + i);
        }
    }

    // Without cuts a fan from the middle will do. Folded solids take it too, even if their sides
    // are cut.
    const bool isPlain = solid.folds.perQuarter > 0 || (cuts[0].empty() && cuts[1].empty());
    for (const auto& [ring, side] : {std::pair(first, -1.0f), std::pair(lastLevel, 1.0f)})
    {
        const uint32_t inner = mesh.vertices.size();
        const bool isInside = side > 0 && solid.wall > 0;
        if (isPlain || isInside)
        {
            addVertex({0, isInside ? solid.wall - solid.half.y : side * solid.half.y, 0}, {0, side, 0});
            for (uint32_t i = 0; i < around; ++i)
                AddTriangle(mesh, inner, ring + i, ring + (i + 1) % around);
            continue;
        }
        // The crossings of the cuts, begun where x and z are greatest like the outline, so they
        // stand in line with the points on the sides. FlatEnd gets only counts, so rows must stay
        // the outer loop.
        for (const float row : cuts[1])
            for (const float column : cuts[0])
                addVertex({straight.x * (0.5f - column), side * solid.half.y, straight.y * (0.5f - row)}, {0, side, 0});
        FlatEnd(ring, inner, cornerPoints, cuts[0].size(), cuts[1].size()).AddTriangles(mesh);
    }
}
