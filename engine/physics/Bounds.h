#pragma once
#include <glm/vec3.hpp>

/// The smallest upright box around something.
struct Bounds
{
    glm::vec3 low{0};
    glm::vec3 high{0};
};
