/*
 * Adds a middle and a size to Collider, both in the object's own space.
 */
#pragma once
#include "engine/physics/Collider.h"

/// A box, turned as its object is.
class BoxCollider : public Collider
{
public:
    void Describe(Description& description) override;
    // Without a second argument the middle goes back to the object's origin; it does not stay as
    // it was.
    void SetSize(glm::vec3 newSize, glm::vec3 newMiddle = glm::vec3(0));
    void AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const override;

private:
    Form MakeForm(glm::vec3 scale, bool isConvex) const override;

    glm::vec3 middle{0};
    glm::vec3 size{1};
};
