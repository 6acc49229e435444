#include "game/canteen/CustomerScript.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Label.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/RangeRandom.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"

DESCRIBE(CustomerScript)
{
    FIELDS(waitingTimeRandomDur, eatingTimeRandomDur, requestStockRandomAmount, payMultiplier, canvas, order);
}

void CustomerScript::OnCreated() { mover = object->GetComponent<NpcMovement>(); }

void CustomerScript::Begin(Routine next)
{
    if (doing)
        doing->Stop();
    doing = StartRoutine(std::move(next));
}

void CustomerScript::Spawned(StandScript& stand, const SceneObject& exit)
{
    targetedStand = &stand;
    exitPoint = exit.GetPosition();
    requestedStockAmount = RangeRandom::RandomInt(requestStockRandomAmount + glm::vec2(0, 1));
    Begin(Visit());
}

Routine CustomerScript::Visit()
{
    const auto hasArrived = [this] { return mover->GetState() != NpcMovement::State::Walks; };
    mover->WalkTo(targetedStand->GetLastQueuePos());
    co_await Until(hasArrived);
    state = State::IdleInQueue;
    patience = RangeRandom::RandomFloat(waitingTimeRandomDur);
    targetedStand->CustomerArrivedInQueue(*this);
    if (canvas)
    {
        order->SetText(std::to_string(requestedStockAmount));
        canvas->SetActive(true);
    }
    const auto isImpatient = [this] { return !isBeingServed && (patience -= Time::Delta()) <= 0; };
    co_await Until(isImpatient);
    object->GetComponent<Animator>()->Set("isAngry", 1);
    Begin(Leave(/*runs*/ false));
}

void CustomerScript::RefreshQueuePos(glm::vec3 place) { mover->WalkTo(place); }

void CustomerScript::FinishBeingServed()
{
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, targetedStand->GetTier().price * requestedStockAmount
                                                               * payMultiplier * 2 * 1.5f);
    targetedStand->CustomerLeaveQueue(*this);
    targetedStand = nullptr;
    if (canvas)
        canvas->SetActive(false);
    object->GetComponent<Animator>()->Set("WalkType", 1);
    object->GetComponent<PersonView>()->Hold("bakso", Grip::Tray);
    const Ref<Seat> seat = Seat::FindFree();
    if (!seat)
        return Begin(Leave(false));
    Begin(Eat(seat));
}

Routine CustomerScript::Eat(Ref<Seat> seat)
{
    const auto hasArrived = [this] { return mover->GetState() != NpcMovement::State::Walks; };
    state = State::WalkToChair;
    mover->SitOn(*seat);
    co_await Until(hasArrived);
    if (mover->GetState() == NpcMovement::State::Sits)
    {
        state = State::IdleInChair;
        object->GetComponent<Animator>()->Set("IdleType", 1);
        const double end = Time::Now() + RangeRandom::RandomFloat(eatingTimeRandomDur);
        const auto isOver = [this, end] { return Time::Now() > end || mover->GetState() != NpcMovement::State::Sits; };
        co_await Until(isOver);
        if (Time::Now() <= end)
            object->GetComponent<Animator>()->Set("isAngry", 1);  // somebody has taken the chair away
        object->GetComponent<Animator>()->Set("WalkType", 0);
        object->GetComponent<PersonView>()->Hold("", Grip::Tray);
    }
    Begin(Leave(false));
}

Routine CustomerScript::Leave(bool)
{
    const auto hasArrived = [this] { return mover->GetState() != NpcMovement::State::Walks; };
    state = State::WalkBackToSpawn;
    if (targetedStand)
        targetedStand->CustomerLeaveQueue(*this);
    targetedStand = nullptr;
    if (SpawnTrashScript::HasInstance())
        SpawnTrashScript::Instance()->TrySpawnTrash();
    mover->WalkTo(exitPoint);
    co_await Until(hasArrived);
    World::Destroy(object);
}

void CustomerScript::CustomerDiusir(bool runs) { Begin(Leave(runs)); }
