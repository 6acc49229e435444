#pragma once
#include "engine/scene/Scene.h"

/// Adds the triangles of an upright capsule, coarsely: for navigation. Without a straight part it is a ball.
void AddRoundSurface(std::vector<glm::vec3>& corners, const SceneObject& object, glm::vec3 middle, float radius,
                     float straightHeight = 0);
