#pragma once
#include "engine/audio/SoundName.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

/// A trigger that sends the player, or anything that can be moved, to its target.
class Teleport : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;

    bool playerOnly = true;
    Ref<SceneObject> target;
    bool rotateToTargetDir = true;
    SoundName outClip, inClip;  // of leaving and of arriving
    Ref<SceneObject> exit;      // where one arrives who is sent here; else its own place

protected:
    void OnCreated() override;

private:
    bool IsTaking(const Collider& other) const;

    Ref<Collider> arrived;   // the last one who was sent here ...
    double arrivedTime = 0;  // ... and is not sent back at once
};
