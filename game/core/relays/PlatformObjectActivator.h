#pragma once
#include "engine/scene/Scene.h"

/// Shows what belongs to the platform and hides what belongs to the other one, once.
class PlatformObjectActivator : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    std::vector<Ref<SceneObject>> activeOnMobile;
    std::vector<Ref<SceneObject>> activeOnPC;
};
