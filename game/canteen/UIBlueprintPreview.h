#pragma once
#include "engine/scene/Scene.h"

/// How a model stands before the camera. Most need nothing of it.
struct PreviewPlace
{
    glm::vec3 scale{1}, position{0};
    float angle = 0;  // degrees, from which it begins to turn
};

/// Turns the model of what is for sale before the camera of a screen.
class UIBlueprintPreview : public Component
{
public:
    void Describe(Description& description) override;

    /// No other one has that name.
    void ShowStandModel(const std::string& name, const SceneObject& original, const PreviewPlace& place = {});

protected:
    void OnFrame() override;

private:
    float speed = 30;  // degrees a second, while the game stands still, too
};
