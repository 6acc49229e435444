#pragma once
#include "engine/models/Assembly.h"
#include "engine/models/Mesh.h"

#include <array>

/// A soft dark rectangle on the floor. Without it things seem to float.
struct ContactShadow
{
    glm::vec2 middle{0};  // x and z
    glm::vec2 half{0};
    float cornerRadius = 0.05f;
    float softness = 0.07f;
    float strength = 0.5f;
};

/// What a recipe becomes: meshes for each distance, and what is drawn besides them.
struct Model
{
    static constexpr int Levels = 3;  // of detail: close, far, tiny

    std::array<Mesh, Levels> solid;
    Mesh glass;
    std::vector<ContactShadow> contacts;
    std::vector<SignText> texts;
    std::vector<LampSpot> lamps;
    std::vector<SteamSpot> steams;
    // The box around it, and the ball around that.
    glm::vec3 middle{0};
    glm::vec3 half{0};
    float radius = 0;
};

enum class ModelUse
{
    Seen,
    Touched  // only as it looks from afar, without what light does to it
};

/// How to build a model where a recipe alone does not say it.
struct ModelSettings
{
    ModelUse use = ModelUse::Seen;
    bool canStand = true;                // on the floor, if nothing reaches below it
    bool keepsSmallParts = false;        // in the distance: without eyes, faces are eerie
    bool dropsHidden = false;            // what lies inside big solids, which then must not be painted with nothing
    std::vector<Solid> neighbours = {};  // darken corners too, but belong to other models
};

/// Numbers its paints in `words`; `paints` only tells what is glass.
Model BuildModel(const Assembly& assembly, const PaintBook& paints, PaintWords& words,
                 const ModelSettings& settings = {});
