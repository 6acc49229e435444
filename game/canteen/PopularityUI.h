#pragma once
#include "engine/scene/Scene.h"

class Animator;
class Bar;
class Label;
class Particles;

/// Shows the canteen's level and how far it is to the next one. A new level is celebrated.
class PopularityUI : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void RefreshDisplay();
    void CelebrateLevel();

    Ref<Label> lvlText, ratingProgressText;
    Ref<Bar> ratingBar;
    Ref<SceneObject> maxLvel;  // shown when there is no more to reach
    Ref<Animator> star;
    Ref<Particles> confetti;
};
