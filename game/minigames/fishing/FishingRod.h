#pragma once
#include "engine/scene/Scene.h"

class Line;
class ModelView;

/// The rod in the player's hands. Its line runs from the tip to whatever hangs on it.
class FishingRod : public Component
{
public:
    void Describe(Description& description) override;

    void SetLine(SceneObject* newLure) { lure = newLure; }  // null: it is wound in
    void Land(const std::string& fish);                     // a model, which hangs on the line before her eyes now

protected:
    void OnLateFrame() override;

private:
    Ref<Line> fishingLine;
    Ref<SceneObject> rodTip, lure;
    Ref<ModelView> landedFish;
    float slack = 0;  // how deep the line hangs, in metres
};
