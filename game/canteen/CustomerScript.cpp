/*
 * Carries one customer through a visit as a chain of routines: queueing, then eating if a chair is
 * found, then walking out and being destroyed. Begin swaps one routine for the next, so a single
 * one drives the visit at a time. BecomeNext, StartBeingServed and FinishBeingServed move it on
 * from outside, while a punch or a dismissal cuts it short. What happens then depends on state,
 * willNotPay and refusal. targetedStand is set only until the customer leaves the queue.
 */
#include "game/canteen/CustomerScript.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/canteen/ChairManager.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/canteen/CustomerCanvasScript.h"
#include "game/canteen/StandLooks.h"
#include "game/canteen/StandScript.h"
#include "game/core/EarningsFactors.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/RangeRandom.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/npcs/NpcMovement.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>
#include <utility>

DESCRIBE(CustomerRandomRequestStockAmount) { FIELDS(stockType, requestStockRandomAmount); }
DESCRIBE(CustomerScript)
{
    FIELDS(type, requestStockRandomAmount, generalRequestStockRandomAmount, boongRequestStockRandomAmount,
           refusalTemplate, waitingTimeRandomDur, eatingTimeRandomDur, payMultiplier, sfxDipukulAudioID, canvas);
}

void CustomerScript::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
}

void CustomerScript::Begin(Routine next)
{
    if (visit)
        visit->Stop();
    visit = StartRoutine(std::move(next));
}

void CustomerScript::Spawned(StandScript& stand, glm::vec3 exit)
{
    isNext = false;
    targetedStand = &stand;
    despawnPoint = exit;
    stand.CustomerSpawned(*this);
    // Decided before the amount is drawn, since GetRequestStockRandomAmount looks at willNotPay as
    // well as at targetedStand. Without a refusalTemplate the obstacle manager is not even asked.
    willNotPay = refusalTemplate && EventObstacleManager::CanExecuteBocilBayarBoong(*this);
    const glm::vec2 amount = GetRequestStockRandomAmount();
    // A range of 1 to 3 is passed on as 1 to 4, whose upper end is left out, so 1, 2 or 3 portions
    // are ordered.
    requestedStockAmount = RangeRandom::RandomInt(amount + glm::vec2(0, 1));  // both ends may come
    BeOneself();
    Begin(Queue());
}

/// Each has his own way to walk, to run and to wait.
void CustomerScript::BeOneself()
{
    animator->Set("WalkAnimTypes", Chance::Whole(0, 2));
    animator->Set("RunAnimTypes", Chance::Whole(0, 2));
    animator->Set("IdleAnimTypes", Chance::Whole(0, 4));
}

glm::vec2 CustomerScript::GetRequestStockRandomAmount() const
{
    if (willNotPay)
        return boongRequestStockRandomAmount;
    const auto own = std::ranges::find(requestStockRandomAmount, targetedStand->data->stockType,
                                       &CustomerRandomRequestStockAmount::stockType);
    return own != requestStockRandomAmount.end() ? own->requestStockRandomAmount : generalRequestStockRandomAmount;
}

Routine CustomerScript::Queue()
{
    movement->StandAt(targetedStand->GetLastQueuePos());
    co_await Until([this] { return movement->HasArrived(); });
    // The state is still WalkToStand here, so CustomerDiusir takes the mild way out and no respect
    // is lost. The stand is told first, while targetedStand is still set.
    if (movement->IsCutOff())
    {
        targetedStand->CustomerCutOff();
        co_return CustomerDiusir(/*runs*/ false);
    }

    state = CustomerState::IdleInQueue;
    canvas->SetRequestedStock(targetedStand->data->foodPicture, requestedStockAmount);
    targetedStand->CustomerArrivedInQueue(*this);

    const float patienceDuration = RangeRandom::RandomFloat(waitingTimeRandomDur);
    // During the tutorial no time is counted, so the bar stands still and patience does not run
    // out. Otherwise, with 40 seconds of patience, 10 seconds of waiting leave the bar at 1 - 10 /
    // 40 = 0.75.
    for (float waited = 0; waited < patienceDuration;)
    {
        co_await NextFrame();
        if (!QuestManager::Instance()->isInTutorial)
            waited += Time::Delta();
        canvas->SetPatienceFill(1 - waited / patienceDuration);
    }
    LeaveAngrily(/*runs*/ false);
}

