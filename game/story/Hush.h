#pragma once
#include "engine/scene/Scene.h"

/// As long as it is there, the whole game is only as loud as the share of its children that still are. Without any it
/// is silent.
class Hush : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;
    void OnDisabled() override;
};
