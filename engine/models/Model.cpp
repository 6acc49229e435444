#include "engine/models/Model.h"

#include "engine/models/CornerDarkening.h"
#include "engine/models/SolidMesh.h"

#include <algorithm>
#include <span>

using namespace glm;

namespace
{
struct Level
{
    float detail;
    float smallestPart;  // radius in metres; smaller ones are left out
};
}

// The second one is what phones show close up, so it has the eyes of a cat, and ants.
static constexpr Level LevelsOfDetail[Model::Levels] = {{1, 0}, {0.33f, 0.01f}, {0.1f, 0.05f}};
static constexpr float SmallestTouched = 0.03f;  // nobody bumps into less

/// How round something is, seen from above: 0 = a square, 1 = a circle.
static float Roundness(const Solid& solid) { return solid.cornerRadius / std::min(solid.half.x, solid.half.z); }

static ContactShadow ShadowOf(vec2 middle, vec2 half, float roundness, ContactShadow shadow)
{
    // That of a square shows at the corners. A round one has none and must reach out a little.
    shadow.middle = middle;
    shadow.half = shadow.half * half + roundness * min(half * 0.17f, vec2(0.03f));
    shadow.cornerRadius = std::max(shadow.cornerRadius, roundness * std::min(shadow.half.x, shadow.half.y));
    return shadow;
}

/// Does nothing reach into the corners of that rectangle?
static bool IsRound(const std::vector<Solid>& solids, vec2 middle, vec2 half)
{
    const auto fillsCorner = [&](const Solid& solid)
    {
        for (const vec2 corner : {vec2(0.8f), vec2(0.8f, -0.8f), vec2(-0.8f, 0.8f), vec2(-0.8f)})
        {
            const vec2 spot = middle + corner * half;
            const vec3 point{spot.x, solid.middle.y, spot.y};
            if (DistanceAtLeast(solid, point) < 0 && Distance(solid, point) < 0)
                return true;
        }
        return false;
    };
    return std::ranges::none_of(solids, fillsCorner);
}

static std::vector<ContactShadow> ContactShadows(std::vector<Solid> solids)
{
    // Roofs and signs are too high to darken the floor.
    std::erase_if(solids, [](const Solid& solid) { return !solid.darkensOthers || solid.middle.y > 1.3f; });

    std::vector<ContactShadow> contacts;
    vec2 low(1e9f), high(-1e9f);
    float covered = 0;
    for (const Solid& solid : solids)
    {
        const vec2 middle{solid.middle.x, solid.middle.z}, half{solid.extent.x, solid.extent.z};
        const bool touchesFloor = solid.middle.y - solid.extent.y < 0.06f;
        const bool isBroad = half.x * half.y > 1;
        low = min(low, middle - half);
        high = max(high, middle + half);
        covered += half.x * half.y;
        if (touchesFloor && !isBroad)
            contacts.push_back(ShadowOf(middle, half, Roundness(solid), {.half = vec2(0.95f)}));
    }
    if (high.x > low.x)
    {
        const vec2 middle = (low + high) / 2.0f, half = (high - low) / 2.0f;
        // Flowers far apart have none in common, and under a gate it is as light as outside.
        const float share = clamp(2.5f * covered / (half.x * half.y) - 1, 0.0f, 1.0f);
        contacts.push_back(
            ShadowOf(middle, half, IsRound(solids, middle, half) ? 1 : 0,
                     {.half = vec2(0.9f), .cornerRadius = 0.15f, .softness = 0.28f, .strength = 0.42f * share}));
    }
    return contacts;
}

/// Takes out what lies inside bigger solids, from that corner of a triangle on.
static void DropHidden(Mesh& mesh, size_t firstCorner, const Solid& self, std::span<const Solid> solids)
{
    constexpr float big = 0.09f, flattened = 0.005f;  // meshes are a little smaller than what they stand for
    const auto isInside = [](const Solid& cover, vec3 point)
    {
        const float deep = flattened + cover.folds.depth / 2;
        return DistanceAtLeast(cover, point) < -deep && Distance(cover, point) < -deep;
    };
    std::vector<uint32_t>& corners = mesh.triangles;
    size_t kept = firstCorner;
    for (size_t i = firstCorner; i < corners.size(); i += 3)
    {
        const vec3 a = mesh.vertices[corners[i]].position, b = mesh.vertices[corners[i + 1]].position,
                   c = mesh.vertices[corners[i + 2]].position;
        const auto hides = [&](const Solid& cover)
        {
            return &cover != &self && cover.radius > big && isInside(cover, a) && isInside(cover, b)
                   && isInside(cover, c) && isInside(cover, (a + b + c) / 3.0f);
        };
        if (std::ranges::none_of(solids, hides))
            kept = std::copy_n(&corners[i], 3, corners.begin() + kept) - corners.begin();
    }
    corners.resize(kept);
}

/// What the breeze and the sun find at those vertices.
static void Expose(Mesh& mesh, size_t firstVertex, const Sway& sway, bool throwsShadow)
{
    constexpr float unit = 0.0002f;
    for (Vertex& vertex : std::span(mesh.vertices).subspan(firstVertex))
    {
        vertex.sway = static_cast<uint8_t>(std::min(sway.At(vertex.position.y) / unit, 255.0f));
        vertex.shadow = throwsShadow;
    }
}

