/*
 * Lays a flat shape onto solids and copies the result into a mesh. StickerOutline draws the shape
 * around its middle, and PressSticker casts that middle and then ring after ring of the outline
 * along the aim, giving up if a single point misses. The points are kept in this order, middle
 * first and rim last, and both the triangles and AddSticker count on it.
 */
#include "engine/models/Sticker.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>

using namespace glm;

static std::vector<vec2> StickerOutline(const RecipePart& part, float spin)
{
    const vec2 half = vec2(part.size) * 0.5f;
    std::vector<vec2> outline;
    if (part.round)
    {
        // A radius larger than half the size would put the corner middles on the wrong side.
        const float radius = std::min({*part.round, half.x, half.y});
        const vec2 corners[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
        for (int quarter = 0; quarter < 4; ++quarter)
            for (int i = 0; i <= 4; ++i)
            {
                const float angle = (quarter + i / 4.0f) * half_pi<float>();
                outline.push_back(corners[quarter] * (half - radius) + radius * vec2(cos(angle), sin(angle)));
            }
    }
    else
        for (int i = 0; i < part.sides; ++i)
        {
            const float angle = i * two_pi<float>() / part.sides;
            outline.push_back(half * vec2(cos(angle), sin(angle)));
        }

    const float turn = radians(spin);
    for (vec2& point : outline)
    {
        // Points above the middle are pushed down onto it rather than removed, so the number of
        // points stays the same.
        if (part.isHalf)
            point.y = std::min(point.y, 0.0f);
        // The width goes from full at the bottom to top.x at the top: with a top.x of 0.5, a point
        // at y = 0 keeps 0.75 of its x. The turn comes last, so that this follows the shape's own
        // up.
        point.x *= mix(1.0f, part.top.x, (point.y / half.y + 1) / 2);
        point = {point.x * cos(turn) - point.y * sin(turn), point.x * sin(turn) + point.y * cos(turn)};
    }
    return outline;
}

std::optional<Sticker> PressSticker(const RecipePart& part, const StickerAim& aim, float spin,
                                    const std::vector<Solid>& solids)
{
    Sticker sticker;
    const auto press = [&](vec2 point, float lift, bool isSoft)
    {
        const auto spot = FindSurface(solids, aim.from + aim.right * point.x + aim.up * point.y, aim.direction);
        if (spot)
            sticker.points.push_back({{spot->position + spot->normal * lift, spot->normal}, isSoft});
        return spot.has_value();
    };

    // From the middle outwards; the last ring dips below the surface, so no gap can show.
    struct Ring
    {
        float size;
        float lift;
        bool isSoft;
    };
    const float widest = std::max(part.size.x, part.size.y) / 2;
    const bool hasSoftRim = !part.softPaint.empty();
    std::vector<Ring> rings;
    if (widest >= 0.03f)
        rings.push_back({0.55f, part.lift, false});  // bends with the surface
    rings.push_back({1, hasSoftRim ? part.lift * 0.2f : part.lift, hasSoftRim});
    // Reaches 0.0015 further out than the shape at its widest, whatever the size: with a `widest`
    // of 0.03 the ring is 1.05 times as large.
    rings.push_back({1 + 0.0015f / widest, -0.002f, hasSoftRim});

    const std::vector<vec2> outline = StickerOutline(part, spin);
    if (!press({0, 0}, part.lift, false))
        return {};
    for (const Ring& ring : rings)
        for (vec2 point : outline)
            if (!press(point * ring.size, ring.lift, ring.isSoft))
                return {};

    const uint32_t around = outline.size();
    sticker.rimPoints = around;
    for (uint32_t i = 0; i < around; ++i)
    {
        const uint32_t here = 1 + i, next = 1 + (i + 1) % around;
        sticker.triangles.insert(sticker.triangles.end(), {0, here, next});
        // Joins each ring to the next and stops before the last. Three rings of 20 make 61 points,
        // so row takes 0 and 20.
        for (uint32_t row = 0; row + around < sticker.points.size() - 1; row += around)
        {
            const uint32_t a = row + here, b = row + next;
            sticker.triangles.insert(sticker.triangles.end(), {a, b, b + around, a, b + around, a + around});
        }
    }
    return sticker;
}

void AddSticker(const Sticker& sticker, uint8_t paint, uint8_t softPaint, bool hasRim, Mesh& mesh)
{
    const uint32_t first = mesh.vertices.size();
    // The rim points are the last, so a smaller count leaves them out without changing the other
    // indices. Triangles that touch them are skipped below.
    const size_t count = sticker.points.size() - (hasRim ? 0 : sticker.rimPoints);
    for (size_t i = 0; i < count; ++i)
    {
        const Sticker::Point& point = sticker.points[i];
        Vertex vertex;
        vertex.position = point.spot.position;
        vertex.normal = point.spot.normal;
        vertex.paint = point.isSoft ? softPaint : paint;
        mesh.vertices.push_back(vertex);
    }
    for (size_t i = 0; i < sticker.triangles.size(); i += 3)
    {
        const uint32_t* corners = &sticker.triangles[i];
        if (std::max({corners[0], corners[1], corners[2]}) < count)
            AddTriangle(mesh, first + corners[0], first + corners[1], first + corners[2]);
    }
}