void CustomerScript::RefreshQueuePos(const SceneObject& place) { movement->StandAt(place); }

void CustomerScript::BecomeNext()
{
    canvas->SetNext();
    // Being told again repeats only the display; becameNext is raised once a visit, as exchange
    // gives back the old value.
    if (!std::exchange(isNext, true))
        becameNext.Raise(this);
}

// Ends Queue, so patience cannot run out during the serving. No routine of the visit follows until
// FinishBeingServed begins one. The state is left as it is, so anyone sent away from the queue
// meanwhile still counts as not having paid.
void CustomerScript::StartBeingServed()
{
    visit->Stop();  // there is no need for patience any more
    canvas->HidePanel();
}

// The order matters: the price, RefuseToPay and TakeFood all read targetedStand, which
// LeaveStandQueue clears. The price is worked out for a refusal too, since PayAfterAll may collect
// it later.
void CustomerScript::FinishBeingServed()
{
    price = targetedStand->GetTier().price * requestedStockAmount * payMultiplier * EarningsFactors;
    if (willNotPay)
        RefuseToPay();
    else
        Pay();
    TakeFood();
    LeaveStandQueue();
    if (ChairPickableScript* const chair = willNotPay ? nullptr : ChairManager::Instance()->GetEmptyChair(*movement))
        return Begin(Eat(chair));
    LeaveContent();
}

void CustomerScript::Pay()
{
    const float rating = PopularityRankManager::Instance()->CustomerAddRating();
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, price);  // which saves both
    canvas->ShowCanvasMoney(price, rating);
    AudioManager::Instance()->PlaySFXAtPoint("CustomerPays", object->GetPosition());
}

void CustomerScript::RefuseToPay()
{
    constexpr float leisure = 0.7f;
    refusal = World::Instantiate(
        *refusalTemplate, {.parent = object, .position = object->GetPosition(), .rotation = object->GetRotation()});
    targetedStand->object->GetComponent<StandLooks>()->PinDrawing(object->GetComponent<PersonView>()->GetLook());
    movement->walkSpeed *= leisure;
    // Captures nothing and is handed over with the stand, not with the customer, who may be
    // destroyed before the player has time.
    const auto tell = [] { PopupTextManager::Instance()->Tell("popup-gak-bayar"); };
    PopupTextManager::Instance()->WhenPlayerHasTime({targetedStand.Get(), tell});
}

void CustomerScript::PayAfterAll()
{
    // Only hidden: refusal stays set, so further punches still end in that branch of Punched and
    // cost no respect.
    refusal->SetActive(false);
    Pay();
    canvas->SetScared();
    Begin(Leave(/*runs*/ true));
}

void CustomerScript::TakeFood()
{
    const StandData& stand = *targetedStand->data;
    object->GetComponent<PersonView>()->Hold(stand.food, stand.isInBowl ? Grip::Bowl : Grip::Cup);
    animator->ReplaceClip("CustomerDefaultSit", stand.eatingAnim);
    if (stand.isInBowl)
        animator->ReplaceClip("CustomerDefaultWalkWithFood", "carry-bowl");
    animator->Set("WalkType", 1);
}

// Clearing the pointer lets this be called twice: someone who was served and later leaves angrily
// has left the queue already.
void CustomerScript::LeaveStandQueue()
{
    if (targetedStand)
        targetedStand->CustomerLeaveQueue(*this);
    targetedStand = nullptr;
}

