#pragma once
#include "engine/scene/Scene.h"

/// Hides and shows parts of the scene's display together with the player's own.
class ToggleF1ObjectActivator : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetObjectsActive(bool isActive);

    std::vector<Ref<SceneObject>> toggledObjects;
};
