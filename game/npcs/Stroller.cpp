/*
 * Keeps a person busy with one routine at a time: by default a break, which alternates between
 * resting and setting off for a seat, for company or for a place near home. Begin exchanges the
 * routine, and doing refers to the one begun last. RunAndStay stops it without beginning another,
 * and LookIn takes an empty doing to mean that the person is to stay.
 */
#include "game/npcs/Stroller.h"

#include "engine/base/Chance.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"
#include "game/npcs/Sociable.h"

DESCRIBE(Stroller) { FIELDS(range); }

void Stroller::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    home = object->GetPosition();
}

void Stroller::OnStarted()
{
    // Come may have begun RunIn already, which the break must not replace.
    if (!doing)
        Begin(SpendTheBreak());
}

void Stroller::Begin(Routine next)
{
    if (doing)
        doing->Stop();
    // RunIn and SeeWhatGoesOn call Begin as their last step, so the routine stopped above can be
    // the caller itself. Nothing should follow such a call.
    doing = StartRoutine(std::move(next));
}

void Stroller::Come(glm::vec3 gate)
{
    // Whoever is still here does not jump to the gate. Beginning the break anew also ends a walk
    // home that is under way.
    if (object->IsActive())
        return Begin(SpendTheBreak());
    const glm::vec3 inTheCrowd(Chance::Number(-1.5f, 1.5f), 0, Chance::Number(-1, 1));
    object->SetPosition(gate + inTheCrowd);
    object->SetActive(true);
    // An inactive parent keeps the object inactive in spite of SetActive, and then no routine is
    // begun.
    if (object->IsActive())  // else all of them are away
        Begin(RunIn());
}

void Stroller::GoHome(glm::vec3 gate)
{
    if (object->IsActive())
        Begin(LeaveBy(gate));
}

void Stroller::RunAndStay(glm::vec3 place)
{
    if (doing)
        doing->Stop();
    // The routine has to be stopped first, or its next step would send them elsewhere.
    movement->RunTo(place);
}

Routine Stroller::LeaveBy(glm::vec3 gate)
{
    movement->WalkTo(gate);
    co_await Until([this] { return movement->HasLeft(); });
    object->SetActive(false);
}

void Stroller::LookIn(glm::vec3 place)
{
    const bool isToStay = !doing;
    if (!isToStay)
        Begin(SeeWhatGoesOn(place));
}

Routine Stroller::SeeWhatGoesOn(glm::vec3 place)
{
    movement->RunTo(place);
    co_await Until([this] { return movement->HasArrived(); });
    co_await Seconds(Chance::Number(4, 8));
    Begin(SpendTheBreak());
}

Routine Stroller::RunIn()
{
    movement->RunTo(home);
    co_await Until([this] { return movement->HasArrived(); });
    Begin(SpendTheBreak());
}

Routine Stroller::SpendTheBreak()
{
    while (true)
    {
        movement->RestFor(movement->IsSitting() ? Chance::Number(12, 30) : Chance::Number(1, 8));
        co_await Until([this] { return movement->HasRested(); });
        SetOff();
        co_await Until([this] { return movement->HasArrived(); });
    }
}

void Stroller::SetOff()
{
    // A seat is sought four times in ten. If none is free, they walk somewhere after all, as in
    // the other six.
    if (Seat* const seat = Chance::Happens(0.4f) ? Seat::FindFree() : nullptr)
        return movement->SitOn(*seat);
    const Sociable* const other = Chance::OneOf(Sociable::GetRunning());
    // Joins only somebody who stands or sits alone. If the one drawn is himself, is walking or has
    // company, he stays around home and does not draw again.
    const bool joinsOther = other && other->object != object && !other->IsWalking() && !other->FindCompany();
    const glm::vec3 around = joinsOther ? other->object->GetPosition() : home;
    const auto place = Navigation::FindRandom(around, joinsOther ? Sociable::TalkingDistance : range);
    // Home is also the way out when no place was found or the place has to stay clear for a quest.
    movement->WalkTo(place && !NPCQuestUtility::IsRoomNeeded(*place) ? *place : home);
}
