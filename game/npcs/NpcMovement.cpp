#include "game/npcs/NpcMovement.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/npcs/Seat.h"

static const TweenCourse Gently{.seconds = 0.4f, .ease = EaseType::easeInOutSine};

DESCRIBE(NpcMovement) {}

void NpcMovement::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    view = object->GetComponent<PersonView>();
}

void NpcMovement::OnDisabled()
{
    if (seat)
        seat->Take(nullptr);
}

void NpcMovement::WalkTo(glm::vec3 place)
{
    LeaveSeat();
    Go(place);
}

void NpcMovement::SitOn(Seat& newSeat)
{
    LeaveSeat();
    seat = &newSeat;
    seat->Take(this);
    Go(seat->object->GetPosition());
}

void NpcMovement::Go(glm::vec3 place)
{
    state = State::Walks;
    agent->SetDestination(place);
}

void NpcMovement::OnFrame()
{
    const bool hasSeat = seat && seat->IsRunning();
    if (state == State::Sits && !hasSeat)
        LeaveSeat();
    if (state == State::Walks && agent->IsEnabled() && agent->HasArrived())
    {
        state = State::Stands;
        if (hasSeat)
            SitDown();
    }

    const bool isWalking = glm::length(agent->GetVelocity()) > 0.15f;
    animator->Set("MoveState", isWalking ? 0.5f : 0);
}

void NpcMovement::SitDown()
{
    state = State::Sits;
    agent->SetEnabled(false);  // the chair stands where nobody can walk
    view->SetSeatHeight(seat->height);
    animator->Set("IdleType", 2);
    besideSeat = object->GetPosition();
    MoveTo(object, seat->object->GetPosition(), Gently);
    TurnTo(object, seat->object->GetRotation(), Gently);
}

void NpcMovement::LeaveSeat()
{
    if (seat)
        seat->Take(nullptr);
    seat = nullptr;
    if (state != State::Sits)
        return;
    state = State::Stands;
    animator->Set("IdleType", 0);
    MoveTo(object, besideSeat, Gently);
    CallLater(this, Gently.seconds, [this] { agent->SetEnabled(true); });
}
