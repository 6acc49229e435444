/*
 * Gives each vertex a byte of openness by holding out feelers from the surface and measuring how
 * much room is left at their tips. Darken() first gathers the solids around a shape in `near`;
 * Openness() narrows these to `nearer` for each feeler, and FreeSpace() measures against them.
 * KeepInCorners() works with the same `near`, so it must follow the Darken() call for that shape.
 * CopyDarkness() needs none of this and only passes on finished values to a coarser mesh.
 */
#include "engine/models/CornerDarkening.h"

#include "engine/models/EdgeCutting.h"

#include <algorithm>
#include <span>

using namespace glm;

static constexpr float Reach = 0.3f;

// Along longer edges one sees how far darkness spreads, unless it hardly changes.
static constexpr float LongEdge = 0.75f, SeenChange = 0.15f;

static uint8_t ToByte(float openness) { return static_cast<uint8_t>(std::lround(255 * clamp(openness, 0.0f, 1.0f))); }

// Only a reference to the list is kept, and `near` points into it, so the list must outlive this
// object and not be changed meanwhile.
CornerDarkening::CornerDarkening(const std::vector<Solid>& solids, bool standsOnFloor)
    : solids(solids), standsOnFloor(standsOnFloor)
{
}

/// How far the point is from the nearest solid, but not more than `most`.
float CornerDarkening::FreeSpace(vec3 point, float most) const
{
    float free = standsOnFloor ? std::min(most, point.y) : most;
    for (const Boxed& box : nearer)
    {
        if (free <= 0)
            return 0;
        // The box gives a cheap lower bound; the exact distance is worth its cost only where that
        // could still lower the result.
        if (box.DistanceAtLeast(point) < free)
            free = std::min(free, Distance(*box.solid, point));
    }
    return std::max(free, 0.0f);
}

float CornerDarkening::Openness(vec3 point, vec3 normal)
{
    // Feel straight ahead and in three directions round that.
    const vec3 side = normalize(abs(normal.y) < 0.9f ? cross(normal, vec3(0, 1, 0)) : cross(normal, vec3(1, 0, 0)));
    const vec3 other = cross(normal, side);
    const vec3 directions[] = {normal, normalize(normal + side * 0.9f),
                               normalize(normal - side * 0.45f + other * 0.78f),
                               normalize(normal - side * 0.45f - other * 0.78f)};
    // A solid can matter to the short feeler up to about twice its length away, hence 0.18. The
    // long one sees no farther than Reach, because Darken() gathers nothing beyond that.
    const struct
    {
        float length, sight, weight;
    } feelers[] = {{0.09f, 0.18f, 0.6f}, {Reach, Reach, 0.4f}};

    float filled = 0;
    for (const auto& feeler : feelers)
    {
        nearer.clear();
        for (const Boxed& box : near)
            if (box.DistanceAtLeast(point) < feeler.sight)
                nearer.push_back(box);
        // A tip is at most about one length lower than its start, so from above twice the length
        // the floor cannot fill anything either.
        if (nearer.empty() && (!standsOnFloor || point.y > feeler.length * 2))
            continue;

        for (const vec3& direction : directions)
        {
            // Over open ground a slanting feeler is this far from the surface that it starts on.
            const float open = feeler.length * (&direction == directions ? 1.0f : 0.62f);
            // On a flat face the slanting tips rise about 0.74 of the length, more than the 0.62
            // asked for, so a face does not darken itself.
            const vec3 tip = point + normal * 0.003f + direction * feeler.length;
            filled += feeler.weight * (1 - FreeSpace(tip, open) / open);
        }
    }
    // Four directions with weights of 0.6 and 0.4 add up to 4 when all are blocked. Half blocked
    // gives 2 / 4 * 1.35 = 0.675, so openness 0.325; it never falls below 0.1.
    return 1 - clamp(filled / 4 * 1.35f, 0.0f, 0.9f);
}

// `self` is recognised by its address, so it must point into the list given to the constructor,
// not to a copy.
void CornerDarkening::Darken(Mesh& mesh, size_t first, const Solid* self, float strength)
{
    if (first == mesh.vertices.size() || strength == 0)
        return;

    vec3 low(1e9f), high(-1e9f);
    for (size_t i = first; i < mesh.vertices.size(); ++i)
    {
        low = min(low, mesh.vertices[i].position);
        high = max(high, mesh.vertices[i].position);
    }
    near.clear();
    for (const Solid& solid : solids)
    {
        // Positive on an axis where the boxes are apart. With low.x = 1, a middle of 0 and an
        // extent of 0.5 the gap is 0.5, beyond Reach.
        const vec3 gap = max(low - solid.middle, solid.middle - high) - solid.extent;
        const bool canDarken = &solid != self ? solid.darkensOthers : solid.wall > 0;  // a pot is dark inside
        if (canDarken && std::max({gap.x, gap.y, gap.z}) < Reach)
            near.push_back({solid.middle, solid.extent, &solid});
    }

    const float size = length(high - low);
    const bool isPot = self && self->wall > 0;
    // Pots are left out since feelers from the sides of their box would miss the dark inside.
    if (size < 0.13f && !isPot)
    {
        // Small things are looked at from their sides only; beads and bolts would turn black at full strength.
        DarkenBySides(mesh, first, (low + high) * 0.5f, (high - low) * 0.5f, size < 0.05f ? strength * 0.5f : strength);
        return;
    }
    for (size_t i = first; i < mesh.vertices.size(); ++i)
        Darken(mesh.vertices[i], strength);
}

