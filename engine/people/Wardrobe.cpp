/*
 * Turns data about clothes, faces and colours into meshes for the parts of a body, and dresses
 * people in them. Read has to come first: it fills the tables that everything later looks things
 * up in, also the builds that run in the background. Order starts those builds and says whether
 * they are done, while Dress goes the same way through OrderOutfits and OrderPart, then waits and
 * adds size and paints. Meshes stay in one map, under the part and the pieces that show on it, so
 * equal clothes are built once.
 */
#include "engine/people/Wardrobe.h"

#include "engine/base/Background.h"
#include "engine/data/DataNode.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

using namespace glm;

static const std::string Base = "base", UsualFace = "smile";
// In the order of BodyPart, because an index here is cast to the enum and back: "fore" is at 4, as
// is BodyPart::Fore.
static constexpr const char* PartNames[] = {"hips", "body", "head", "arm", "fore", "leg", "shin", "foot", "right-foot"};

// Dress mixes one paint for each word on this list, in its order, so the paints of all pieces and
// faces are gathered while reading, before anybody is dressed.
static void CollectPaints(const Recipe& recipe, PaintWords& words)
{
    for (const RecipePart& part : recipe)
    {
        for (const std::string& paint : part.paint)
            words.NumberOf(paint);
        if (!part.softPaint.empty())
            words.NumberOf(part.softPaint);
    }
}

static std::optional<BodyPart> PartCalled(const std::string& name)
{
    const auto found = std::find(std::begin(PartNames), std::end(PartNames), name);
    if (found == std::end(PartNames))
        return {};
    return static_cast<BodyPart>(found - std::begin(PartNames));
}

Wardrobe::~Wardrobe()
{
    // The builds hold a pointer to this wardrobe and read its members, which are destroyed only
    // after this body has ended.
    for (const auto& [name, model] : parts)
        model.wait();  // it is being made from what is here
}

// The order matters: recipes are checked against the paints and usual colours, and faces need the
// head of the base piece.
void Wardrobe::Read(const DataNode& data, const PaintBook& paintBook)
{
    data.AllowOnly({"colors", "steps", "pieces", "features", "faces"});
    // Only the address is kept, and later builds and Dress use it, so the book has to outlive the
    // wardrobe.
    paints = &paintBook;
    usualColors = data["colors"].Texts();
    for (const auto& [piece, length] : data["steps"].Fields())
        stepLengths[piece] = length.Number(1);
    for (const auto& [name, piece] : data["pieces"].Fields())
        pieces[name] = ReadPiece(piece);

    // Without these nobody could be drawn.
    if (Recipe& head = pieces[Base].recipes[BodyPart::Head]; head.empty())
    {
        data.Report("needs a piece called base, with a head");
        // One part with default values, so that ReadFaces can take the first one. The lookup above
        // has already made the base piece if there was none, and Neighbours relies on finding it.
        head.emplace_back();
    }
    ReadFaces(data["faces"], data["features"]);
    // Adds an empty model only if the name is missing, so Face can always fall back on it after
    // reading.
    if (faces.try_emplace(UsualFace).second)
        data.Report("needs a face called smile");
}

Wardrobe::Piece Wardrobe::ReadPiece(const DataNode& data)
{
    Piece piece;
    for (const auto& [name, value] : data.Fields())
        if (const auto part = PartCalled(name))
        {
            CheckRecipe(value, {}, *paints, usualColors);
            piece.recipes[*part] = ReadRecipe(value);
            CollectPaints(piece.recipes[*part], words);
        }
        else if (name != "hides")
            value.Report("is no part of the body");

    for (const DataNode& hidden : data["hides"].Items())
        if (const auto part = PartCalled(hidden.Text()))
            piece.hides.push_back(*part);
        else
            hidden.Report("is no part of the body");
    return piece;
}

