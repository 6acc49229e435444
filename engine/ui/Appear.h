#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

/// Lets its element pop up whenever it is shown, and shrink away when it is closed. In real time.
/// While it shrinks nothing on it can be pressed, or a double click would do everything twice.
class Appear : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;
    void OnDisabled() override { Tweens::Cancel(tween); }

    void Close();

    float from = 0.92f;  // of its full size
    float seconds = 0.18f;
    float delay = 0;           // for things that come one after the other
    Ref<SceneObject> closing;  // what is switched off in the end; the own object if not said

private:
    void Show(float share);
    TweenId tween = 0;
};
