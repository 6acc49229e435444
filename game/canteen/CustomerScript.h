#pragma once
#include "engine/scene/Listed.h"

class Label;
class NpcMovement;
class Routine;
class RunningRoutine;
class Seat;
class StandScript;

/// Somebody who comes to eat: queues, is served, pays, sits down if there is a chair, and leaves.
class CustomerScript : public Listed<CustomerScript>
{
public:
    void Describe(Description& description) override;

    void Spawned(StandScript& stand, const SceneObject& exit);
    void RefreshQueuePos(glm::vec3 place);
    void StartBeingServed() { isBeingServed = true; }
    void FinishBeingServed();
    void CustomerDiusir(bool runs);  // is sent away

    int requestedStockAmount = 1;
    enum class State
    {
        WalkToStand,
        IdleInQueue,
        WalkToChair,
        IdleInChair,
        WalkBackToSpawn
    };
    State state = State::WalkToStand;

protected:
    void OnCreated() override;

private:
    Routine Visit();
    Routine Eat(Ref<Seat> seat);
    Routine Leave(bool runs);
    void Begin(Routine next);

    glm::vec2 waitingTimeRandomDur{40, 80}, eatingTimeRandomDur{10, 20};
    glm::vec2 requestStockRandomAmount{1, 3};
    float payMultiplier = 1;
    Ref<SceneObject> canvas;
    Ref<Label> order;

    NpcMovement* mover = nullptr;
    Ref<StandScript> targetedStand;
    glm::vec3 exitPoint{0};
    bool isBeingServed = false;
    float patience = 0;
    Ref<RunningRoutine> doing;
};
