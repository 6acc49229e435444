#pragma once
#include "engine/scene/Scene.h"

/// Something to use that covers the player's face: wherever she looks, she looks at it, and at nothing behind it.
class BeforeHerEyes : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;
};
