#pragma once
#include "engine/scene/Scene.h"

/// What makes a robot better than it was built.
struct Upgrades
{
    void Describe(Description& description);

    std::vector<Ref<SceneObject>> addOnObject;  // that it brings along
    float bonusSpeed = 0;                       // metres a second
    float actionSpeedBoost = 0;                 // per cent
    float batteryDrainReduction = 0;            // per cent

    float GetPace() const { return 1 + actionSpeedBoost / 100; }  // of its work
    float GetBatteryUse() const { return 1 - batteryDrainReduction / 100; }
};
