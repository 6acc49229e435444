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
    static bool Is(const SceneObject& object) { return object.tag == "Player"; }

    /// Each lock has to be released once; until then she neither moves nor looks around.
    static void SetControl(bool canControl);
    static bool CanControl() { return !instance || instance->controlLocks == 0; }

    void Teleport(glm::vec3 position, std::optional<glm::quat> rotation = {});  // the middle of her body; at once
    void Rotate(glm::quat rotation);                                            // she looks ahead then

    Ref<PlayerMovement> controller;
    Ref<SmoothLook> smoothLook;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void ReturnToLastGroundPosition();

    float returnToGroundAltitude = -100;  // who falls below it has left the world

    int controlLocks = 0;
};
