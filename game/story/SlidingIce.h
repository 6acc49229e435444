#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "game/interaction/Punchable.h"

/// Glides a bit of the way with each punch, always towards its goal, so that nobody loses it.
class SlidingIce : public Component, public Punchable
{
public:
    void Describe(Description& description) override;
    bool Punched(bool isOneHit) override;

private:
    Ref<SceneObject> goal;
    float perPunch = 6;  // metres
    Event<> onPunched, onArrived;

    TweenId glide = 0;
};
