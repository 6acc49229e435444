#pragma once
#include "engine/physics/Collider.h"

/// An upright capsule; one that is not higher than wide is a ball.
class CapsuleCollider : public Collider
{
public:
    void Describe(Description& description) override;
    float GetRadius() const { return radius; }
    float GetHeight() const { return height; }
    void SetHeight(float newHeight);  // its middle stays where it is
    void SetRadius(float newRadius);
    void AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const override;

private:
    Form MakeForm(glm::vec3 scale, bool isConvex) const override;

    glm::vec3 middle{0};
    float radius = 0.5f;
    float height = 2;  // of the whole
};
