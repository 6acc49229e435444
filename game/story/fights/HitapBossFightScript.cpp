/*
 * Chases and strikes without a break, while a second clock announces the cloud and then lets it
 * burn beside the chase, at another walking speed.
 */
#include "game/story/fights/HitapBossFightScript.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/story/fights/DangerZone.h"

DESCRIBE(HitapBossFightScript)
{
    MeleeBoss::Describe(description);
    FIELDS(timeToTriggerAOE, delayBeforeSmokeAOEToShowIndicator, aoeStateDur, poisonAOEStateWalkSpeed, cloud);
}

Routine HitapBossFightScript::Fight()
{
    while (true)
    {
        for (float seconds = 0; seconds < timeToTriggerAOE; seconds += Time::Delta())
        {
            // With 10 and 2 seconds this is 0 at second 8 and 0.5 at second 9; before that it is
            // negative, which hides the ring.
            cloud->Announce(1 - (timeToTriggerAOE - seconds) / delayBeforeSmokeAOEToShowIndicator);
            ChaseAndStrike();
            co_await NextFrame();
        }
        Cry();
        cloud->Burn(aoeStateDur);
        for (float seconds = 0; seconds < aoeStateDur; seconds += Time::Delta())
        {
            ChaseAndStrike(poisonAOEStateWalkSpeed);
            co_await NextFrame();
        }
    }
}
