#pragma once
#include "engine/scene/Scene.h"

class StandScript;

/// Turns the model of a stand before the camera of the plan.
class UIBlueprintPreview : public Component
{
public:
    void Describe(Description& description) override;

    void ShowStandModel(const StandScript& stand);  // or of what it will be once it is open

protected:
    void OnFrame() override;

private:
    float speed = 30;  // degrees a second, while the game stands still, too
};
