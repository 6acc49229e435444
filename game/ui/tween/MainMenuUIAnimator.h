#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Ease.h"

#include <glm/vec2.hpp>

class Element;

/// Lets the parts of the main menu glide to their places, one after another.
class MainMenuUIAnimator : public Component
{
public:
    void Describe(Description& description) override;

    void PlayAnimation();

protected:
    void OnStarted() override;

private:
    struct AnimateComponent
    {
        Ref<Element> component;
        Ref<Element> canvasGroup;  // that fades in, if any
        glm::vec2 EndPos{0}, StartPos{0};
        float animationDuration = 0, animationDelay = 0;  // seconds
        EaseType easingType = EaseType::linear;

        void Describe(Description& description);
        void Show(float share) const;  // of the way
    };
    std::vector<AnimateComponent> Components;
};
