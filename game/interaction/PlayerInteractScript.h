#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/Layer.h"

class BuildItem;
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
    bool CanUseOther(const SceneObject& than) const;

    void ClearTriggerEvent(TriggerEventBaseClass& trigger);
    void ClearAllTriggerEvents();  // what she looks at comes again with the next frame

    Event<> OnUse;                 // she has used one of them
    Event<> OnTriggerEventChange;  // one has gone in another way than by her leaving it

    /// What the thing before her would take, if she held it.
    std::vector<const BuildItem*> FindWantedItems() const;

protected:
    void OnStarted() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    std::vector<Hit> FindSeen() const;
    void LookAt(SceneObject& seen);
    void LookAway();
    void RemovePrompt(const TriggerEventBaseClass& trigger, bool animate);
    void DropSwitchedOff();
    void ForgetRefusal();
    void ShowMoney() const;
    void ShowPrizes() const;

    /// What she sees, or what hides it.
    LayerMask raycastLayerMask = Layers({Layer::Default, Layer::Prompt, Layer::Character, Layer::Pickable});
    LayerMask interactLayers = allLayers;  // what she can use at a glance
    float raycastDist = 4;

    std::vector<Ref<TriggerEventBaseClass>> triggerEventsList;  // the oldest first
    Ref<SceneObject> lookedAtObject;                            // unless it does not care
};
