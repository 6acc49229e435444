#pragma once
#include "engine/scene/Scene.h"

/// Somebody sets out at dawn, and is there at nightfall. It is only a few metres. Once the player has her quest, she
/// goes where that wants her.
class SlowWalk : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    Ref<SceneObject> from, to;
};
