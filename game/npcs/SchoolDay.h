#pragma once
#include "engine/scene/Scene.h"

/// Lets the strollers below it come through a gate in the morning and leave through it in the evening.
/// The scene binds it to its clock.
class SchoolDay : public Component
{
public:
    void Describe(Description& description) override;

    void OnDay();
    void OnNight();

private:
    Ref<SceneObject> gate;
};
