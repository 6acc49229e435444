#pragma once
#include "engine/scene/Scene.h"

/// Shows some objects by day and others by night. The scene binds it to its clock.
class LightDayNightScript : public Component
{
public:
    void Describe(Description& description) override;

    virtual void OnDay();
    virtual void OnNight();

private:
    std::vector<Ref<SceneObject>> objToActivateOnDay, objToActivateOnNight;
};
