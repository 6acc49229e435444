#include "game/npcs/Stroller.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"

using State = NpcMovement::State;

static constexpr float TalkingDistance = 1.4f;

DESCRIBE(Stroller) { FIELDS(range); }

void Stroller::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
}

void Stroller::OnStarted()
{
    home = object->GetPosition();
    animator->Set("IdleAnimTypes", Chance::Whole(0, 2));
    animator->Set("talkingRandom", Chance::Whole(0, 4));
    StartRoutine(SpendTheBreak());
}

Routine Stroller::SpendTheBreak()
{
    const auto hasArrived = [this] { return movement->GetState() != State::Walks; };
    while (true)
    {
        co_await Seconds(Chance::Number(1, 8));
        SetOff();
        co_await Until(hasArrived);
        if (movement->GetState() == State::Sits)
            co_await Seconds(Chance::Number(12, 30));
    }
}

void Stroller::SetOff()
{
    if (Seat* const seat = Chance::Happens(0.4f) ? Seat::FindFree() : nullptr)
        return movement->SitOn(*seat);
    const Stroller* const other = Chance::OneOf(GetRunning());
    const bool joinsOther = other && other != this && !other->IsWalking() && !other->FindCompany();
    const glm::vec3 around = joinsOther ? other->object->GetPosition() : home;
    const auto place = Navigation::FindRandom(around, joinsOther ? TalkingDistance : range);
    movement->WalkTo(place.value_or(home));
}

bool Stroller::IsWalking() const { return movement->GetState() == State::Walks; }

Stroller* Stroller::FindCompany() const
{
    Stroller* nearest = nullptr;
    float distance = TalkingDistance;
    for (Stroller* other : GetRunning())
    {
        if (!other || other == this || other->IsWalking())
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
    const Stroller* const company = IsWalking() ? nullptr : FindCompany();
    animator->Set("talking", company != nullptr);
    if (!company || movement->GetState() != State::Stands)
        return;
    movement->TurnTo(company->object->GetPosition() - object->GetPosition());
}
