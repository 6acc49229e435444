#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/interaction/Punchable.h"

class Animator;
class NavAgent;

/// Runs from place to place, round and round. Each punch knocks something out of a thief's sack; the last one stops
/// him.
class WayPointRun : public Component, public Punchable
{
public:
    void Describe(Description& description) override;

    bool Punched(bool isOneHit) override;
    void Stop();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    std::vector<Ref<SceneObject>> wayPoint;
    std::vector<Ref<SceneObject>> loot;  // what each punch brings back; none: nobody minds that he runs
    Event<> onRound;                     // he begins the next one

    std::size_t currentWayPointIndex = 0;
    std::size_t punched = 0;
    bool isStopped = false;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
};
