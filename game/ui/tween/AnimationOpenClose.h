#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/tween/TweenAnimationData.h"

/// How a screen, a window or a button comes and goes. It switches nothing on or off: that is up to the caller.
/// What is closing can no longer be pressed, or a double click would do everything twice.
class AnimationOpenClose : public Component
{
public:
    void Describe(Description& description) override;

    /// Each replaces what the target does now, with the call that is still to come.
    void AnimationOpen(const Callback<>& onDone = {});
    void AnimationClose(const Callback<>& onDone = {});

    // For buttons: the own object is switched on first, or off in the end.
    void ButtonAnimationOpen();
    void ButtonAnimationClose();

    SceneObject* GetTargetObject() const { return TargetObject ? TargetObject.Get() : object; }
    bool IsAnimating = false;

private:
    void Play(const TweenAnimationData& animation, bool isLeaving, const Callback<>& onDone);

    Ref<SceneObject> TargetObject;  // its own object if not said
    TweenAnimationData AnimOpen, AnimClose;
};
