#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

class Body;
class StoryBoss;

/// Something thrown at the player. Whoever steps aside is not hit.
class BossProjectile : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void Throw(StoryBoss& by, glm::vec3 at, float secondsToFly);

    /// In an arc if it falls, else straight ahead.
    static void Launch(Body& thing, glm::vec3 at, float secondsToFly);

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<StoryBoss> boss;
    float activeDur = 4;  // seconds
};
