#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

class BuildItem;
class NPCKappa;
class Particles;
class PickablesScript;

/// A pond in which somebody sleeps by day and is hungry at night. Whatever falls in is gone.
class KappaSystem : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void DespawnKappa();  // he has dived

protected:
    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void OnDayStarted();
    void ShowWhatHeDoes();
    void Swallow(PickablesScript& thing);
    void SpawnKappa();

    std::vector<const BuildItem*> requiredItems;  // that he gets up for ...
    float kappaSpawnChance = 50;                  // ... now and then: percent
    Ref<NPCKappa> kappaNPC;
    Ref<Particles> kappaSpawnParticle, kappaDespawnParticle;
    Ref<Particles> splash;              // where something falls in
    Ref<SceneObject> sleeping, hungry;  // what one notices of him by day, and at night until he comes up
    bool swallows = false;
};
