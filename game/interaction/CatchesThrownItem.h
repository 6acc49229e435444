#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuildItem;

/// Catches a thing when the player throws it there: a mouth, a goal.
class CatchesThrownItem : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    const BuildItem* item = nullptr;
    Event<> onCaught;
};