void Wardrobe::ReadFaces(const DataNode& faceData, const DataNode& featureData)
{
    RecipeBook features;
    ReadRecipeBook(featureData, features);
    for (const auto& [name, feature] : featureData.Fields())
    {
        CheckRecipe(feature, features, *paints, usualColors);
        CollectPaints(features[name], words);
    }

    // Every face is pressed onto the same skull: the first solid of the head.
    const RecipePart skull = pieces[Base].recipes[BodyPart::Head].front();
    for (const auto& [name, entry] : faceData.Fields())
    {
        CheckRecipe(entry, features, *paints, usualColors);
        Recipe face = ReadRecipe(entry);
        CollectPaints(face, words);
        // It goes in front so that its solid comes out first. Below, that solid is taken out of
        // the mesh again and handed on as a neighbour only.
        face.insert(face.begin(), skull);

        Assembly assembly;
        Assemble(face, features, assembly);
        const std::vector<Solid> neighbours = {assembly.solids.front()};
        assembly.solids.erase(assembly.solids.begin());
        faces[name] = BuildModel(assembly, *paints, words,
                                 {.canStand = false, .keepsSmallParts = true, .neighbours = neighbours});
    }
}

/// Where a part is when somebody stands straight, from the hips.
static vec3 RestingPlace(const Joints& joints, BodyPart part)
{
    // Offsets add up along a limb. With the default joints a forearm is at (0.112, 0.173, 0) and a
    // foot at (0.06, -0.34, 0).
    switch (part)
    {
    case BodyPart::Head: return joints.neck;
    case BodyPart::Arm: return joints.shoulder;
    case BodyPart::Fore: return joints.shoulder + joints.elbow;
    case BodyPart::Leg: return joints.leg;
    case BodyPart::Shin: return joints.leg - vec3(0, joints.thigh, 0);
    case BodyPart::Foot: return joints.leg - vec3(0, joints.thigh + joints.shin, 0);
    default: return vec3(0);
    }
}

/// The rest of a plain body, seen from one part: a chin darkens the chest, arms darken the sides.
/// Limbs have none, for one mesh serves the right and the left.
std::vector<Solid> Wardrobe::Neighbours(BodyPart self) const
{
    if (self != BodyPart::Hips && self != BodyPart::Body && self != BodyPart::Head)
        return {};
    std::vector<Solid> neighbours;
    for (const auto& [part, recipe] : pieces.at(Base).recipes)
    {
        if (part == self)
            continue;
        Assembly assembly;
        Assemble(recipe, {}, assembly);
        // From the part that looks to the part that is seen: for the head, an arm is at (0.112,
        // -0.054, 0).
        const vec3 place = RestingPlace(joints, part) - RestingPlace(joints, self);
        // Joints hold one side only, so whatever lies off the middle is there twice. Turning x
        // round gives the other side because the parts let through above all lie in the middle
        // themselves.
        const bool isPair = RestingPlace(joints, part).x != 0;
        for (Solid solid : assembly.solids)
        {
            // Kept aside so that the second copy starts from the solid's own place and not from
            // the first copy's.
            const mat4 own = solid.place;
            Place(solid, translate(mat4(1), place) * own);
            neighbours.push_back(solid);
            if (isPair)
            {
                Place(solid, translate(mat4(1), place * vec3(-1, 1, 1)) * own);
                neighbours.push_back(solid);
            }
        }
    }
    return neighbours;
}

// Gives null if nothing shows on this part. All names must be known pieces, or the lookup throws.
const std::shared_future<Model>* Wardrobe::OrderPart(BodyPart part, const std::vector<std::string>& wear)
{
    std::vector<std::string> seen;
    bool isBaseHidden = false;
    for (const std::string& name : wear)
    {
        const Piece& piece = pieces.at(name);
        isBaseHidden |= std::find(piece.hides.begin(), piece.hides.end(), part) != piece.hides.end();
        if (piece.recipes.count(part))
            seen.push_back(name);
    }
    // Only the plain body gives way, and only after all pieces were asked, as it comes first in
    // the list. Other clothes on the same part stay.
    if (isBaseHidden)
        std::erase(seen, Base);
    if (seen.empty())
        return nullptr;

    // Pieces without a recipe for this part are left out of the key, so a hat does not make a new
    // body. A coat over the base gives "body+base+coat", or "body+coat" if it hides the body.
    std::string key = PartNames[static_cast<size_t>(part)];
    for (const std::string& name : seen)
        key += "+" + name;
    std::shared_future<Model>& model = parts[key];
    // A new entry is not valid yet, so each key is built once. The list is captured by value, for
    // the build may outlast this call. Addresses in a std::map stay good when others are added, so
    // the one returned can be kept.
    if (!model.valid())
        model = Background::Run([this, part, seen] { return BuildPart(part, seen); });
    return &model;
}

