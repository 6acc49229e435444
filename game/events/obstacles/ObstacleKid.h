#pragma once
#include "engine/scene/Scene.h"
#include "game/interaction/Punchable.h"

#include <string>

class Animator;
class NavAgent;
class ObstacleEvent;

/// A child who gets in the way of business, until some punches or a pet put it to flight.
class ObstacleKid : public Component, public Punchable
{
public:
    void Describe(Description& description) override;

    void Spawned(ObstacleEvent& event, const SceneObject& from);
    bool Punched(bool isOneHit) override;  // also by a pet
    bool isNPCBackToSpawn() const { return isLeaving; }
    virtual bool IsAtIt() const = 0;  // before, a pet does not know what it is about

protected:
    void OnCreated() override;
    void OnFrame() override;

    virtual void OnCaught() = 0;

    void WalkTo(const SceneObject& place, float speed);
    bool HasArrived() const;  // or is as near as it can get
    void Leave(float speed);  // for where it came from, where it vanishes

    ObstacleEvent* ownerEvent = nullptr;
    Animator* animator = nullptr;
    NavAgent* agent = nullptr;

private:
    int punchNeeded = 3;
    std::string hitAudioID = "ThiefDipukul";

    Ref<const SceneObject> spawnPoint;
    int hitCount = 0;
    bool isLeaving = false;
};
