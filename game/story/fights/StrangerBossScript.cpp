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
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"

DESCRIBE(StrangerBossScript)
{
    MeleeBoss::Describe(description);
    FIELDS(timeToDefend, defendDur, healthRegenWhileDefendPerSec, stunnedDuration, defendPos, onDefend, poisonPickable,
           hitToSpawnPoison, stunnedParticle);
}

Routine StrangerBossScript::Fight()
{
    while (true)
    {
        canTakeDmg = true;
        for (float seconds = 0; seconds < timeToDefend || IsStriking(); seconds += Time::Delta())
        {
            ChaseAndStrike();
            co_await NextFrame();
        }

        canTakeDmg = false;
        agent->SetEnabled(true);
        agent->SetDestination(Chance::OneOf(defendPos)->GetPosition());
        co_await Until([this] { return agent->HasArrived(); });

        agent->SetEnabled(false);
        animator->Set("defend", 1);
        AudioManager::Instance()->PlaySFXAtPoint("Ch1BossDefend", object->GetPosition());
        isDefending = true;
        onDefend.Raise();
        for (float seconds = 0; seconds < defendDur; seconds += Time::Delta())
        {
            FacePlayer();
            Heal(healthRegenWhileDefendPerSec * Time::Delta());
            co_await NextFrame();
        }
        isDefending = false;
        animator->Set("defend", 0);
    }
}

void StrangerBossScript::OnCollisionEnter(const Collision& collision)
{
    const auto* const thrown = collision.other->object->GetComponentInParents<EntityEnumFlag>();
    if (!isDefending || !thrown || !thrown->Is(EntityKind::Ch1BossFightThrowable))
        return;
    World::Destroy(thrown->object);
    Begin(BeStunned());
}

Routine StrangerBossScript::BeStunned()
{
    isDefending = false;
    canTakeDmg = true;
    animator->Set("defend", 0);
    animator->Set("stunned", 1);
    stunnedParticle->SetActive(true);
    AudioManager::Instance()->PlaySFXAtPoint("Ch1BossStunned", object->GetPosition());
    co_await Seconds(stunnedDuration);
    animator->Set("stunned", 0);
    stunnedParticle->SetActive(false);
    Begin(Fight());
}

void StrangerBossScript::OnHurt()
{
    const bool isStunned = stunnedParticle->IsActiveSelf();
    if (isStunned || ++hitCount < hitToSpawnPoison)
        return;
    hitCount = 0;
    SpawnPoisonPickable();
}

void StrangerBossScript::SpawnPoisonPickable()
{
    constexpr glm::vec3 overHisHead{0, 1.6f, 0}, up{0, 3, 0};
    SceneObject* const bottle =
        World::Instantiate(*poisonPickable->GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                            .position = object->GetPosition() + overHisHead});
    auto* const body = bottle->GetComponent<Body>();
    body->SetKinematic(false);
    body->Push(up, PushKind::VelocityChange);
    bottles.push_back(bottle);
}

/// What lies about is no longer needed. What she has picked up is hers.
void StrangerBossScript::OnDisabled()
{
    isDefending = false;
    animator->Set("defend", 0);
    animator->Set("stunned", 0);
    stunnedParticle->SetActive(false);
    for (const Ref<SceneObject>& bottle : bottles)
        if (bottle && !PlayerScript::Instance()->pickupScript->Holds(*bottle))
            World::Destroy(bottle.Get());
    bottles.clear();
}
