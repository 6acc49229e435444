#pragma once
#include <glm/vec2.hpp>
#include <span>

/// Somebody who walks or stands about, seen from above.
struct Passer
{
    glm::vec2 position{0};
    glm::vec2 velocity{0};
    float radius = 0;
    bool givesWay = true;  // does his half to avoid the one who looks at him
};

/// The velocity nearest to the wanted one at which nobody bumps into him soon.
glm::vec2 AvoidOthers(const Passer& self, glm::vec2 wanted, std::span<const Passer> others);
