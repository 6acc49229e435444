#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"

/// A trigger that pushes the player: once when she comes in, or as long as she is inside.
class AddForcePlatform : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

    PushKind mode = PushKind::Force;
    glm::vec3 force{0};  // along its own axes

    bool continuous = false;
    float smoothSpeed = 1;  // the share of the whole push that comes with each second inside

    bool matchDirection = false;  // it helps only who goes its way
    float matchMaxAngle = 80;     // degrees

    Event<> OnAddForce;

private:
    glm::vec3 GetPush() const;
    bool IsMatching(const Body& body) const;

    float forceFactor = 0;
    bool addForceRaised = false;
};
