/*
 * Adds a middle and a radius to Collider, which asks for the ball's form or its triangles through
 * the overrides.
 */
#pragma once
#include "engine/physics/Collider.h"

/// A ball.
class BallCollider : public Collider
{
public:
    void Describe(Description& description) override;
    void SetRadius(float newRadius);
    void AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const override;

private:
    Form MakeForm(glm::vec3 scale, bool isConvex) const override;

    glm::vec3 middle{0};
    float radius = 0.5f;
};
