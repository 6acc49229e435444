#pragma once
#include "engine/scene/Scene.h"

/// Whoever passes by jumps out of its way: to the side, as seen along its z axis.
class MakesWay : public Component
{
public:
    void Describe(Description& description) override;
    void MakeWay();

private:
    float reach = 12;  // metres
};