void CornerDarkening::Darken(Vertex& vertex, float strength)
{
    // Strength blends from fully open: openness 0.2 at strength 0.5 becomes 0.6, stored as 153.
    vertex.openness = ToByte(mix(1.0f, Openness(vertex.position, vertex.normal), strength));
}

void CornerDarkening::KeepInCorners(Mesh& mesh, size_t firstTriangle, float strength)
{
    if (strength == 0)
        return;
    const auto findCut = [&](const Vertex& a, const Vertex& b) -> std::optional<Vertex>
    {
        // This ends the cutting: an edge of 2 m is looked at again as halves of 1 m and 0.5 m, and
        // the last are left alone.
        if (distance(a.position, b.position) < LongEdge)
            return {};
        Vertex middle = a;
        middle.position = (a.position + b.position) * 0.5f;
        middle.normal = normalize(a.normal + b.normal);
        middle.sway = (a.sway + b.sway) / 2;
        Darken(middle, strength);
        // Drawing would blend the ends, so only a middle that differs from their mean matters.
        // Ends of 255 and 55 give 155; a middle of 100 is cut, one of 140 is not.
        const float change = middle.openness - (a.openness + b.openness) * 0.5f;
        return std::abs(change) > 255 * SeenChange ? std::optional(middle) : std::nullopt;
    };
    CutEdges(mesh, firstTriangle, findCut);
}

// Feels only from the middles of the box's sides, at most six times however many vertices there
// are, and blends the results by where each normal points.
void CornerDarkening::DarkenBySides(Mesh& mesh, size_t first, vec3 middle, vec3 half, float strength)
{
    std::optional<float> sides[6];  // -x, +x, -y, +y, -z, +z
    for (size_t i = first; i < mesh.vertices.size(); ++i)
    {
        Vertex& vertex = mesh.vertices[i];
        float openness = 0;
        for (int axis = 0; axis < 3; ++axis)
        {
            const bool isForward = vertex.normal[axis] > 0;
            const float share = vertex.normal[axis] * vertex.normal[axis];  // the three add up to 1
            // A reference, so that what is found below is kept for the later vertices.
            std::optional<float>& side = sides[2 * axis + isForward];
            // Such a small share counts as open, which saves feeling from a side that hardly
            // shows.
            if (share < 0.01f)
            {
                openness += share;
                continue;
            }
            if (!side)
            {
                vec3 normal(0);
                normal[axis] = isForward ? 1.0f : -1.0f;
                side = Openness(middle + half * normal, normal);
            }
            openness += share * *side;
        }
        vertex.openness = ToByte(mix(1.0f, openness, strength));
    }
}

void CornerDarkening::CopyDarkness(const Mesh& fine, size_t firstFine, Mesh& coarse, size_t firstCoarse)
{
    const std::span fineOnes = std::span(fine.vertices).subspan(firstFine);
    if (fineOnes.empty())
        return;
    const uint8_t usual = fineOnes.front().openness;
    // If all are equal, the search through every pair of vertices can be skipped.
    const bool isEven = std::ranges::all_of(fineOnes, [usual](const Vertex& one) { return one.openness == usual; });
    for (Vertex& vertex : std::span(coarse.vertices).subspan(firstCoarse))
    {
        vertex.openness = usual;
        if (isEven)
            continue;
        float nearest = 1e9f;
        for (const Vertex& other : fineOnes)
        {
            const vec3 gap = other.position - vertex.position;
            if (dot(gap, gap) >= nearest)
                continue;
            // The other side of a board is near, too, but may lie against a wall.
            const float distance = dot(gap, gap) + 0.1f * (1 - dot(other.normal, vertex.normal));
            // Opposite normals add 0.2 to the squared distance. Through a board of 2 cm that makes
            // 0.2004, so a vertex 0.3 m away on the same face wins with 0.09.
            if (distance < nearest)
            {
                nearest = distance;
                vertex.openness = other.openness;
            }
        }
    }
}
