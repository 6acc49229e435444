#pragma once
#include "engine/scene/Scene.h"

/// Turns the model of what is for sale before the camera of a screen.
class UIBlueprintPreview : public Component
{
public:
    void Describe(Description& description) override;

    void ShowStandModel(const std::string& name, const SceneObject& original);  // no other one has that name

protected:
    void OnFrame() override;

private:
    float speed = 30;  // degrees a second, while the game stands still, too
};
