#pragma once
#include "engine/scene/Scene.h"

#include <optional>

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
    void RunTo(glm::vec3 place);
    void StandAt(const SceneObject& post);    // and look along its z axis
    void SitOn(Seat& newSeat);                // nobody else gets it; stops if it is taken away or falls over
    bool CanSitOn(const Seat& wanted) const;  // it stands on their floor, and neither a wall nor furniture before it

    void RestFor(float seconds);  // if nobody needs the place
    bool HasRested() const;
    void GoOnFrom(glm::vec3 place);  // at once, as if they had gone there

    void TurnTo(glm::vec3 direction);  // a little in each frame

    float walkSpeed = 0;  // metres a second; at first that of the agent

    // Either stops them on the way, and they go on afterwards.
    bool isWaiting = false;
    bool isKeptBack = false;  // from the picture of a talk

    enum class State
    {
        Walks,  // or gets up to do so
        Stands,
        Sits
    };
    State GetState() const { return state; }
    bool HasArrived() const { return state != State::Walks; }  // or is as near as it can get
    bool IsCutOff() const;  // stands elsewhere, for there is no way; walks on by itself once there is one
    bool HasLeft() const;   // has arrived, or is cut off where nobody sees him go
    bool IsSitting() const { return state == State::Sits; }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Go(glm::vec3 place, float speed);
    void SitDown();
    bool HasLostSeat() const;
    void FreeSeat();
    void GetUp();
    void LeaveSeat();  // and get up

    static constexpr float runSpeed = 3;  // metres a second

    State state = State::Stands;
    float pace = 0;                   // of the last walk
    std::optional<glm::vec3> goal;    // of the last walk
    std::optional<glm::vec3> facing;  // where they look when they have arrived
    Ref<Seat> seat;
    glm::vec3 besideSeat{0};  // where they get up again
    double restEnds = 0;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
    PersonView* view = nullptr;
};
