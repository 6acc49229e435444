#pragma once
#include "engine/scene/Scene.h"

/// A battery that any robot takes.
class TrashRobotBatteryPickable : public Component
{
public:
    void Describe(Description& description) override;

    float batteryDuration = 0;  // seconds
};
