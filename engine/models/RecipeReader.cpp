/*
 * Turns recipe data into lists of RecipePart and checks them. ReadPart takes one line through
 * ReadShape, ReadPlacing and ReadFinish, which fill different fields of the same part; mistakes
 * are reported on the node, and reading goes on. CheckRecipe and DropLoops look across recipes, so
 * they need a book that is already full. CheckRecipe only reports, while DropLoops changes the
 * book.
 */
#include "engine/data/DataNode.h"
#include "engine/models/Recipe.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>
#include <set>

/// The points of a bow that ends where it begins.
static std::vector<glm::vec3> Circle(float diameter)
{
    constexpr int corners = 8;
    std::vector<glm::vec3> points;
    for (int i = 0; i <= corners; ++i)
    {
        // The remainder makes the ninth point the same as the first, so the circle closes exactly.
        // A diameter of 2 starts and ends at (1, 0, 0).
        const float angle = i % corners * glm::two_pi<float>() / corners;
        points.push_back(glm::vec3(std::cos(angle), 0, std::sin(angle)) * (diameter / 2));
    }
    return points;
}

static void ReadShape(const DataNode& line, RecipePart& part)
{
    const std::pair<const char*, PartKind> kinds[] = {
        {"box", PartKind::Box},     {"rod", PartKind::Rod},   {"ball", PartKind::Ball}, {"bow", PartKind::Bow},
        {"hoop", PartKind::Bow},    {"text", PartKind::Text}, {"lamp", PartKind::Lamp}, {"sticker", PartKind::Sticker},
        {"steam", PartKind::Steam}, {"sway", PartKind::Sway}, {"use", PartKind::Recipe}};

    // Counts all matches instead of stopping at the first, so that a line with two shapes is
    // reported as well as one with none. Such a part stays in the recipe at its default size.
    int found = 0;
    const DataNode* shape = nullptr;
    for (const auto& [field, kind] : kinds)
        if (line.Has(field))
        {
            part.kind = kind;
            shape = &line[field];
            ++found;
        }
    if (found != 1)
    {
        line.Report("needs exactly one of box, rod, ball, bow, hoop, sticker, text, lamp, steam, sway, use");
        return;
    }

    switch (part.kind)
    {
    case PartKind::Box:
    case PartKind::Ball: part.size = shape->Triple(part.size); break;
    case PartKind::Rod:
    {
        const glm::vec2 rod = shape->Pair({1, 1});
        part.size = {rod.x, rod.y, rod.x};
        break;
    }
    case PartKind::Sticker: part.size = glm::vec3(shape->Pair({1, 1}), 0); break;
    case PartKind::Sway: part.size = glm::vec3(shape->Pair(), 0); break;
    case PartKind::Bow:
        for (const DataNode& point : shape->Items())
            part.points.push_back(point.Triple());
        // A hoop shares the kind of a bow, but its data is a single diameter, from which the
        // points are made.
        if (line.Has("hoop"))
            part.points = Circle(shape->Number());
        part.size = glm::vec3(line["thick"].Number(0.01f));
        break;
    case PartKind::Text:
    case PartKind::Recipe:
        part.words = shape->Text();
        part.size = glm::vec3(line["height"].Number(0.1f));
        break;
    case PartKind::Lamp:
    case PartKind::Steam: part.size = glm::vec3(shape->Number()); break;
    }
}

/// As many as somebody may want. More would keep the game waiting for ever.
static int ReadCount(const DataNode& data, int fallback)
{
    constexpr float most = 1000;
    const float count = data.Number(static_cast<float>(fallback));
    if (count < 0 || count > most)
        data.Report("must be between 0 and 1000");
    // Clamped before the cast, since a float beyond the range of int has no defined result there.
    // 5000 becomes 1000, -3 becomes 0, and 2.9 is cut to 2.
    return static_cast<int>(glm::clamp(count, 0.0f, most));
}

static void ReadPlacing(const DataNode& line, RecipePart& part)
{
    part.at = line["at"].Triple();
    part.turn = line["turn"].Triple();
    part.isMirrored = line["mirror"].Flag();
    part.ring = ReadCount(line["ring"], 1);
    if (line.Has("face"))
        part.face = line["face"].Pair();
    // Fills the same field as "face", and wins if a line has both.
    part.isFaceBehind = line.Has("back");
    if (part.isFaceBehind)
        part.face = line["back"].Pair();

    if (line.Has("repeat"))
    {
        // The count comes first, then the step: 4, 0.5, 0, 0 means four with a step of (0.5, 0,
        // 0).
        const DataNode& repeat = line["repeat"];
        part.repeat = ReadCount(repeat[0], 1);
        part.step = {repeat[1].Number(), repeat[2].Number(), repeat[3].Number()};
    }
    if (line.Has("hang"))
    {
        const glm::vec3 hang = line["hang"].Triple({1, 0, 0});
        // Read again through ReadCount for its limits. It replaces the count of "repeat" if both
        // are given.
        part.repeat = ReadCount(line["hang"][0], 1);
        part.hangSpan = hang.y;
        part.hangSag = hang.z;
    }
    if (line.Has("wrap"))
    {
        const DataNode& wrap = line["wrap"];
        part.wrap = WrapRows{ReadCount(wrap[0], 0), ReadCount(wrap[1], 0), wrap[2].Number(), wrap[3].Number()};
    }
}