// Runs in the background and changes no member. OrderPart has already picked pieces with a recipe
// for this part, so the lookups succeed.
Model Wardrobe::BuildPart(BodyPart part, const std::vector<std::string>& wear) const
{
    Recipe all;
    for (const std::string& name : wear)
    {
        const Recipe& recipe = pieces.at(name).recipes.at(part);
        all.insert(all.end(), recipe.begin(), recipe.end());
    }
    Assembly assembly;
    Assemble(all, {}, assembly);
    PaintWords known = words;  // all that clothes can ask for
    return BuildModel(assembly, *paints, known,
                      {.canStand = false, .dropsHidden = true, .neighbours = Neighbours(part)});
}

BodySize Wardrobe::SizeOf(const PersonLook& look) const
{
    BodySize size{look.tall, look.wide, look.head};
    // The shortest step wins: 0.8 and 0.6 give 0.6. Lengths above 1 change nothing, since it
    // starts at 1.
    for (const std::string& piece : look.wear)
        if (const auto step = stepLengths.find(piece); step != stepLengths.end())
            size.stepLength = std::min(size.stepLength, step->second);
    return size;
}

Wardrobe::Outfits Wardrobe::OrderOutfits(const PersonLook& look)
{
    std::vector<std::string> standing{Base}, seated{Base};
    for (const std::string& name : look.wear)
    {
        // Unknown clothes are skipped here, which keeps the lookups in OrderPart from throwing.
        if (!pieces.contains(name))
            continue;
        const std::string folded = name + "-sit";
        standing.push_back(name);
        // "skirt" becomes "skirt-sit" for sitting if there is such a piece. Where nothing folds,
        // both lists give the same keys and share their meshes.
        seated.push_back(pieces.contains(folded) ? folded : name);
    }
    Outfits outfits;
    for (size_t part = 0; part < outfits.standing.size(); ++part)
    {
        outfits.standing[part] = OrderPart(static_cast<BodyPart>(part), standing);
        outfits.seated[part] = OrderPart(static_cast<BodyPart>(part), seated);
    }
    return outfits;
}

bool Wardrobe::Order(const PersonLook& look)
{
    const Outfits outfits = OrderOutfits(look);
    const auto isDone = [](const std::shared_future<Model>* part) { return !part || IsDone(*part); };
    return std::ranges::all_of(outfits.standing, isDone) && std::ranges::all_of(outfits.seated, isDone);
}

Person Wardrobe::Dress(const PersonLook& look)
{
    Person person;
    person.size = SizeOf(look);

    const Outfits outfits = OrderOutfits(look);
    // By now all parts are ordered, so waiting for one does not hold up the start of the next. The
    // pointers lead into this wardrobe's map, so a Person must not outlive it.
    const auto get = [](const std::shared_future<Model>* part) { return part ? &part->get() : nullptr; };
    std::ranges::transform(outfits.standing, person.standing.begin(), get);
    std::ranges::transform(outfits.seated, person.seated.begin(), get);

    person.colors = usualColors;
    // Own colours replace the usual ones slot by slot, before any paint is mixed from them.
    for (const auto& [slot, paint] : look.colors)
        person.colors[slot] = paint;
    for (const std::string& paint : words.words)
        person.paints.push_back(paints->Mix(paint, person.colors));
    return person;
}

const Model* Wardrobe::Face(const std::string& name) const
{
    const auto face = faces.find(name);
    return &(face == faces.end() ? faces.at(UsualFace) : face->second);
}
