#pragma once
#include "engine/audio/SoundName.h"
#include "engine/base/Callback.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

/// A course that stands on the sand. Whoever falls off it goes on at the last flag that she has reached.
class ObstacleObject : public Component
{
public:
    void Describe(Description& description) override;

    void ReachFlag(const SceneObject& flag);
    void ReachDestination();
    void FallOff();
    void PutPlayerAtFlag();  // the last one, at first that of the start

    Callback<> OnReachDestination;  // as long as somebody runs it

protected:
    void OnCreated() override;

private:
    Ref<SceneObject> splash;
    SoundName splashSound, flagSound;

    std::vector<SceneObject*> flags;  // in the order of the way
    std::size_t lastFlag = 0;
};

// What the player touches there. Each tells its course.

class ObstacleFlag : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;
};

class ObstacleDestination : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;
};

/// Below and around the course.
class ObstaclePit : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;
};
