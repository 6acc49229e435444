#pragma once
#include "engine/scene/Scene.h"

class PlayerMovement;

/// Counts the metres that the player covers on foot, on ladders and in water. It is a part of her body.
class Pedometer : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnPhysicsStep() override;

private:
    PlayerMovement* movement = nullptr;
    glm::vec3 place{0};
    float way = 0;  // since the last whole metre
};
