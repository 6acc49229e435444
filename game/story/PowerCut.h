#pragma once
#include "engine/scene/Scene.h"

/// As long as it lasts, no lamp burns.
class PowerCut : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnLateFrame() override;
};
