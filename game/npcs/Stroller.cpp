#include "game/npcs/Stroller.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/npcs/Seat.h"

static constexpr float TalkingDistance = 1.4f;
static const TweenCourse Gently{.seconds = 0.4f, .ease = EaseType::easeInOutSine};

DESCRIBE(Stroller) { FIELDS(range); }

void Stroller::OnStarted()
{
    home = object->GetPosition();
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    view = object->GetComponent<PersonView>();
    animator->Set("IdleAnimTypes", Chance::Whole(0, 2));
    animator->Set("talkingRandom", Chance::Whole(0, 4));
    StartRoutine(SpendTheBreak());
}

void Stroller::OnDisabled()
{
    Listed::OnDisabled();
    if (seat)
        seat->Take(nullptr);
}

Routine Stroller::SpendTheBreak()
{
    const auto hasArrived = [this] { return agent->HasArrived(); };
    while (true)
    {
        co_await Seconds(Chance::Number(1, 8));
        ChooseDestination();
        state = State::Walks;
        co_await Until(hasArrived);
        state = State::Stands;
        if (seat)
        {
            SitDown();
            co_await Seconds(Chance::Number(12, 30));
            StandUp();
            co_await Seconds(Gently.seconds);
            agent->SetEnabled(true);
        }
    }
}

void Stroller::ChooseDestination()
{
    seat = Chance::Happens(0.4f) ? Seat::FindFree() : nullptr;
    if (seat)
    {
        seat->Take(this);
        return agent->SetDestination(seat->object->GetPosition());
    }
    const Stroller* const other = Chance::OneOf(GetRunning());
    const bool joinsOther = other && other != this && other->state != State::Walks && !other->FindCompany();
    const glm::vec3 around = joinsOther ? other->object->GetPosition() : home;
    const auto place = Navigation::FindRandom(around, joinsOther ? TalkingDistance : range);
    agent->SetDestination(place.value_or(home));
}

void Stroller::SitDown()
{
    state = State::Sits;
    agent->SetEnabled(false);  // the chair stands where nobody can walk
    view->SetSeatHeight(seat->height);
    animator->Set("IdleType", 2);
    besideSeat = object->GetPosition();
    MoveTo(object, seat->object->GetPosition(), Gently);
    TurnTo(object, seat->object->GetRotation(), Gently);
}

void Stroller::StandUp()
{
    state = State::Stands;
    animator->Set("IdleType", 0);
    MoveTo(object, besideSeat, Gently);
    if (seat)
        seat->Take(nullptr);
    seat = nullptr;
}

Stroller* Stroller::FindCompany() const
{
    Stroller* nearest = nullptr;
    float distance = TalkingDistance;
    for (Stroller* other : GetRunning())
    {
        if (!other || other == this || other->state == State::Walks)
            continue;
        const float to = glm::distance(other->object->GetPosition(), object->GetPosition());
        if (to < distance)
        {
            nearest = other;
            distance = to;
        }
    }
    return nearest;
}

void Stroller::OnFrame()
{
    const bool isWalking = state == State::Walks && glm::length(agent->GetVelocity()) > 0.15f;
    animator->Set("MoveState", isWalking ? 0.5f : 0);

    const Stroller* const company = state == State::Walks ? nullptr : FindCompany();
    animator->Set("talking", company != nullptr);
    if (!company || state != State::Stands)
        return;
    const glm::vec3 way = company->object->GetPosition() - object->GetPosition();
    const glm::quat towards = glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0));
    object->SetRotation(glm::slerp(object->GetRotation(), towards, std::min(1.0f, 4 * Time::Delta())));
}
