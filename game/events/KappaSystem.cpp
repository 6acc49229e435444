/*
 * Lets a pond swallow what falls into it and, at night, answer a wanted item by chance with the
 * kappa. OnTriggerEnter sorts out what is kept, Swallow destroys the rest, and SpawnKappa brings
 * him up until DespawnKappa is called. Whether he is up is known only from his object being
 * active, which the signs at the pond and the trigger both go by.
 */
#include "game/events/KappaSystem.h"

#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/events/NPCKappa.h"
#include "game/interaction/PickablesScript.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(KappaSystem)
{
    FIELDS(requiredItems, kappaSpawnChance, kappaNPC, kappaSpawnParticle, kappaDespawnParticle, splash, sleeping,
           hungry);
    OPERATION(DespawnKappa);
}

void KappaSystem::OnStarted()
{
    DayNightManager& clock = *DayNightManager::Instance();
    clock.OnDayStartEvent.Add(this, &KappaSystem::OnDayStarted);
    clock.OnNightStartEvent.Add(this, &KappaSystem::ShowWhatHeDoes);
    // The clock tells of changes only, so the present time has to be shown by hand once.
    ShowWhatHeDoes();
    constexpr float untilAllIsStill = 2;  // what was in the air when the player left can be fetched by diving
    CallLater(this, untilAllIsStill, [this] { swallows = true; });
}

void KappaSystem::ShowWhatHeDoes()
{
    // Goes by whether he is active, so he has to be switched on or off before this is called. By
    // day he counts as asleep even while he is still up.
    const bool isDay = DayNightManager::IsDay();
    sleeping->SetActive(isDay);
    hungry->SetActive(!isDay && !kappaNPC->object->IsActive());
}

void KappaSystem::OnDayStarted()
{
    ShowWhatHeDoes();
    if (kappaNPC->object->IsActive())
        kappaNPC->GoToBed();
}

/// Not what was put there, or has been lying there since the player was here last.
static bool Falls(const PickablesScript& thing)
{
    constexpr float slow = 0.3f;
    const auto* const body = thing.object->GetComponent<Body>();
    // A thing without a body, or with a kinematic one, does not fall. Neither does one that rolls
    // in at 0.2, while one at 5 does.
    return body && !body->IsKinematic() && glm::length(body->GetVelocity()) > slow;
}

/// While he is there, one throws things to him, and what misses him can be fetched by diving. So can what is needed.
void KappaSystem::OnTriggerEnter(Collider& other)
{
    // The collider may belong to a part of the thing, so its parents are asked, too.
    auto* const thing = other.object->GetComponentInParents<PickablesScript>();
    const bool isKept = !thing || thing->AwaitsDestruction() || thing->isNotDestroyable || !Falls(*thing);
    if (isKept || !swallows || kappaNPC->object->IsActive())
        return;
    // Has to be asked before Swallow, which destroys the thing.
    const bool isWanted = std::ranges::count(requiredItems, thing->itemToPlace) > 0;
    Swallow(*thing);
    // By day even a wanted item is lost for nothing.
    if (DayNightManager::IsDay())
        return PopupTextManager::Instance()->Tell("kappa-item-thrown-day");
    if (!isWanted)
        return PopupTextManager::Instance()->Tell("kappa-wrong-item-thrown");
    AudioManager::Instance()->PlaySFX("Poof");
    // From percent to a share of 1: 50 becomes 0.5.
    if (Chance::Happens(kappaSpawnChance / 100))
        SpawnKappa();
    else
        AudioManager::Instance()->PlaySFX("Gurgle");  // that was not enough
}

void KappaSystem::Swallow(PickablesScript& thing)
{
    // There is one splash for the whole pond, which moves to each thing that falls in.
    splash->object->SetPosition(thing.object->GetPosition());
    splash->Play();
    Audio::PlayAt("Fall into water", thing.object->GetPosition());
    thing.DestroyAfterThrow();
}

void KappaSystem::SpawnKappa()
{
    kappaNPC->object->SetActive(true);
    kappaSpawnParticle->Play();
    AudioManager::Instance()->PlaySFX("KappaSpawned");
    ShowWhatHeDoes();
}

void KappaSystem::DespawnKappa()
{
    kappaNPC->object->SetActive(false);
    kappaDespawnParticle->Play();
    ShowWhatHeDoes();
}
