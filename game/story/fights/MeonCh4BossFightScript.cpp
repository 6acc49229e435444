/*
 * Runs to a place picked by chance from shootingPos, stops, throws for a while, and starts again.
 * The agent is on only for the run.
 */
#include "game/story/fights/MeonCh4BossFightScript.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"

DESCRIBE(MeonCh4BossFightScript)
{
    ThrowingBoss::Describe(description);
    FIELDS(shootingPos, timeToMove);
}

Routine MeonCh4BossFightScript::Fight()
{
    while (true)
    {
        Cry();
        agent->SetEnabled(true);
        agent->SetDestination(Chance::OneOf(shootingPos)->GetPosition());
        animator->Set("isRunning", 1);
        co_await Until([this] { return agent->HasArrived(); });

        agent->SetEnabled(false);
        animator->Set("isRunning", 0);
        // With 9 seconds, a throw begun at 8.9 is still finished before he runs.
        for (float seconds = 0; seconds < timeToMove || IsThrowing(); seconds += Time::Delta())
        {
            AimAndThrow();
            co_await NextFrame();
        }
    }
}

// He may be switched off in mid-run, before Fight clears this itself.
void MeonCh4BossFightScript::OnDisabled() { animator->Set("isRunning", 0); }
