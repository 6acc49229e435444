#pragma once
#include "engine/scene/Scene.h"

/// What the player carries for somebody while its object is active: in her left hand, so that the right one stays free.
class LeftHand : public Component
{
public:
    void Describe(Description& description) override;

    SceneObject* GetThing() const { return thing.Get(); }  // as she sees it

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string model;
    glm::vec3 position{-0.42f, -0.42f, 0.9f}, rotation{0};  // before her eyes

    Ref<SceneObject> thing;
};
