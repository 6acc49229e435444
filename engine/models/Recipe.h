#pragma once
#include "engine/models/Folds.h"
#include "engine/models/Paint.h"

#include <optional>

class DataNode;

enum class PartKind
{
    Box,
    Rod,
    Ball,
    Bow,
    Sticker,
    Text,
    Lamp,
    Steam,
    Sway,
    Recipe
};

/// Stickers in rows all round a body, as on batik.
struct WrapRows
{
    int columns = 0;
    int rows = 0;
    float bottom = 0;
    float top = 0;
};

/// One line of a recipe: a shape, where it goes, how often, and its paint. data/README.md explains the fields.
struct RecipePart
{
    PartKind kind = PartKind::Box;
    glm::vec3 size{1};              // a rod has its diameter twice, a lamp its reach, a sway that of bottom and top
    std::vector<glm::vec3> points;  // of a bow
    std::string words;              // the text, or the name of the recipe to use
    Slots slots;                    // for that recipe

    std::optional<float> round;
    std::optional<glm::vec2> edge;  // bottom, top
    float wall = 0;
    glm::vec2 top{1};
    glm::vec2 lean{0};
    Folds folds;

    glm::vec3 at{0};
    glm::vec3 turn{0};
    std::optional<glm::vec2> face;
    bool isFaceBehind = false;
    std::optional<WrapRows> wrap;
    bool isMirrored = false;
    int ring = 1;
    int repeat = 1;
    glm::vec3 step{0};
    float hangSpan = 0;
    float hangSag = 0;

    float lift = 0.003f;
    int sides = 18;
    bool isHalf = false;
    glm::vec2 spin{0};  // even rows, odd rows

    std::vector<std::string> paint{"white"};
    std::string softPaint;
    float corners = 1;
    bool darkensOthers = true;
    bool throwsShadow = true;
    int detail = 0;
    float grid = 0.45f;

    float power = 1;
    float halo = 0.5f;
};

using Recipe = std::vector<RecipePart>;
using RecipeBook = std::map<std::string, Recipe>;

Recipe ReadRecipe(const DataNode& list);
void ReadRecipeBook(const DataNode& data, RecipeBook& book);

/// Reports paints and recipes that nobody knows. `slots` are the names that objects may fill in.
void CheckRecipe(const DataNode& list, const RecipeBook& recipes, const PaintBook& paints, const Slots& slots);

/// Takes out of a recipe what uses that recipe again, or nobody could ever finish it. True if there was any.
bool DropLoops(const std::string& name, RecipeBook& recipes);
