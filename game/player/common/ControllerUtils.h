#pragma once
#include <glm/geometric.hpp>

/// What the parts of the player's controller calculate alike.
namespace ControllerUtils
{
/// Goes there by no more than `most`.
template <class T> T Approach(T from, T goal, float most)
{
    const float distance = glm::distance(from, goal);
    return distance > most ? from + (goal - from) * (most / distance) : goal;
}
}  // namespace ControllerUtils
