#pragma once
#include <glm/glm.hpp>
#include <string>
#include <vector>

class Description;

/// One sort of small things in an effect. Pairs are the least and the most; each one takes something between.
struct ParticleSort
{
    std::string model;                // a recipe of data/look/; none = soft discs that fade
    std::vector<std::string> paints;  // each takes one
    float opacity = 1;                // of discs

    int burst = 0;        // at once when the effect begins
    float perSecond = 0;  // from then on
    glm::vec2 life{0.5f, 1};
    glm::vec2 size{0.1f, 0.2f};

    glm::vec3 area{0};             // of the box in which they appear
    glm::vec3 direction{0, 1, 0};  // where they go ...
    float spread = 30;             // ... give or take some degrees; 180 = everywhere
    glm::vec2 speed{1, 2};
    float gravity = 0;      // metres a second more each second, downwards
    float drag = 0;         // how much of their speed they lose in a second, roughly
    glm::vec2 spin{0};      // degrees a second
    bool facesEye = false;  // or it tumbles

    void Describe(Description& description);
};

/// Something to be played by Particles, such as a splash.
struct ParticleEffect
{
    float seconds = 0;  // how long things appear; 0 = until it is stopped
    std::vector<ParticleSort> sorts;

    void Describe(Description& description);
};
