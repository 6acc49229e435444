/*
 * Writes a recipe out into flat lists of solids, stickers, texts, lamps and steam. Add walks the
 * parts in order and spreads most of them into copies, and a recipe inside a recipe gets an
 * Assembler of its own that fills the same Assembly. Order matters: stickers and parts with a face
 * find only solids that are in base by then, and a sway moves only what its recipe has added so
 * far. Solids in base stand in the recipe's own space, those in the assembly in the outermost one.
 */
#include "engine/models/Assembly.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <span>

using namespace glm;

namespace
{
/// One of the copies that mirror, ring, repeat and hang ask for.
struct Copy
{
    // Picks the paint, going round the list: with two paints, numbers 0, 1, 2 take the first, the
    // second and the first again.
    int number;
    bool isMirrored;
    mat4 ringTurn;
    vec3 at;
    vec3 turn;
};

class Assembler
{
public:
    Assembler(const RecipeBook& recipes, Assembly& assembly, const std::vector<Solid>& base)
        : recipes(recipes), assembly(assembly), base(base)
    {
    }
    void Add(const Recipe& recipe, const mat4& place, const Slots& slots);

private:
    void AddShape(const RecipePart& part, const Copy& copy);
    void AddBow(const RecipePart& part, const Copy& copy);
    void AddStickers(const RecipePart& part);
    void AddRecipe(const RecipePart& part, const Copy& copy);
    void AddSway(const RecipePart& part);
    void AddPart(Solid solid, const RecipePart& part, int copyNumber, const mat4& partPlace);
    std::string PaintOf(const RecipePart& part, int number) const;
    std::optional<SurfacePoint> FindFace(const RecipePart& part, vec2 face) const;

    const RecipeBook& recipes;
    Assembly& assembly;
    std::vector<Solid> base;  // big enough to carry stickers: not noses, not locks of hair
    // Read when the Assembler is made, so these must stay declared after assembly. They keep
    // AddSway away from what other recipes added before.
    const size_t firstSolid = assembly.solids.size(), firstSticker = assembly.stickers.size(),
                 firstText = assembly.texts.size(), firstLamp = assembly.lamps.size();  // of this recipe
    mat4 place{1};
    Slots slots;
};
}

// Gives (2 if mirrored) * ring * repeat copies, so a ring or repeat of 0 gives none.
static std::vector<Copy> Copies(const RecipePart& part)
{
    std::vector<Copy> copies;
    for (int mirror = 0; mirror < (part.isMirrored ? 2 : 1); ++mirror)
        for (int ring = 0; ring < part.ring; ++ring)
            for (int i = 0; i < part.repeat; ++i)
            {
                vec3 at = part.at + part.step * static_cast<float>(i), turn = part.turn;
                if (part.hangSpan > 0)
                {
                    // Along a sagging rope: a parabola, each copy square to it.
                    const float along = part.repeat > 1 ? 2.0f * i / (part.repeat - 1) - 1 : 0;
                    // With 5 copies, a span of 2 and a sag of 0.4, x shifts by -1, -0.5, 0, 0.5, 1
                    // and y by 0, -0.3, -0.4, -0.3, 0. The turn is the parabola's slope there, in
                    // degrees as the recipe's turns are. A single copy hangs at the lowest point.
                    at += vec3(along * part.hangSpan / 2, -part.hangSag * (1 - along * along), 0);
                    turn.z += degrees(atan(4 * part.hangSag * along / part.hangSpan));
                }
                // Comes after the hanging, so the slope is mirrored too. Mirroring in x keeps a
                // turn about x and reverses those about y and z: (10, 20, 30) becomes (10, -20,
                // -30).
                if (mirror)
                {
                    at.x = -at.x;
                    turn = {turn.x, -turn.y, -turn.z};
                }
                const mat4 ringTurn = rotate(mat4(1), ring * two_pi<float>() / part.ring, vec3(0, 1, 0));
                copies.push_back({i + ring, mirror == 1, ringTurn, at, turn});
            }
    return copies;
}

/// A frame that stands on a surface: z points out of it, y stays up.
static mat4 OnSurface(const SurfacePoint& spot)
{
    // Needs a normal that does not point straight up or down, for then this product has no length
    // to normalize.
    const vec3 right = normalize(cross(vec3(0, 1, 0), spot.normal));
    const vec3 up = cross(spot.normal, right);
    return {vec4(right, 0), vec4(up, 0), vec4(spot.normal, 0), vec4(spot.position, 1)};
}

/// On which side of z the part is pressed on.
static float SideOf(const RecipePart& part) { return part.isFaceBehind ? -1 : 1; }

std::optional<SurfacePoint> Assembler::FindFace(const RecipePart& part, vec2 face) const
{
    // Looks from z = 1 towards -z, or from z = -1 towards +z for a face behind. The result is
    // empty if no solid of base is hit.
    return FindSurface(base, vec3(face, SideOf(part)), vec3(0, 0, -SideOf(part)));
}

