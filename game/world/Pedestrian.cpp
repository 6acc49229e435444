/*
 * Leads one pooled person along a way of waypoints, with stops beside it, until she can vanish
 * unseen. Come sets up what differs from visit to visit and starts PassThrough, which waits for
 * the movement between its steps and at last gives the object back to its pool. The place where
 * she stops is reserved by Waypoint::ChooseStop and has to be released, either by PassThrough or,
 * if she is disabled on the way, by OnDisabled.
 */
#include "game/world/Pedestrian.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/InSight.h"
#include "game/core/ObjectPoolManager.h"
#include "game/core/RangeRandom.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"
#include "game/world/Waypoint.h"

DESCRIBE(Pedestrian) { FIELDS(movementType, randomMovementType, walkSpeed, companion, onPedestrianSpawned); }

void Pedestrian::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
    view = object->GetComponent<PersonView>();
    if (randomMovementType)
        movementType = Chance::Happens(0.5f) ? PedestrianMovementType::RUN : PedestrianMovementType::WALK;
}

void Pedestrian::OnFrame()
{
    if (companion)
        companion->Set("MoveState", animator->Get("MoveState"));
}

void Pedestrian::OnDisabled()
{
    Listed::OnDisabled();
    // She may be sent away while she rests or walks to a stop; without this the place would stay
    // taken.
    if (stop)
        stop->RemoveStoppedPed();
    stop = nullptr;
}

void Pedestrian::Come(Ombrith::Waypoint& from)
{
    constexpr float most = 0.7f;
    // Drawn anew for each visit, up to 0.7 metres either way along x and z, so at most about 0.99
    // metres from the step itself.
    aside = {Chance::Number(-most, most), 0, Chance::Number(-most, most)};
    movement->walkSpeed = RangeRandom::RandomFloat(walkSpeed);
    animator->Set("WalkAnimTypes", Chance::Whole(0, 2));
    // The flag may still be set from an earlier visit of the same pooled object. The exchange
    // clears it for this one.
    if (std::exchange(hasBought, false))
        view->Hold("", Grip::Cup);
    target = &from;
    onPedestrianSpawned.Raise();
    StartRoutine(PassThrough());
}

Routine Pedestrian::PassThrough()
{
    while (Ombrith::Waypoint* const next = target->GetNextWaypoint())
    {
        if (target->IsTeleport)
            movement->GoOnFrom(next->object->GetPosition());
        target = next;
        // After each rest the choice is made again from where she now stands, so one stretch can
        // have several stops. The last call returns null, which also leaves stop empty while she
        // walks on. Runners never ask.
        while (movementType == PedestrianMovementType::WALK
               && (stop = Ombrith::Waypoint::ChooseStop(*this, object->GetPosition(), next->object->GetPosition())))
        {
            GoToStop();
            co_await Until([this] { return movement->HasArrived(); });
            BeAtStop();
            movement->RestFor(stop->PedestrianStopDur());
            co_await Until([this] { return movement->HasRested(); });
            stop->RemoveStoppedPed();
        }
        WalkOn();
        co_await Until([this] { return IsNearTarget() || movement->HasArrived(); });
    }
    // The way has ended, but she waits where she is until nobody can see her disappear.
    co_await Until([this] { return IsHidden(object->GetPosition()); });
    ObjectPoolManager::Instance()->BackToPool(object);
}

void Pedestrian::WalkOn()
{
    const glm::vec3 place = target->object->GetPosition() + aside;
    if (movementType == PedestrianMovementType::RUN)
        movement->RunTo(place);
    else
        movement->WalkTo(place);
}

/// Nobody slows down only because the way bends.
bool Pedestrian::IsNearTarget() const
{
    constexpr float near = 1.2f;
    // Measured to the same shifted place that WalkOn sends her to. Measured to the bare step, the
    // shift alone could use up most of the 1.2 metres.
    return glm::distance(object->GetPosition(), target->object->GetPosition() + aside) < near;
}

void Pedestrian::GoToStop()
{
    if (auto* const seat = stop->object->GetComponent<Seat>())
        movement->SitOn(*seat);
    else
        movement->StandAt(*stop->object);
}

void Pedestrian::BeAtStop()
{
    if (!stop->whileHere.empty() && !movement->IsCutOff())
        animator->SetTrigger(Chance::OneOf(stop->whileHere));
    // Something she did not get at a stop stays in her hand, while an earlier purchase is replaced
    // by the new one.
    if (stop->takesAway.empty() || (view->GetHeldThing().model && !hasBought))
        return;
    hasBought = true;
    view->Hold(stop->takesAway, Grip::Cup);
}
