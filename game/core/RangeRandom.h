#pragma once
#include "engine/base/Chance.h"

#include <glm/vec2.hpp>

/// Chance within a range that data writes as two numbers.
namespace RangeRandom
{
inline float RandomFloat(glm::vec2 range) { return Chance::Number(range.x, range.y); }

/// Without what follows the point; never the upper end itself.
inline int RandomInt(glm::vec2 range) { return Chance::Whole(static_cast<int>(range.x), static_cast<int>(range.y)); }
}  // namespace RangeRandom
