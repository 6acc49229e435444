#pragma once
#include "engine/scene/Scene.h"

/// Is there in place of other things, which come back when it goes: somebody under a rug in place of the rug.
class InPlaceOf : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<Ref<SceneObject>> things;
};