std::string Assembler::PaintOf(const RecipePart& part, int number) const
{
    // The paint list must not be empty, as its size divides the number.
    return FillSlots(part.paint[number % part.paint.size()], slots);
}

void Assembler::AddPart(Solid solid, const RecipePart& part, int copyNumber, const mat4& partPlace)
{
    solid.paint = PaintOf(part, copyNumber);
    solid.corners = part.corners;
    solid.darkensOthers = part.darkensOthers;
    solid.throwsShadow = part.throwsShadow;
    solid.detail = part.detail;
    solid.grid = part.grid;

    // Placed twice: first in the recipe's space, for the copy that base keeps, then in the
    // outermost space for the assembly. A bow, or a solid with a radius of 0.09 or less, is still
    // built but carries nothing.
    Place(solid, partPlace);
    if (solid.radius > 0.09f && solid.bow.empty())
        base.push_back(solid);
    Place(solid, place * partPlace);
    assembly.solids.push_back(solid);
}

void Assembler::AddShape(const RecipePart& part, const Copy& copy)
{
    Solid solid = part.kind == PartKind::Box   ? MakeBox(part.size, part.round, part.edge)
                  : part.kind == PartKind::Rod ? MakeRod(part.size.x, part.size.y, part.edge)
                                               : MakeBall(part.size);
    if (part.wall > 0 && part.kind != PartKind::Ball)
        Hollow(solid, part.wall);
    solid.topScale = part.top;
    solid.lean = copy.isMirrored ? vec2(-part.lean.x, part.lean.y) : part.lean;
    solid.folds = part.folds;

    // On a face, "at" counts along the turned axes of the surface, z pointing out of it. Nothing
    // lifts the solid by half its height here, so without "at" its middle lies in the surface. If
    // no surface is found, the copy is left out.
    if (part.face)
    {
        const vec2 face = copy.isMirrored ? vec2(-part.face->x, part.face->y) : *part.face;
        if (const auto spot = FindFace(part, face))
            AddPart(solid, part, copy.number, OnSurface(*spot) * Turn(copy.turn) * translate(mat4(1), copy.at));
        return;
    }
    // "at" is the middle of the underside, and things turn about that point.
    const float rise = solid.half.y * solid.stretch.y;
    // Works from right to left: lifts the underside to zero, turns about it, moves to "at", then
    // goes round the ring. A box with a half height of 0.5 is lifted by 0.5 and stands on "at".
    AddPart(solid, part, copy.number,
            copy.ringTurn * translate(mat4(1), copy.at) * Turn(copy.turn) * translate(mat4(1), vec3(0, rise, 0)));
}

void Assembler::AddBow(const RecipePart& part, const Copy& copy)
{
    std::vector<vec3> points = part.points;
    if (points.empty())
        return;
    for (vec3& point : points)
    {
        // Each point is pressed on by its x and y, and its own z is dropped. The 0.001 keeps it
        // just off the surface. A point that meets no surface stays as written. Mirroring comes
        // last, so both sides use the surface found on the unmirrored one.
        if (part.face)
            if (const auto spot = FindFace(part, vec2(point) + *part.face))
                point = spot->position + spot->normal * 0.001f;
        if (copy.isMirrored)
            point.x = -point.x;
    }
    AddPart(MakeBow(points, part.size.x), part, copy.number,
            copy.ringTurn * translate(mat4(1), copy.at) * Turn(copy.turn));
}

void Assembler::AddStickers(const RecipePart& part)
{
    const auto press = [&](const StickerAim& aim, float spin, int number)
    {
        if (auto sticker = PressSticker(part, aim, spin, base))
        {
            sticker->paint = PaintOf(part, number);
            // Falls back on the paint just set above, so the two lines cannot change places.
            sticker->softPaint = part.softPaint.empty() ? sticker->paint : FillSlots(part.softPaint, slots);
            for (Sticker::Point& point : sticker->points)
            {
                // base is in the recipe's space, so the sticker is pressed there and its points
                // move to the outermost space afterwards.
                point.spot.position = vec3(place * vec4(point.spot.position, 1));
                point.spot.normal = normalize(mat3(place) * point.spot.normal);
            }
            assembly.stickers.push_back(*sticker);
        }
    };

    if (part.wrap)
    {
        const WrapRows& wrap = *part.wrap;
        for (int row = 0; row < wrap.rows; ++row)
            for (int column = 0; column < wrap.columns; ++column)
            {
                // Odd rows shift by half a column, like bricks: with 8 columns they start at 22.5
                // degrees instead of 0. Angle 0 faces +z. Three rows from 0 to 1 lie at 0, 0.5 and
                // 1, and a single row lies at the bottom.
                const bool isOdd = row % 2 == 1;
                const float angle = (column + (isOdd ? 0.5f : 0.0f)) * two_pi<float>() / wrap.columns;
                const float height = mix(wrap.bottom, wrap.top, wrap.rows > 1 ? row / (wrap.rows - 1.0f) : 0);
                const vec3 out{sin(angle), 0, cos(angle)};
                // Aims from one unit out towards the y axis. Column plus row makes a chequered
                // pattern of two paints.
                press({out + vec3(0, height, 0), -out, cross(vec3(0, 1, 0), out), {0, 1, 0}},
                      isOdd ? part.spin.y : part.spin.x, column + row);
            }
        return;
    }

    const vec2 face = part.face.value_or(vec2(0));
    const float side = SideOf(part);
    press({vec3(face, side), {0, 0, -side}, {side, 0, 0}, {0, 1, 0}}, part.spin.x, 0);
    // The sideways axis is reversed as well, so the second sticker is a mirror image and not just
    // a moved one.
    if (part.isMirrored)
        press({{-face.x, face.y, side}, {0, 0, -side}, {-side, 0, 0}, {0, 1, 0}}, part.spin.x, 0);
}

