#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Preparing.h"

/// The triangles of the model that its object's ModelView shows, as it looks from afar.
/// They are counted through: first those of what is solid, then those of its glass.
/// A trigger, or what falls, has the tight wrapping of the model instead.
class ModelCollider : public Collider, public Preparing
{
public:
    void Describe(Description& description) override;
    bool Prepare() override;
    void AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const override;
    std::size_t GetSurfaceHash() const override;

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Form MakeForm(glm::vec3 scale, bool isConvex) const override;

    unsigned knownChanges = 0;  // of the ModelView
};
