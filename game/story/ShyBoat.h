#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuildItem;
class Particles;
class PickablesScript;

/// A boat in round water, which always floats where the player isn't. Whatever falls in makes waves, and each brings it
/// nearer, until it lies at her feet.
class ShyBoat : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void Float(float way);
    void MakeWave(glm::vec3 place);
    void PutOnRim(const PickablesScript& thing) const;

    Ref<SceneObject> boat;
    Ref<Particles> splash;
    const BuildItem* pebble = nullptr;  // sinks; other things are on the rim again
    int wavesToLand = 2;
    Event<> onLanded;

    int waves = 0;
    float angle = 0;  // round the middle
};
