#pragma once
#include "engine/scene/Scene.h"

class Animator;
class NavAgent;
class PersonView;
class Seat;

/// Takes somebody to places and onto seats, and lets it look like that.
class NpcMovement : public Component
{
public:
    void Describe(Description& description) override;

    // Who sits gets up first.
    void WalkTo(glm::vec3 place);
    void SitOn(Seat& newSeat);  // nobody else gets it meanwhile

    enum class State
    {
        Walks,  // or gets up to do so
        Stands,
        Sits  // until somebody takes the seat away
    };
    State GetState() const { return state; }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Go(glm::vec3 place);
    void SitDown();
    void LeaveSeat();

    State state = State::Stands;
    Ref<Seat> seat;
    glm::vec3 besideSeat{0};  // where they get up again
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
    PersonView* view = nullptr;
};
