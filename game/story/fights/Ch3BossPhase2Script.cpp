/*
 * Repeats one round for as long as he fights: balls, then a ring that follows the player and
 * fills, then the burst. The routine only triggers the burst; the clip's "shoot" moment switches
 * the large projectile on. AOEProjectileHitGround switches it off again and lets the ring burn.
 */
#include "game/story/fights/Ch3BossPhase2Script.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/story/fights/DangerZone.h"

DESCRIBE(Ch3BossPhase2Script)
{
    ThrowingBoss::Describe(description);
    FIELDS(timeToStartChargingAOE, chargingAOEDur, delayBeforeAOEStopFollowingPlayer, AOEduration, aoeProjectile,
           aoeScript);
    OPERATION(AOEProjectileHitGround);
}

void Ch3BossPhase2Script::OnCreated()
{
    ThrowingBoss::OnCreated();
    animator->momentReached.Add(this, &Ch3BossPhase2Script::ThrowAtRing);
}

Routine Ch3BossPhase2Script::Fight()
{
    while (true)
    {
        // Time alone does not end this part: a throw under way is finished before he charges.
        for (float seconds = 0; seconds < timeToStartChargingAOE || IsThrowing(); seconds += Time::Delta())
        {
            AimAndThrow();
            co_await NextFrame();
        }

        Cry();
        animator->SetTrigger("chargeAOE");
        for (float seconds = 0; seconds < chargingAOEDur; seconds += Time::Delta())
        {
            FacePlayer();
            // With 3.5 and 0.4 seconds the ring follows her until 3.1, then lies still while it
            // goes on filling.
            if (seconds < chargingAOEDur - delayBeforeAOEStopFollowingPlayer)
                aoeScript->Follow(GetPlayerPosition());
            aoeScript->Announce(seconds / chargingAOEDur);
            co_await NextFrame();
        }
        animator->SetTrigger("shootAOE");
        co_await Seconds(animator->GetClipLength("burst"));
    }
}

void Ch3BossPhase2Script::ThrowAtRing(const std::string& moment)
{
    if (animator->GetState() == "burst" && moment == "shoot")
        aoeProjectile->SetActive(true);
}

void Ch3BossPhase2Script::AOEProjectileHitGround()
{
    aoeProjectile->SetActive(false);
    // The projectile may land when he is already down; then nothing burns.
    if (!IsDown())
        aoeScript->Burn(AOEduration);
}
