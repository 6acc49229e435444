#pragma once
#include "engine/scene/Scene.h"
#include "game/core/CurrencyType.h"

class AnimationOpenClose;

/// Shows how much the player has of what something costs, while she stands before it.
class MoneyHUDDisplayScript : public Component
{
public:
    void Describe(Description& description) override;

    void AnimOpen(const std::vector<CurrencyType>& types);
    void AnimClose();

private:
    Ref<SceneObject> moneyDisplay, crystelDisplay, ticketDisplay;  // left empty where it is always shown
    Ref<AnimationOpenClose> anim;
};
