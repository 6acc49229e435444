#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class Collider;

/// Does what data says when somebody comes into its zone: a dog barks, a bell rings. An OnTriggerEnterEvent beside it
/// says who counts.
class GenericOnTriggerEnterEventScript : public Component
{
public:
    void Describe(Description& description) override;

    void Execute();

    float timeStartAvailable = 0, timeStopAvailable = 0;  // hours, also over midnight; the same ones: always
    Event<> onEnter;
    float randomChance = 0;  // percent
    Event<> onEnterRandomChance;

protected:
    void OnStarted() override;

private:
    void InitAvailability();
    void UpdateAvailability();

    Ref<Collider> triggerCollider;  // off at all other hours
};
