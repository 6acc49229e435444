/*
 * Alternates between the chase of MeleeBoss and a defence at one of defendPos, where punches do
 * nothing and he slowly heals. Punches landed in the chase drop bottles, and ShowPoison points the
 * arrow at one while he defends. If a throwable touches him then, OnTriggerEnter replaces Fight
 * with BeStunned, which begins Fight anew when it ends. The list of bottles serves both the arrow
 * and the clearing up in OnDisabled.
 */
#include "game/story/fights/StrangerBossScript.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/core/EntityEnumFlag.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/GuideArrow.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(StrangerBossScript)
{
    MeleeBoss::Describe(description);
    FIELDS(timeToDefend, defendDur, healthRegenWhileDefendPerSec, stunnedDuration, weaknessWhileStunned, defendPos,
           onDefend, poisonPickable, hitToSpawnPoison, arrow, stunnedParticle);
}

Routine StrangerBossScript::Fight()
{
    while (true)
    {
        for (float seconds = 0; seconds < timeToDefend || IsStriking(); seconds += Time::Delta())
        {
            ChaseAndStrike();
            co_await NextFrame();
        }

        // Set before he walks off, so he is untouchable on the way too, and a throw can already
        // stun him there.
        SetDefending(true);
        onDefend.Raise();
        agent->SetEnabled(true);
        agent->SetDestination(Chance::OneOf(defendPos)->GetPosition());
        co_await Until([this] { return agent->HasArrived(); });

        agent->SetEnabled(false);
        animator->Set("defend", 1);
        AudioManager::Instance()->PlaySFXAtPoint("Ch1BossDefend", object->GetPosition());
        Cry();
        PopupTextManager::Instance()->Tell("boss-sambal", {.icon = "🌶️"});
        // 8 seconds at 0.5 a second give him back 4 health, never more than maxHealth.
        for (float seconds = 0; seconds < defendDur; seconds += Time::Delta())
        {
            FacePlayer();
            ShowPoison();
            Heal(healthRegenWhileDefendPerSec * Time::Delta());
            co_await NextFrame();
        }
        SetDefending(false);
    }
}

void StrangerBossScript::SetDefending(bool isNow)
{
    isDefending = isNow;
    SetUntouchable(isNow);
    if (isNow)
        return;
    animator->Set("defend", 0);
    if (arrow)
        arrow->PointAt(nullptr);
}

static bool LiesAbout(const Ref<SceneObject>& bottle)
{
    // The list also keeps bottles that are gone or were picked up. One counts only while it exists
    // and hangs directly under the storage.
    return bottle && bottle->GetParent() && bottle->GetParent()->GetComponent<PlacedObjectStorage>();
}

/// Where she finds the next bottle, unless she holds one. There always is one.
void StrangerBossScript::ShowPoison()
{
    const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    if (held && held->itemToPlace == poisonPickable)
        return arrow->PointAt(nullptr);
    // The search below is dereferenced unchecked, so a match has to exist. A new bottle is put
    // under the storage and is one.
    if (std::ranges::none_of(bottles, LiesAbout))
        SpawnPoisonPickable();
    arrow->PointAt(*std::ranges::find_if(bottles, LiesAbout));
}

void StrangerBossScript::OnTriggerEnter(Collider& other)
{
    // The collider may belong to a child of the thrown object, so the parents are searched, and
    // the whole object is destroyed.
    const auto* const thrown = other.object->GetComponentInParents<EntityEnumFlag>();
    if (!isDefending || !thrown || !thrown->Is(EntityKind::Ch1BossFightThrowable))
        return;
    World::Destroy(thrown->object);
    Begin(BeStunned());
}

Routine StrangerBossScript::BeStunned()
{
    // Ends the shield, so that punches count during the stun, and makes OnTriggerEnter ignore
    // further throws.
    SetDefending(false);
    agent->SetEnabled(false);
    weakness = weaknessWhileStunned;
    animator->Set("stunned", 1);
    stunnedParticle->SetActive(true);
    AudioManager::Instance()->PlaySFXAtPoint("Ch1BossStunned", object->GetPosition());
    co_await Seconds(stunnedDuration);
    ComeToHisSenses();
    // Fight starts from its top: he chases for the whole of timeToDefend before he hides again.
    Begin(Fight());
}

// Called at the end of the stun, but also from OnDown and OnDisabled, since BeStunned may be
// stopped before it gets there. It does no harm when he is not stunned.
void StrangerBossScript::ComeToHisSenses()
{
    weakness = 1;
    animator->Set("stunned", 0);
    stunnedParticle->SetActive(false);
}

void StrangerBossScript::OnHurt()
{
    // The particle serves as the flag for the stun. Punches during it are not counted; otherwise
    // each 8th one drops a bottle.
    const bool isStunned = stunnedParticle->IsActiveSelf();
    if (isStunned || ++hitCount < hitToSpawnPoison)
        return;
    hitCount = 0;
    SpawnPoisonPickable();
}

/// Between him and her.
void StrangerBossScript::SpawnPoisonPickable()
{
    // He has to turn first: the place is 1.1 metres ahead of him in his own space, one metre up.
    FacePlayer();
    SceneObject* const bottle =
        World::Instantiate(*poisonPickable->GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                            .position = object->ToWorld({0, 1, 1.1f})});
    auto* const body = bottle->GetComponent<Body>();
    body->SetKinematic(false);
    body->Push({0, 2, 0}, PushKind::VelocityChange);
    bottles.push_back(bottle);
}

/// What lies about is no longer needed. What she has picked up is hers.
void StrangerBossScript::OnDisabled()
{
    SetDefending(false);
    ComeToHisSenses();
    for (const Ref<SceneObject>& bottle : bottles)
        if (LiesAbout(bottle))
            World::Destroy(bottle.Get());
    bottles.clear();
}
