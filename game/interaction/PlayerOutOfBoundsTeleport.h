#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

/// Brings the player back who has come where nobody should be.
class PlayerOutOfBoundsTeleport : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;

private:
    void BringBack();

    Ref<SceneObject> targetTeleport;
};
