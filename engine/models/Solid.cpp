/*
 * Describes solids by their distance to a point and finds where a ray meets them. The Make
 * functions give a slab, with rod and ball as special slabs, or a bow along points; Hollow turns a
 * slab into a pot. Place then stores the matrix, its inverse and the upright box, so stretch, lean
 * and topScale have to be set before it. FindSurface needs placed solids: it skips some by
 * DistanceAtLeast and measures the rest by Distance, which is negative inside.
 */
#include "engine/models/Solid.h"

#include "engine/scene/Scene.h"

#include <algorithm>

using namespace glm;

static float Smallest(vec3 v) { return std::min({v.x, v.y, v.z}); }

/// Edges and corners must fit into the slab and into each other.
static void FitRadii(Solid& solid)
{
    const float widest = std::min(solid.half.x, solid.half.z);
    // Capped at the widest radius, so that the lower limit of the clamp below cannot pass the
    // upper one.
    const float edge = std::min(std::max(solid.topEdge, solid.bottomEdge), widest);
    solid.cornerRadius = clamp(solid.cornerRadius, edge, widest);
    solid.topEdge = std::min(solid.topEdge, solid.cornerRadius);
    solid.bottomEdge = std::min(solid.bottomEdge, solid.cornerRadius);

    const float height = 2 * solid.half.y;
    const float edges = solid.topEdge + solid.bottomEdge;
    if (edges > height)
    {
        // Both shrink alike: two edges of 0.1 in a height of 0.1 become 0.05 each.
        solid.topEdge *= height / edges;
        solid.bottomEdge *= height / edges;
    }
}

Solid MakeBox(vec3 size, std::optional<float> round, std::optional<vec2> edge)
{
    const float usualEdge = std::min(0.012f, 0.3f * Smallest(size));
    Solid solid;
    solid.half = size * 0.5f;
    solid.bottomEdge = edge ? edge->x : usualEdge;
    solid.topEdge = edge ? edge->y : usualEdge;
    solid.cornerRadius = round.value_or(0);
    FitRadii(solid);
    return solid;
}

Solid MakeRod(float diameter, float height, std::optional<vec2> edge)
{
    const float usualEdge = std::min(0.01f, 0.25f * std::min(diameter, height));
    return MakeBox({diameter, height, diameter}, diameter / 2, edge.value_or(vec2(usualEdge)));
}

Solid MakeBall(vec3 size)
{
    // A cube of side 2 whose radii are all 1 is the unit ball, and stretch gives it its size.
    Solid solid = MakeBox(vec3(2), 1.0f, vec2(1));
    solid.stretch = size * 0.5f;
    return solid;
}

void Hollow(Solid& slab, float wall)
{
    const float most = std::min({slab.half.x, slab.half.y, slab.half.z});
    slab.wall = std::min(wall, most);
    slab.topEdge = std::min(slab.topEdge, slab.wall / 2);
}

Solid MakeBow(const std::vector<vec3>& points, float diameter)
{
    Solid solid;
    solid.half = vec3(diameter / 2);
    // Points that coincide with the one before are dropped, because DistanceToBow divides by the
    // squared length between neighbours.
    for (const vec3& point : points)
        if (solid.bow.empty() || distance(solid.bow.back(), point) > 1e-5f)
            solid.bow.push_back(point);
    return solid;
}

/// The upright box around the points.
static void FindMiddle(Solid& solid)
{
    vec3 low(1e9f), high(-1e9f);
    for (const vec3& point : solid.bow)
    {
        const vec3 placed = solid.place * vec4(point, 1);
        low = min(low, placed);
        high = max(high, placed);
    }
    solid.middle = (low + high) * 0.5f;
    solid.extent = (high - low) * 0.5f + solid.half;
    solid.radius = length((high - low) * 0.5f) + solid.half.x;
}

void Place(Solid& solid, const mat4& place)
{
    solid.place = place;
    solid.toLocal = mat4x3(inverse(place));
    if (!solid.bow.empty())
        return FindMiddle(solid);

    const vec3 half = solid.half * solid.stretch;
    const vec2 widest = max(vec2(1), abs(solid.topScale));
    // The lean shifts the top and not the bottom. With a lean of 0.2 the middle moves by 0.1 and
    // the box grows by 0.1 to each side.
    const vec3 box{half.x * widest.x + abs(solid.lean.x) / 2, half.y, half.z * widest.y + abs(solid.lean.y) / 2};
    solid.middle = vec3(place * vec4(solid.lean.x / 2, 0, solid.lean.y / 2, 1));
    solid.extent = abs(vec3(place[0])) * box.x + abs(vec3(place[1])) * box.y + abs(vec3(place[2])) * box.z;
    // Takes the scale from the first column alone, so it expects the same scale on all axes.
    solid.radius = length(box) * length(vec3(place[0]));
}

