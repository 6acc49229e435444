#pragma once
#include "engine/scene/Scene.h"

/// Lets the label of its object show the version of the game.
class VersionTextScript : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;
};
