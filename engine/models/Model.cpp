#include "engine/models/Model.h"

#include "engine/models/CornerDarkening.h"
#include "engine/models/SolidMesh.h"

#include <algorithm>

using namespace glm;

namespace
{
struct Level
{
    float detail;
    float smallestPart;  // radius in metres; smaller ones are left out
};
}

static constexpr Level LevelsOfDetail[Model::Levels] = {{1, 0}, {0.33f, 0.03f}, {0.1f, 0.05f}};

static std::vector<ContactShadow> ContactShadows(const std::vector<Solid>& solids)
{
    std::vector<ContactShadow> contacts;
    vec2 low(1e9f), high(-1e9f);
    float covered = 0;
    for (const Solid& solid : solids)
    {
        if (!solid.darkensOthers || solid.middle.y > 1.3f)
            continue;  // roofs and signs are too high to darken the floor
        const vec2 middle{solid.middle.x, solid.middle.z}, half{solid.extent.x, solid.extent.z};
        const bool touchesFloor = solid.middle.y - solid.extent.y < 0.06f;
        const bool isBroad = half.x * half.y > 1;
        low = min(low, middle - half);
        high = max(high, middle + half);
        covered += 4 * half.x * half.y;
        if (touchesFloor && !isBroad)
            contacts.push_back({middle, half * 0.95f});
    }
    const float area = (high.x - low.x) * (high.y - low.y);
    const bool isOpen = area > 1 && covered < 0.4f * area;  // a gate: within it is as light as outside
    if (high.x > low.x && !isOpen)
        contacts.push_back({(low + high) / 2.0f, (high - low) * 0.45f, 0.15f, 0.28f, 0.42f});
    return contacts;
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

Model BuildModel(const Assembly& assembly, const PaintBook& paints, PaintWords& words, const ModelSettings& settings)
{
    Model model;
    model.texts = assembly.texts;
    model.lamps = assembly.lamps;
    model.steams = assembly.steams;

    vec3 low(1e9f), high(-1e9f);
    std::vector<Solid> opaque;
    for (const Solid& solid : assembly.solids)
    {
        low = min(low, solid.middle - solid.extent);
        high = max(high, solid.middle + solid.extent);
        if (paints.Mix(solid.paint).opacity < 1)
            AddSolid(solid, words.NumberOf(solid.paint), 1, model.glass);
        else
            opaque.push_back(solid);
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

    const bool stands = settings.canStand && low.y > -0.02f;
    if (stands)
        model.contacts = ContactShadows(opaque);

    const size_t ownSolids = opaque.size();
    opaque.insert(opaque.end(), settings.neighbours.begin(), settings.neighbours.end());
    CornerDarkening darkening(opaque, stands);
    for (size_t i = 0; i < ownSolids; ++i)
    {
        const Solid& solid = opaque[i];
        const uint8_t paint = words.NumberOf(solid.paint);
        AddDarkened(model, darkening, &solid, solid.corners, settings.keepsSmallParts ? 1 : solid.radius,
                    [&](Mesh& mesh, int level) { AddSolid(solid, paint, LevelsOfDetail[level].detail, mesh); });
    }
    for (const Sticker& sticker : assembly.stickers)
    {
        const uint8_t paint = words.NumberOf(sticker.paint), softPaint = words.NumberOf(sticker.softPaint);
        AddDarkened(model, darkening, nullptr, 1, 1,
                    [&](Mesh& mesh, int level) { AddSticker(sticker, paint, softPaint, level == 0, mesh); });
    }
    for (Mesh* mesh : {&model.solid[0], &model.solid[1], &model.solid[2], &model.glass})
    {
        mesh->vertices.shrink_to_fit();
        mesh->triangles.shrink_to_fit();
    }
    return model;
}