// The inner recipe learns nothing of mirroring: a mirrored copy gets a mirrored place and turn,
// but its shapes stay as they are.
void Assembler::AddRecipe(const RecipePart& part, const Copy& copy)
{
    Slots inner = slots;
    // Choices are filled from the outer slots, so one choice cannot refer to another of the same
    // part. Slots not named here pass on unchanged.
    for (const auto& [name, choice] : part.slots)
        inner[name] = FillSlots(choice, slots);
    const auto recipe = recipes.find(part.words);
    if (recipe == recipes.end())
        return;

    // Its stickers may land on what stands here already.
    const mat4 partPlace = copy.ringTurn * translate(mat4(1), copy.at) * Turn(copy.turn);
    // A copy, moved into the inner recipe's space. What the inner recipe adds to it does not come
    // back, so later stickers of this recipe cannot land on those solids.
    std::vector<Solid> innerBase = base;
    for (Solid& solid : innerBase)
        Place(solid, inverse(partPlace) * solid.place);
    Assembler(recipes, assembly, innerBase).Add(recipe->second, place * partPlace, inner);
}

/// What is in the recipe so far moves as one thing, or what hangs on a rope would leave it.
void Assembler::AddSway(const RecipePart& part)
{
    const std::span solids = std::span(assembly.solids).subspan(firstSolid);
    float low = 1e9f, high = -1e9f;
    for (const Solid& solid : solids)
    {
        low = std::min(low, solid.middle.y - solid.extent.y);
        high = std::max(high, solid.middle.y + solid.extent.y);
    }
    // Also the way out when there are no solids yet, as low and high then keep their starting
    // values.
    if (high <= low)
        return;
    // The sway grows evenly from size.x at the lowest point to size.y at the highest. From 0 to
    // 0.5 between heights 1 and 3, perMetre is 0.25 and atZero is -0.25, which gives 0 at 1 and
    // 0.5 at 3. Both are added, so sways of inner and outer recipes sum up.
    const float perMetre = (part.size.y - part.size.x) / (high - low);
    const auto sway = [&](auto& moved)
    {
        moved.sway.atZero += part.size.x - perMetre * low;
        moved.sway.perMetre += perMetre;
    };
    std::ranges::for_each(solids, sway);
    std::ranges::for_each(std::span(assembly.stickers).subspan(firstSticker), sway);
    std::ranges::for_each(std::span(assembly.texts).subspan(firstText), sway);
    std::ranges::for_each(std::span(assembly.lamps).subspan(firstLamp), sway);
}

void Assembler::Add(const Recipe& recipe, const mat4& recipePlace, const Slots& recipeSlots)
{
    place = recipePlace;
    slots = recipeSlots;
    for (const RecipePart& part : recipe)
    {
        // Stickers and sways are handled once per part, before any copies are made, so ring and
        // repeat do not act on them.
        if (part.kind == PartKind::Sticker)
        {
            AddStickers(part);
            continue;
        }
        if (part.kind == PartKind::Sway)
        {
            AddSway(part);
            continue;
        }
        for (const Copy& copy : Copies(part))
        {
            // Used by texts, lamps and steam. Its last column is the position.
            const mat4 spot = place * translate(mat4(1), copy.at) * Turn(copy.turn);
            switch (part.kind)
            {
            case PartKind::Bow: AddBow(part, copy); break;
            case PartKind::Recipe: AddRecipe(part, copy); break;
            case PartKind::Text:
                assembly.texts.push_back({FillSlots(part.words, slots), PaintOf(part, 0), vec3(0), part.size.x, spot});
                break;
            case PartKind::Lamp: assembly.lamps.push_back({vec3(spot[3]), part.size.x, part.power, part.halo}); break;
            case PartKind::Steam: assembly.steams.push_back({vec3(spot[3]), part.size.x}); break;
            default: AddShape(part, copy);
            }
        }
    }
}

void Assemble(const Recipe& recipe, const RecipeBook& recipes, Assembly& assembly)
{
    // Starts with no base and no slots. Calling it again with the same assembly appends to it.
    Assembler(recipes, assembly, {}).Add(recipe, mat4(1), {});
}
