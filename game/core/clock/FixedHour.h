#pragma once
#include "engine/scene/Scene.h"

/// Lights a scene that has no clock: there it is always the same hour.
class FixedHour : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    float hour = 12;
};
