#pragma once
#include "engine/physics/Bounds.h"
#include "engine/scene/Scene.h"

#include <vector>

class Body;

/// A solid that others bump into, or a trigger that only notices them. Moves with its object.
class Collider : public Component
{
public:
    void Describe(Description& description) override;

    bool isTrigger = false;

    /// Its surface in the world, three corners a triangle: for navigation.
    virtual void AddTriangles(std::vector<glm::vec3>& corners) const = 0;
    Bounds GetBounds() const;  // in the world

    Body* GetBody() const;  // that of its object or of the nearest parent that has one; null if it is a still thing
};
