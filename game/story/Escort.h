#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

class Animator;

/// Walks one step ahead of the player, backwards when she stands, and lets nobody come near.
class Escort : public Component
{
public:
    void Describe(Description& description) override;
    void Begin();
    void End();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Warn();

    TextID warning;  // to passers-by
    Event<> onWarned;

    bool isOnDuty = false;
    float secondsToWarn = 0;
    Animator* animator = nullptr;
};