static float DistanceToBall(vec3 point, vec3 radii)
{
    const float far = length(point / radii);
    if (far < 0.001f)
        return -Smallest(radii);
    const float steep = length(point / (radii * radii));
    // An estimate that is exact along the main axes: with radii (2, 1, 1) and the point (4, 0, 0),
    // far is 2 and steep is 1, which gives 2.
    return far * (far - 1) / steep;
}

static float DistanceToBow(vec3 point, const Solid& solid)
{
    float nearest = distance(point, solid.bow[0]);
    for (size_t i = 1; i < solid.bow.size(); ++i)
    {
        const vec3 from = solid.bow[i - 1], way = solid.bow[i] - from;
        const float share = clamp(dot(point - from, way) / dot(way, way), 0.0f, 1.0f);
        nearest = std::min(nearest, distance(point, from + way * share));
    }
    return nearest - solid.half.x;
}

float Distance(const Solid& solid, vec3 point)
{
    if (!solid.bow.empty())
        return DistanceToBow(solid.toLocal * vec4(point, 1), solid);

    // Straighten the slab: undo its place, its taper and its lean.
    vec3 local = solid.toLocal * vec4(point, 1);
    const float height = solid.half.y * solid.stretch.y;
    const float rise = clamp((local.y / height + 1) / 2, 0.0f, 1.0f);
    // The lower limit keeps a top scale of 0 from causing a division by zero.
    const vec2 taper = max(mix(vec2(1), solid.topScale, rise), vec2(0.05f));
    local.x = (local.x - solid.lean.x * rise) / taper.x;
    local.z = (local.z - solid.lean.y * rise) / taper.y;
    // Dividing by a taper below 1 magnifies distances: at 0.5 a gap of 0.1 measures 0.2, and this
    // factor brings it back to 0.1.
    const float shrunk = std::min({1.0f, taper.x, taper.y});

    if (solid.stretch != vec3(1))
        return DistanceToBall(local, solid.stretch) * shrunk;

    const vec2 beside = abs(vec2(local.x, local.z)) - vec2(solid.half.x, solid.half.z) + solid.cornerRadius;
    const float radius = solid.cornerRadius + Folds::Lift(solid, {local.x, local.z}, rise);
    const float outline = std::min(std::max(beside.x, beside.y), 0.0f) + length(max(beside, vec2(0))) - radius;
    const float edge = local.y < 0 ? solid.bottomEdge : solid.topEdge;
    const vec2 out{outline + edge, abs(local.y) - solid.half.y + edge};
    const float slab = std::min(std::max(out.x, out.y), 0.0f) + length(max(out, vec2(0))) - edge;
    if (solid.wall == 0)
        return slab * shrunk;

    // The pot is the slab without a top. What lies deeper in it than the wall is cut out: with a
    // wall of 0.01 and no taper, a point 0.03 deep gets at least 0.02 and so counts as outside.
    const vec2 outOfPot{outline + solid.bottomEdge, -local.y - solid.half.y + solid.bottomEdge};
    const float pot =
        std::min(std::max(outOfPot.x, outOfPot.y), 0.0f) + length(max(outOfPot, vec2(0))) - solid.bottomEdge;
    return std::max(slab, -pot - solid.wall) * shrunk;
}

float DistanceAtLeast(const Solid& solid, vec3 point)
{
    // Must not exceed the real distance, or FindSurface would skip a solid that is nearer.
    const vec3 out = abs(point - solid.middle) - solid.extent;
    return std::max({out.x, out.y, out.z});
}

std::optional<SurfacePoint> FindSurface(const std::vector<Solid>& solids, vec3 from, vec3 direction)
{
    const auto distance = [&solids](vec3 point)
    {
        float nearest = 1e9f;
        for (const Solid& solid : solids)
            if (DistanceAtLeast(solid, point) < nearest)
                nearest = std::min(nearest, Distance(solid, point));
        return nearest;
    };

    float along = 0;
    // The direction needs length 1 for this to be a distance. The search gives up after 90 steps
    // or 3 units.
    for (int step = 0; step < 90 && along < 3; ++step)
    {
        const vec3 point = from + direction * along;
        const float free = distance(point);
        // A start inside a solid is a hit at once, since the distance there is negative.
        if (free < 0.0004f)
        {
            // Differences over 0.004 to each side show where the distance grows fastest, which is
            // straight away from the surface.
            const vec3 x{0.004f, 0, 0}, y{0, 0.004f, 0}, z{0, 0, 0.004f};
            const vec3 slope{distance(point + x) - distance(point - x), distance(point + y) - distance(point - y),
                             distance(point + z) - distance(point - z)};
            return SurfacePoint{point, normalize(slope)};
        }
        along += free * 0.8f;  // stretched balls report a little too much
    }
    return {};
}

mat4 Turn(vec3 degrees) { return mat4_cast(RotationOf(degrees)); }
