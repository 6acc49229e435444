/*
 * Lets a thief sneak to a stand in stages, take stock and flee. The routine Rob sets the pace, but
 * the steps of the animation play the tune, and the end of the tune tells Rob when to stop and
 * look round. stolenStock links theft and catch: while it names a stand, he has something to
 * return.
 */
#include "game/events/obstacles/BocilPencuri.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/canteen/StandScript.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <utility>

DESCRIBE(BocilPencuri)
{
    ObstacleKid::Describe(description);
    FIELDS(sneakSpeed, runSpeed, runSpeedMult, listeningDuration, stealingDuration, usePercentage, percentage,
           minAmount, maxAmount, tune, tuneToSee, loot, scaredPanel);
}

void BocilPencuri::OnCreated()
{
    ObstacleKid::OnCreated();
    voice = object->GetComponent<AudioSource>();
    animator->momentReached.Add(this, &BocilPencuri::OnMoment);
}

void BocilPencuri::OnMoment(const std::string& moment)
{
    if (moment != "step" || tune.empty())
        return;
    if (!tune[note].empty())
    {
        voice->PlayOneShot(tune[note]);
        tuneToSee->Play();
    }
    // With four notes, the step after index 3 brings note back to 0 and ends the round. The flag
    // then stays set until Rob clears it.
    note = (note + 1) % tune.size();
    isTuneOver |= note == 0;
}

void BocilPencuri::Show(Act act, float way)
{
    animator->Set("MoveState", static_cast<float>(act));
    animator->Set("Sneaking", way);
}

static float OneOfTwoWays() { return static_cast<float>(Chance::Whole(0, 2)); }

void BocilPencuri::SneakTo(StandScript& stand) { robbery = StartRoutine(Rob(&stand)); }

/// Or the player has built something before it.
static bool IsInReach(const SceneObject& place, const SceneObject& thief)
{
    constexpr float armLength = 1.5f;
    return glm::distance(place.GetPosition(), thief.GetPosition()) < armLength;
}

Routine BocilPencuri::Rob(StandScript* stand)
{
    while (true)
    {
        Show(Act::Sneak, OneOfTwoWays());
        WalkTo(*stand->besideQueue, sneakSpeed);
        // Cleared before each wait, or the last round would end this one at once. An empty tune
        // never sets it, so he then goes all the way without a stop.
        isTuneOver = false;
        co_await Until([this] { return isTuneOver || HasArrived(); });
        if (HasArrived())
            break;
        agent->Stop();
        Show(Act::LookRound, 0);
        co_await Seconds(listeningDuration);
    }
    agent->Stop();
    // Arrived may mean only as near as he could get; from there he flees with nothing.
    if (!IsInReach(*stand->besideQueue, *object))
        co_return RunAway();
    TurnTo(object, stand->besideQueue->GetRotation(), {.seconds = 0.25f});
    Show(Act::Steal, OneOfTwoWays());
    co_await Seconds(stealingDuration);
    StealStock(*stand);
    RunAway();
}

int BocilPencuri::GetLoot(int stock) const
{
    // 25 percent of a stock of 10 is 2.5, which by default rounds to the even 2. With amounts 1
    // and 4 and a stock of 3, the draw is 1 or 2.
    const int wanted = usePercentage ? static_cast<int>(std::nearbyint(percentage / 100 * static_cast<float>(stock)))
                                     : Chance::Whole(minAmount, std::min(stock, maxAmount));
    return std::min(wanted, stock);
}

void BocilPencuri::StealStock(StandScript& stand)
{
    stolenStock = {&stand, GetLoot(stand.stockAmount)};
    stand.AddStock(-stolenStock.amount);
    loot->SetActive(stolenStock.amount > 0);
    const auto tell = [] { PopupTextManager::Instance()->Tell("stock-stealed"); };
    if (stolenStock.amount > 0)
        PopupTextManager::Instance()->WhenPlayerHasTime({&stand, tell});
    AudioManager::Instance()->PlaySFX("ThiefAmbilBarang");
}

void BocilPencuri::OnCaught()
{
    // A robbery still under way would go on to steal after he has fled.
    if (robbery)
        robbery->Stop();
    tune.clear();
    if (stolenStock.stand)
        ReturnStock();
    RunAway();
}

void BocilPencuri::GiveUp()
{
    if (!isNPCBackToSpawn())
        OnCaught();
}

void BocilPencuri::ReturnStock()
{
    // Emptied first, so a second catch gives nothing back again and RunAway sees him without loot.
    const StealedStock returned = std::exchange(stolenStock, {});
    returned.stand->TakeBack(returned.amount);
    loot->SetActive(false);
    scaredPanel->SetActive(true);
}

void BocilPencuri::RunAway()
{
    const float inAPanic = Chance::Happens(0.5f) ? 0.5f : 1;
    Show(Act::Run, stolenStock.stand ? 0 : inAPanic);
    // The factor builds up over several flights: with 1.5, a speed of 2.6 becomes 3.9 and then
    // 5.85.
    runSpeed *= runSpeedMult;
    Leave(runSpeed);
}
