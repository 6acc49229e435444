#pragma once
#include "engine/scene/Scene.h"

class PlayerMovement;

/// Lets its object sway as the player walks, and more as she runs: what she carries before her eyes.
class PlayerCameraBob : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    float bobFrequency = 9;   // from side to side, radians a second
    float bobSharpness = 10;  // how fast it follows her pace
    float bobAmount = 0.03f;  // metres, when she sprints

    Ref<PlayerMovement> playerController;
    glm::vec3 startLocalPosition{0};
    float bobFactor = 0;  // of the whole way
};
