#pragma once
#include <glm/vec3.hpp>

/// Whether the player sees somebody who stands there.
bool IsInSight(glm::vec3 place);

/// Whether she would not notice somebody appear or vanish there, not even if she turned round just then.
bool IsHidden(glm::vec3 place);
