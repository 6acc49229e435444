#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Layers.h"
#include "engine/scene/Scene.h"

class TriggerEventBaseClass;

/// Knows what the player can use now: the one trigger that she looks at, and those that her body is in. Each of them
/// has a prompt.
class PlayerInteractScript : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;

    /// Whether the object has a trigger that was not there yet.
    bool TriggerEnter(const SceneObject& object);
    void TriggerExit(const SceneObject& object);

    void ClearTriggerEvent(TriggerEventBaseClass& trigger);
    void ClearAllTriggerEvents();  // what she looks at comes again with the next frame

protected:
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void LookAt(SceneObject& seen);
    void LookAway();
    void RemovePrompt(const TriggerEventBaseClass& trigger, bool animate);
    void ShowMoney() const;

    LayerMask raycastLayerMask = Layers({0, 7, 9, 12});  // what she sees, or what hides it
    float raycastDist = 4;

    std::vector<Ref<TriggerEventBaseClass>> triggerEventsList;  // the oldest first
    Ref<SceneObject> lookedAtObject;                            // unless it does not care
};
