#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuildItem;

/// Wants some things to lie in it together. They stay the player's until all are there; then she does not get them
/// back.
class TriggerDetectorSummonAreaCh0 : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void DestroyAllPlacedItems();

    std::vector<const BuildItem*> requiredItems;  // any of these, so many in all
    std::string easterEggID;                      // that saves know once it has been complete
    Event<> OnComplete, onCompletedBefore;        // the second when its scene begins

protected:
    void OnStarted() override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void TellIfCompletedBefore();
    void Complete();

    std::vector<Ref<SceneObject>> placedItems;
};
