#pragma once
#include "engine/scene/Scene.h"
#include "game/core/HiddenDisplay.h"
#include "game/core/PlayerHold.h"

/// As long as this is there, the player waits and watches: beside a CutsceneView, what that shows.
class OnlyWatching : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override { Watch(true); }
    void OnDisabled() override { Watch(false); }

private:
    void Watch(bool isWatching);

    PlayerHold hold;
    HiddenDisplay display;
};
