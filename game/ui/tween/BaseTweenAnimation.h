#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

#include <glm/vec2.hpp>

/// A movement of its object that an event starts. It ends when the object is switched off.
class BaseTweenAnimation : public Component
{
public:
    void Describe(Description& description) override;

    virtual void DoTweenAnimation() = 0;  // from the beginning
    virtual void CancelTween() { Tweens::Cancel(tween); }

protected:
    void OnDisabled() override { CancelTween(); }

    TweenCourse GetCourse() const { return {.seconds = duration, .ease = easing}; }
    TweenId tween = 0;

private:
    float duration = 1;  // seconds
    EaseType easing = EaseType::linear;
};

/// Drifts a bit, each time another way. Its parent must stand at the origin of the world.
class RandomizeMoveTween : public BaseTweenAnimation
{
public:
    void Describe(Description& description) override;
    void DoTweenAnimation() override;

private:
    glm::vec2 randXMove{-1, 1}, randYMove{-1, 1}, randZMove{-1, 1};  // from and to
};

/// Grows or shrinks, and can go back in the end.
class ScaleTween : public BaseTweenAnimation
{
public:
    void Describe(Description& description) override;
    void DoTweenAnimation() override;
    void CancelTween() override;

private:
    glm::vec3 finalScale{0};
    bool returnValueAfterAnimation = false;  // for what has its natural size before
    glm::vec3 savedScale{1};
};
