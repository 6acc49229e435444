#include "game/story/fights/Ch3BossPhase2Script.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/story/fights/DangerZone.h"

DESCRIBE(Ch3BossPhase2Script)
{
    ThrowingBoss::Describe(description);
    FIELDS(timeToStartChargingAOE, chargingAOEDur, delayBeforeAOEStopFollowingPlayer, AOEduration, aoeScript);
}

Routine Ch3BossPhase2Script::Fight()
{
    while (true)
    {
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
            if (seconds < chargingAOEDur - delayBeforeAOEStopFollowingPlayer)
                aoeScript->Follow(GetPlayerPosition());
            aoeScript->Announce(seconds / chargingAOEDur);
            co_await NextFrame();
        }
        animator->SetTrigger("shootAOE");
        aoeScript->Burn(AOEduration);
        co_await Seconds(animator->GetClipLength("burst"));
    }
}