static void ReadFinish(const DataNode& line, RecipePart& part)
{
    if (line["paint"].IsList())
    {
        // Drops the default white, or it would stay in front of the listed paints.
        part.paint.clear();
        for (const DataNode& paint : line["paint"].Items())
            part.paint.push_back(paint.Text());
    }
    else if (line.Has("paint"))
        part.paint = {line["paint"].Text("white")};
    if (part.paint.empty())
    {
        line["paint"].Report("is empty");
        part.paint = {"white"};
    }
    part.softPaint = line["soft"].Text();

    part.slots = line["slots"].Texts();
}

static RecipePart ReadPart(const DataNode& line)
{
    line.AllowOnly({"box",    "rod",   "ball",   "bow",   "hoop",  "sticker", "text",   "lamp",    "steam",
                    "use",    "thick", "height", "slots", "round", "edge",    "wall",   "top",     "lean",
                    "at",     "turn",  "face",   "back",  "folds", "wrap",    "mirror", "ring",    "repeat",
                    "hang",   "lift",  "sides",  "half",  "spin",  "paint",   "soft",   "corners", "darkens",
                    "detail", "grid",  "power",  "halo",  "sway",  "shadow"});
    RecipePart part;
    ReadShape(line, part);
    ReadPlacing(line, part);
    ReadFinish(line, part);

    if (line.Has("round"))
        part.round = line["round"].Number();
    // Stays unset if the field is missing. Without an edge MakeBox picks a usual one, which is not
    // the same as an edge of 0. A single number serves bottom and top.
    if (line.Has("edge"))
        part.edge = line["edge"].IsList() ? line["edge"].Pair() : glm::vec2(line["edge"].Number());
    part.wall = line["wall"].Number();
    part.top = line["top"].Pair(part.top);
    part.lean = line["lean"].Pair();
    part.folds = {ReadCount(line["folds"][0], 0), line["folds"][1].Number()};

    part.lift = line["lift"].Number(part.lift);
    part.sides = ReadCount(line["sides"], part.sides);
    part.isHalf = line["half"].Flag();
    part.spin = line["spin"].IsList() ? line["spin"].Pair() : glm::vec2(line["spin"].Number());

    part.corners = line["corners"].Number(part.corners);
    part.darkensOthers = line["darkens"].Flag(true);
    part.throwsShadow = line["shadow"].Flag(true);
    part.detail = ReadCount(line["detail"], 0);
    part.grid = line["grid"].Number(part.grid);
    part.power = line["power"].Number(part.power);
    part.halo = line["halo"].Number(part.halo);
    return part;
}

Recipe ReadRecipe(const DataNode& list)
{
    Recipe recipe;
    for (const DataNode& line : list.Items())
        recipe.push_back(ReadPart(line));
    return recipe;
}

void ReadRecipeBook(const DataNode& data, RecipeBook& book)
{
    // The first recipe of a name is kept. The second is still read, so mistakes in its lines are
    // reported too.
    for (const auto& [name, recipe] : data.Fields())
        if (!book.emplace(name, ReadRecipe(recipe)).second)
            recipe.Report("is the second recipe of that name");
}

void CheckRecipe(const DataNode& list, const RecipeBook& recipes, const PaintBook& paints, const Slots& slots)
{
    for (const DataNode& line : list.Items())
    {
        if (line.Has("use") && !recipes.count(line["use"].Text()))
            line["use"].Report("names an unknown recipe: " + line["use"].Text());

        const auto checkPaint = [&](const DataNode& words)
        {
            // A missing paint or a list is no text and passes here; the loop below checks the
            // items of a list.
            if (words.IsText() && !paints.Knows(words.Text(), slots))
                words.Report("names an unknown paint: " + words.Text());
        };
        checkPaint(line["paint"]);
        checkPaint(line["soft"]);
        for (const DataNode& words : line["paint"].Items())
            checkPaint(words);
    }
}

// Searches the recipes that a part leads to, depth first. A recipe enters the set when it is
// opened and is not opened twice, which also ends loops that do not contain the wanted name. An
// unknown recipe leads nowhere.
static bool Uses(const RecipePart& part, const std::string& wanted, const RecipeBook& recipes,
                 std::set<std::string>& seen)
{
    if (part.kind != PartKind::Recipe)
        return false;
    const auto used = recipes.find(part.words);
    return part.words == wanted
           || (used != recipes.end() && seen.insert(part.words).second
               && std::ranges::any_of(used->second,
                                      [&](const RecipePart& inner) { return Uses(inner, wanted, recipes, seen); }));
}

bool DropLoops(const std::string& name, RecipeBook& recipes)
{
    const auto leadsBack = [&](const RecipePart& part)
    {
        // New for each part. If two parts use the same recipe and it leads back, a shared set
        // would hold it already for the second part, and that part would be kept.
        std::set<std::string> seen;
        return Uses(part, name, recipes, seen);
    };
    // Uses stops as soon as it meets the name, so it does not walk the very list that is being
    // erased from. If a and b use each other, handling a first takes b out of a, and b may then
    // keep a.
    return std::erase_if(recipes[name], leadsBack) > 0;
}
