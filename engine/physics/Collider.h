#pragma once
#include "engine/scene/Scene.h"

#include <vector>

/// A solid that others bump into, or a trigger that only notices them. Moves with its object.
class Collider : public Component
{
public:
    void Describe(Description& description) override;

    bool isTrigger = false;

    /// Its surface in the world, three corners a triangle: for navigation.
    virtual void AddTriangles(std::vector<glm::vec3>& corners) const = 0;
};
