#pragma once
#include "engine/scene/Scene.h"

#include <optional>

class PlayerMovement;
class SmoothLook;

/// The root of the player's body: where she is, and whether she can be controlled.
class Player : public Component
{
public:
    void Describe(Description& description) override;

    static inline Ref<Player> instance;  // of the current scene

    void Teleport(glm::vec3 position, std::optional<glm::quat> rotation = {});

    Ref<PlayerMovement> controller;
    Ref<SmoothLook> smoothLook;

protected:
    void OnStarted() override { instance = this; }
};
