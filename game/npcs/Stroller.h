#pragma once
#include "engine/scene/Listed.h"

class Animator;
class NavAgent;
class PersonView;
class Routine;
class Seat;

/// Somebody who has a break: walks about, sits down for a while and talks to whom he meets.
class Stroller : public Listed<Stroller>
{
public:
    void Describe(Description& description) override;

    enum class State
    {
        Walks,
        Stands,
        Sits
    };
    State GetState() const { return state; }

protected:
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Routine SpendTheBreak();
    void ChooseDestination();
    void SitDown();
    void StandUp();
    Stroller* FindCompany() const;  // who stands or sits close by

    float range = 9;  // metres that he goes from where he began

    State state = State::Stands;
    glm::vec3 home{0};
    Ref<Seat> seat;
    glm::vec3 besideSeat{0};  // where he gets up again
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
    PersonView* view = nullptr;
};