/// To what is only touched.
template <typename AddShape> static void AddPlain(Model& model, float radius, AddShape addShape)
{
    constexpr int level = 1;
    if (radius >= SmallestTouched)
        addShape(model.solid[level], level);
}

/// Adds one shape to the meshes of all levels. Corners are only looked at in the finest, and in the coarsest one large
/// shapes have no vertices for them.
template <typename AddShape>
static void AddDarkened(Model& model, CornerDarkening& darkening, const Solid* self, float strength, float radius,
                        AddShape addShape)
{
    Mesh& finest = model.solid.front();
    const size_t first = finest.vertices.size();
    for (int level = 0; level < Model::Levels; ++level)
    {
        if (radius < LevelsOfDetail[level].smallestPart)
            break;
        Mesh& mesh = model.solid[level];
        const size_t firstHere = mesh.vertices.size(), firstTriangle = mesh.TriangleCount();
        const bool isCoarsest = level == Model::Levels - 1;
        addShape(mesh, level);
        if (level == 0)
            darkening.Darken(mesh, firstHere, self, strength);
        else if (!isCoarsest || radius <= 1)
            CornerDarkening::CopyDarkness(finest, first, mesh, firstHere);
        if (!isCoarsest && self && self->grid > 0)
            darkening.KeepInCorners(mesh, firstTriangle, strength);
    }
}

/// The box and the ball around it. Tells how low it reaches.
static float Measure(const Assembly& assembly, Model& model)
{
    vec3 low(1e9f), high(-1e9f);
    for (const Solid& solid : assembly.solids)
    {
        low = min(low, solid.middle - solid.extent);
        high = max(high, solid.middle + solid.extent);
    }
    for (const Sticker& sticker : assembly.stickers)
        for (const Sticker::Point& point : sticker.points)
        {
            low = min(low, point.spot.position);
            high = max(high, point.spot.position);
        }
    if (high.x >= low.x)  // it is not empty
    {
        model.middle = (low + high) / 2.0f;
        model.half = (high - low) / 2.0f;
        model.radius = length(model.half);
    }
    return low.y;
}

static void AddGlass(const Solid& solid, uint8_t paint, Mesh& glass)
{
    const size_t firstVertex = glass.vertices.size();
    AddSolid(solid, paint, 1, glass);
    Expose(glass, firstVertex, solid.sway, solid.throwsShadow);
}

// What AddDarkened and AddPlain add to the mesh of each level.

/// Without what lies inside the covers.
static auto ShapeOf(const Solid& solid, std::span<const Solid> covers, PaintWords& words)
{
    return [&solid, covers, paint = words.NumberOf(solid.paint)](Mesh& mesh, int level)
    {
        const size_t firstCorner = mesh.triangles.size(), firstVertex = mesh.vertices.size();
        Solid seen = solid;
        if (level > 0)
            seen.folds = {};
        AddSolid(seen, paint, LevelsOfDetail[level].detail, mesh);
        Expose(mesh, firstVertex, solid.sway, solid.throwsShadow);
        if (level == 0 && !covers.empty())
            DropHidden(mesh, firstCorner, solid, covers);
    };
}

static auto ShapeOf(const Sticker& sticker, PaintWords& words)
{
    const uint8_t paint = words.NumberOf(sticker.paint), softPaint = words.NumberOf(sticker.softPaint);
    return [&sticker, paint, softPaint](Mesh& mesh, int level)
    {
        const size_t firstVertex = mesh.vertices.size();
        AddSticker(sticker, paint, softPaint, level == 0, mesh);
        Expose(mesh, firstVertex, sticker.sway, true);
    };
}

Model BuildModel(const Assembly& assembly, const PaintBook& paints, PaintWords& words, const ModelSettings& settings)
{
    Model model;
    model.texts = assembly.texts;
    model.lamps = assembly.lamps;
    model.steams = assembly.steams;
    const float lowest = Measure(assembly, model);

    std::vector<Solid> opaque;
    for (const Solid& solid : assembly.solids)
        if (paints.Mix(solid.paint).opacity < 1)
            AddGlass(solid, words.NumberOf(solid.paint), model.glass);
        else
            opaque.push_back(solid);

    const bool isSeen = settings.use == ModelUse::Seen;
    const bool stands = isSeen && settings.canStand && lowest > -0.02f;
    if (stands)
        model.contacts = ContactShadows(opaque);

    const size_t ownSolids = opaque.size();
    opaque.insert(opaque.end(), settings.neighbours.begin(), settings.neighbours.end());
    CornerDarkening darkening(opaque, stands);
    const auto add = [&](const Solid* self, float strength, float radius, const auto& addShape)
    {
        if (isSeen)
            AddDarkened(model, darkening, self, strength, radius, addShape);
        else
            AddPlain(model, radius, addShape);
    };
    const std::span<const Solid> own = std::span(opaque).first(ownSolids);
    const std::span<const Solid> covers = settings.dropsHidden ? own : std::span<const Solid>();
    for (const Solid& solid : own)
        add(&solid, solid.corners, settings.keepsSmallParts ? 1 : solid.radius, ShapeOf(solid, covers, words));
    for (const Sticker& sticker : assembly.stickers)
        add(nullptr, 1, 1, ShapeOf(sticker, words));

    for (Mesh* mesh : {&model.solid[0], &model.solid[1], &model.solid[2], &model.glass})
    {
        mesh->vertices.shrink_to_fit();
        mesh->triangles.shrink_to_fit();
    }
    return model;
}
