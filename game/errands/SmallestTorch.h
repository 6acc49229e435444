#pragma once
#include "engine/scene/Scene.h"

/// Nobody has found its button. In the player's hand it shines on whatever she looks at.
class SmallestTorch : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;
    void OnDisabled() override;
};
