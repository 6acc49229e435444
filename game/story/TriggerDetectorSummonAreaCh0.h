#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuildItem;

/// Collects what the player puts there, until it has as many things as it wants. She does not get them back.
class TriggerDetectorSummonAreaCh0 : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void DestroyAllPlacedItems();

    std::vector<const BuildItem*> requiredItems;  // any of these, so many in all
    Event<> OnComplete;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    std::vector<Ref<SceneObject>> placedItems;
};