Routine CustomerScript::Eat(Ref<ChairPickableScript> chair)
{
    state = CustomerState::WalkToChair;
    movement->SitOn(*chair->FindFreeSeat());
    co_await Until([this] { return movement->HasArrived(); });
    if (!movement->IsSitting())  // somebody has taken the chair away
        co_return LeaveAngrily(/*runs*/ false);

    state = CustomerState::IdleInChair;
    AudioManager::Instance()->PlaySFXAtPoint("CustomerDuduk", object->GetPosition());
    animator->Set("IdleType", 1);
    const double end = Time::Now() + RangeRandom::RandomFloat(eatingTimeRandomDur);
    const auto isOver = [this, end]
    {
        const bool isPlayerLeaving = SceneLoadManager::IsInLoading();  // what he thinks of it counts all the same
        return Time::Now() >= end || !movement->IsSitting() || isPlayerLeaving;
    };
    // Three things end the wait: the time drawn, the loss of the seat or a scene being loaded.
    // Only the lost seat spoils the meal, hence the second look at IsSitting below.
    co_await Until(isOver);

    if (!movement->IsSitting())
        co_return LeaveAngrily(/*runs*/ false);
    FinishEating(*chair);
}

void CustomerScript::FinishEating(const ChairPickableScript& chair)
{
    PopularityRankManager& canteen = *PopularityRankManager::Instance();
    // A seated customer adds rating a second time, after that of Pay: for the chair and for the
    // meal. With 2 and 1 the canvas shows 3.
    const float forChair =
        canteen.AddRating(chair.chairRatingIncrease, /*applyTrashFactor*/ true, /*applyEarningsFactors*/ true);
    canvas->ShowAddRating(forChair + canteen.CustomerAddRating());
    object->GetComponent<PersonView>()->Hold("", Grip::Cup);
    animator->Set("WalkType", 0);
    LeaveContent();
}

Routine CustomerScript::Leave(bool runs)
{
    state = CustomerState::WalkBackToSpawn;
    if (runs)
        movement->RunTo(despawnPoint);
    else
        movement->WalkTo(despawnPoint);
    co_await Until([this] { return movement->HasLeft(); });
    World::Destroy(object);
}

void CustomerScript::LeaveContent()
{
    if (SpawnTrashScript::HasInstance())
        SpawnTrashScript::Instance()->TrySpawnTrash();
    Begin(Leave(/*runs*/ false));
}

void CustomerScript::LeaveAngrily(bool runs)
{
    GetAngry();
    LeaveStandQueue();
    Begin(Leave(runs));
    if (!runs)  // else it is not for what the canteen lacks
        OneTimePopUpManagers::Instance()->ShowPopUp(OneTimePopUpType::Respect);
}

void CustomerScript::GetAngry()
{
    // AddRespect does not scale losses, so a hundred of these take one point off.
    constexpr float respectLoss = -0.01f;
    RespectManager::Instance()->AddRespect(type, respectLoss);
    canvas->SetAngry();
    animator->Set("isAngry", 1);
}

void CustomerScript::CustomerDiusir(bool runs)
{
    // Goes by where the customer is now: one bound for a chair or sitting on it gets angry and
    // runs, whatever the argument says. Those already walking out just set off again.
    const bool hasPaid = state == CustomerState::WalkToChair || state == CustomerState::IdleInChair;
    if (hasPaid)
        return LeaveAngrily(/*runs*/ true);
    LeaveStandQueue();
    Begin(Leave(runs));
}

bool CustomerScript::Punched(bool /*isOneHit*/)
{
    if (QuestManager::Instance()->isInTutorial)
        return false;
    if (!sfxDipukulAudioID.empty())
        AudioManager::Instance()->PlaySFXAtPoint(sfxDipukulAudioID, object->GetPosition());
    animator->SetTrigger("beHit");
    // Marks the first punch before anything is done about it; later ones neither collect money nor
    // send the customer off again.
    const bool isFirst = !std::exchange(wasPunched, true);
    if (refusal)  // he had it coming
    {
        if (isFirst)
            PayAfterAll();
        return true;
    }
    if (isFirst)
    {
        CustomerDiusir(/*runs*/ true);
        OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::NonjokPelanggan);
    }
    GetAngry();
    return true;
}
