#pragma once
#include "engine/scene/Scene.h"
#include "game/core/EventTypes.h"

class BuildItem;

/// Does what data says when the player takes something into her hand, and when she holds nothing any more.
class PickupListener : public Component
{
public:
    void Describe(Description& description) override;

    BoolEvent onPickup;  // whether she holds something

protected:
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    virtual void OnHeldItemChanged(const BuildItem* held) { onPickup.Raise(held != nullptr); }
};
