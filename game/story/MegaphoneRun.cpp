/*
 * Leads a runner from place to place, where he waits for the player, shouts and raises that
 * place's event. Run is one routine that holds this whole order, so it needs no state in members.
 * IsPlayerNear decides when he may shout, and Squeak fills the time until then.
 */
#include "game/story/MegaphoneRun.h"

#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/Saying.h"

DESCRIBE(CallingPlace) { FIELDS(place, onCalled); }
DESCRIBE(MegaphoneRun) { FIELDS(runner, places, loudCall, quietCall, onFinished); }

void MegaphoneRun::OnEnabled() { StartRoutine(Run()); }

Routine MegaphoneRun::Run()
{
    constexpr float untilHeSpeaks = 0.5f, running = 3.2f, secondsToCall = 1.6f;
    co_await Seconds(untilHeSpeaks);
    co_await Until([this] { return runner->object->IsActive() && GameInputManager::IsPlaying(); });
    runner->object->GetComponent<NavAgent>()->speed = running;
    for (CallingPlace& next : places)
    {
        runner->WalkTo(next.place);
        // WalkTo has to have left Idle by the first test, or he would count as arrived where he
        // stands.
        co_await Until([this] { return runner->GetState() == NPCMoveState::Idle; });
        // Starts at 0, so he squeaks at once if she is away, and then every 3 s, the time that
        // Squeak returns. If she is near already, he does not squeak at all.
        for (float untilSqueak = 0; !IsPlayerNear(); co_await NextFrame())
            if (untilSqueak -= Time::Delta(); untilSqueak <= 0)
                untilSqueak = Squeak();
        Saying::Shout(*runner->object, "<text=" + loudCall + ">", secondsToCall);
        next.onCalled.Raise();
        // Lets the shout end before he runs on, or before the run is finished.
        co_await Seconds(secondsToCall);
    }
    onFinished.Raise();
}

/// Without her he sounds like a mouse.
float MegaphoneRun::Squeak() const
{
    constexpr float secondsToNext = 3;
    // Shown for half the interval, so there is a pause between two squeaks.
    Saying::Show(*runner->object, "<text=" + quietCall + ">", secondsToNext / 2);
    AudioManager::Instance()->PlaySFXAtPoint("duck", runner->object->GetPosition());
    return secondsToNext;
}

bool MegaphoneRun::IsPlayerNear() const
{
    constexpr float near = 4;
    const glm::vec3 player = PlayerScript::Instance()->object->GetPosition();
    // While the game is not being played she counts as away, so no place is called then.
    return GameInputManager::IsPlaying() && glm::distance(player, runner->object->GetPosition()) < near;
}
