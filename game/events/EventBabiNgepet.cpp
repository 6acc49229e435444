/*
 * Puts a pig at one of its places by chance, and on the punch pays a random sum, counts an
 * achievement and ends the event.
 */
#include "game/events/EventBabiNgepet.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/events/NPCBabiNgepet.h"
#include "game/save/SavedAsOne.h"
#include "game/services/achievements/AchievementManager.h"

#include <cmath>

DESCRIBE(EventBabiNgepet)
{
    EventBaseClass::Describe(description);
    FIELDS(spawnPos, getMoneyRandom, achievements, poofParticle, OnPunched);
}

void EventBabiNgepet::Initialize()
{
    pig = &Bring(GetRandomNPCTemplate(), *Chance::OneOf(spawnPos));
    pig->GetComponent<NPCBabiNgepet>()->Spawned(*this);
}

void EventBabiNgepet::Punched()
{
    const SavedAsOne changes;  // a pig that has paid counts
    AudioManager::Instance()->PlaySFXAtPoint("BabiNgepetHit", pig->GetPosition());
    poofParticle->SetPosition(pig->GetPosition());
    poofParticle->SetRotation(pig->GetRotation());
    poofParticle->SetActive(true);
    // One is added because the floor cuts off the fraction: with 5 and 10 a draw of 10.7 pays 10,
    // which would hardly ever come otherwise.
    const float money = std::floor(Chance::Number(getMoneyRandom.x, getMoneyRandom.y + 1));
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, money, /*notify*/ true);
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
    World::Destroy(pig.Get());
    // Takes the event off the manager's list, without which the timer of its group would stand
    // still.
    EventCleared();
    OnPunched.Raise();
}
