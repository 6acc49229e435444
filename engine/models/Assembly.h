#pragma once
#include "engine/models/Recipe.h"
#include "engine/models/Solid.h"
#include "engine/models/Sticker.h"

/// Writing or item pictures on a sign, read from +z.
struct SignText
{
    std::string words;
    std::string paint;
    glm::vec3 color{0};  // of that paint, once an object has chosen it
    float height = 0.1f;
    glm::mat4 place{1};
    Sway sway;
};

struct LampSpot
{
    glm::vec3 position{0};
    float reach = 0;  // 0 = only a halo
    float power = 1;
    float halo = 0.5f;
    Sway sway;
};

struct SteamSpot
{
    glm::vec3 position{0};
    float height = 0.3f;
};

/// A recipe written out: every solid in its place.
struct Assembly
{
    std::vector<Solid> solids;
    std::vector<Sticker> stickers;
    std::vector<SignText> texts;
    std::vector<LampSpot> lamps;
    std::vector<SteamSpot> steams;
};

/// Stickers land on the solids that the assembly holds already.
void Assemble(const Recipe& recipe, const RecipeBook& recipes, Assembly& assembly);
