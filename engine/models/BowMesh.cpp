#include "engine/models/BowMesh.h"

#include "engine/models/Fineness.h"

#include <glm/gtc/constants.hpp>

using namespace glm;

namespace
{
/// Where the line passes, and which way it goes there.
struct Node
{
    vec3 position;
    vec3 way;
};

/// The tube's circle there. At its ends, circles get smaller and lean outwards.
struct Circle
{
    Node middle;
    float size;
    float lean;
};
}

static constexpr float SharpestCurve = 0.17f;  // the cosine of 80 degrees

/// The way of a circle through three points, at the second one.
static vec3 WayThrough(vec3 before, vec3 here, vec3 after)
{
    const vec3 in = here - before, out = after - here;
    return normalize(in / dot(in, in) + out / dot(out, out));
}

/// The way at the other end of an arc that has this way here.
static vec3 OtherEnd(vec3 way, vec3 chord)
{
    const vec3 along = normalize(chord);
    return normalize(2 * dot(way, along) * along - way);
}

/// What the line does at a point between two others.
static void AddPoint(std::vector<Node>& nodes, vec3 before, vec3 here, vec3 after, float radius)
{
    const vec3 in = normalize(here - before), out = normalize(after - here);
    if (dot(in, out) > SharpestCurve)
    {
        nodes.push_back({here, WayThrough(before, here, after)});
        return;
    }
    const float cut = std::min({2 * radius, distance(before, here) * 0.4f, distance(here, after) * 0.4f});
    nodes.push_back({here - in * cut, in});
    nodes.push_back({here + out * cut, out});
}

/// Both ends of a ring are one point. If that is a sharp corner, the round ends make it.
static void AddRingEnds(std::vector<Node>& nodes, const std::vector<vec3>& points)
{
    const vec3 before = points[points.size() - 2], here = points[0], after = points[1];
    const vec3 in = normalize(here - before), out = normalize(after - here);
    const bool isCurve = dot(in, out) > SharpestCurve;
    nodes.insert(nodes.begin(), {here, isCurve ? WayThrough(before, here, after) : out});
    nodes.push_back({here, isCurve ? nodes.front().way : in});
}

static void AddEnds(std::vector<Node>& nodes, const std::vector<vec3>& points)
{
    const vec3 first = points.front(), last = points.back();
    if (nodes.empty())
    {
        nodes = {{first, normalize(last - first)}, {last, normalize(last - first)}};
        return;
    }
    nodes.insert(nodes.begin(), {first, OtherEnd(nodes.front().way, nodes.front().position - first)});
    nodes.push_back({last, OtherEnd(nodes.back().way, last - nodes.back().position)});
}

static std::vector<Node> FindNodes(const std::vector<vec3>& points, float radius)
{
    std::vector<Node> nodes;
    for (size_t i = 1; i + 1 < points.size(); ++i)
        AddPoint(nodes, points[i - 1], points[i], points[i + 1], radius);

    const bool isRing = points.size() > 3 && distance(points.front(), points.back()) < 1e-4f;
    if (isRing)
        AddRingEnds(nodes, points);
    else
        AddEnds(nodes, points);
    return nodes;
}

/// How far a piece may turn: the wider the arc, the more its corners show.
static float TurnOfPiece(float arcRadius) { return clamp(std::sqrt(0.01f / arcRadius), 0.1f, 0.35f); }

/// The curve through the nodes.
static std::vector<Node> Bend(const std::vector<Node>& nodes, float radius, float detail, float grid)
{
    std::vector<Node> line{nodes.front()};
    for (size_t i = 1; i < nodes.size(); ++i)
    {
        const Node &from = nodes[i - 1], &to = nodes[i];
        const vec3 chord = to.position - from.position;
        const float reach = length(chord);
        const float leaving = dot(from.way, chord) / reach, arriving = dot(to.way, chord) / reach;
        const float turned = acos(clamp(leaving, -1.0f, 1.0f)) + acos(clamp(arriving, -1.0f, 1.0f));
        const float turn = TurnOfPiece(radius + reach / std::max(turned, 0.001f)) / std::sqrt(detail);
        const int pieces = std::max(static_cast<int>(std::ceil(turned / turn - 0.1f)), Fineness::Pieces(reach, grid));

        // So strong that an arc becomes one.
        const vec3 push = from.way * (2 * reach / (1 + std::max(leaving, 0.0f)));
        const vec3 pull = to.way * (2 * reach / (1 + std::max(arriving, 0.0f)));
        for (int piece = 1; piece < pieces; ++piece)
        {
            const float t = static_cast<float>(piece) / pieces, rest = 1 - t;
            const vec3 position = from.position * (rest * rest * (1 + 2 * t)) + push * (t * rest * rest)
                                  + to.position * (t * t * (3 - 2 * t)) - pull * (t * t * rest);
            const vec3 way = 6 * t * rest * chord + push * (rest * (1 - 3 * t)) + pull * (t * (3 * t - 2));
            line.push_back({position, normalize(way)});
        }
        line.push_back(to);
    }
    return line;
}

static std::vector<Circle> Circles(const std::vector<Node>& line, float radius, int segments)
{
    segments = (segments + 1) / 2;  // few look at the ends
    std::vector<Circle> circles;
    const auto addEnd = [&](const Node& end, float fromAngle)
    {
        for (int i = 0; i <= segments; ++i)
        {
            const float angle = fromAngle + static_cast<float>(i) / segments * half_pi<float>();
            circles.push_back({{end.position + end.way * (radius * sin(angle)), end.way}, cos(angle), sin(angle)});
        }
    };
    addEnd(line.front(), -half_pi<float>());
    for (size_t i = 1; i + 1 < line.size(); ++i)
        circles.push_back({line[i], 1, 0});
    addEnd(line.back(), 0);
    return circles;
}

void AddBow(const Solid& bow, uint8_t paint, float detail, Mesh& mesh)
{
    if (bow.bow.size() < 2)
        return;
    const float radius = bow.half.x;
    const int segments = Fineness::FromAfar(Fineness::ForRound(radius), detail);
    const std::vector<Node> line = Bend(FindNodes(bow.bow, radius), radius, detail, bow.grid);

    const uint32_t first = mesh.vertices.size(), around = 4 * segments;
    vec3 right = abs(line[0].way.y) > 0.99f ? vec3(1, 0, 0) : vec3(0, 1, 0);
    for (const Circle& circle : Circles(line, radius, segments))
    {
        // Turned no more than the line itself, so the tube is not twisted.
        const vec3 way = circle.middle.way;
        right = normalize(right - way * dot(right, way));
        const vec3 up = cross(way, right);
        for (uint32_t i = 0; i < around; ++i)
        {
            const float angle = i * two_pi<float>() / around;
            const vec3 out = right * cos(angle) + up * sin(angle);
            Vertex vertex;
            vertex.position = bow.place * vec4(circle.middle.position + out * (radius * circle.size), 1);
            vertex.normal = normalize(mat3(bow.place) * (out * circle.size + way * circle.lean));
            vertex.paint = paint;
            mesh.vertices.push_back(vertex);
        }
    }

    const uint32_t lastCircle = mesh.vertices.size() - around;
    for (uint32_t row = first; row < lastCircle; row += around)
        for (uint32_t i = 0; i < around; ++i)
        {
            const uint32_t next = (i + 1) % around;
            AddTriangle(mesh, row + i, row + next, row + around + next);
            AddTriangle(mesh, row + i, row + around + next, row + around + i);
        }
}
