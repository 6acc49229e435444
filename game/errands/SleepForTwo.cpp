/*
 * Ties a guard's sleep to the errand that goes by his object's name. IsAsleep reads the errand,
 * Follow keeps isAwake and sets clothes and animation by it, and FollowErrand, called when errands
 * change, adds the sound and the black screen on waking.
 */
#include "game/errands/SleepForTwo.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <utility>

DESCRIBE(SleepForTwo) { FIELDS(uniform, pyjamas, duet, duetSeconds); }

void SleepForTwo::OnStarted()
{
    MiniQuestManager::Instance()->onMiniQuestsChanged.Add(this, &SleepForTwo::FollowErrand);
    // The first look goes to Follow alone, so a guard who is already awake when the game loads
    // brings no duet and no black screen.
    GameManager::WaitUntilInitialize(this, &SleepForTwo::Follow);
}

bool SleepForTwo::IsAsleep() const
{
    const MiniQuestHolder errand = MiniQuestManager::Instance()->GetActiveMiniQuest(object->name);
    // Without an active errand the answer is whatever he was before, so he does not change when it
    // goes.
    return errand ? !errand.IsCompleted() : !isAwake;
}

void SleepForTwo::Follow()
{
    if (std::exchange(isAwake, !IsAsleep()) == isAwake)
        return;
    const PersonLook* const look = Looks::People().Find(isAwake ? pyjamas : uniform);
    if (look)
        object->GetComponent<PersonView>()->Dress(*look);
    object->GetComponent<Animator>()->SetTrigger(isAwake ? "wake-up" : "fall-asleep");
}

/// She has just slept, so the screen is black. It stays so a little longer.
void SleepForTwo::FollowErrand()
{
    const bool wasAwake = isAwake;
    Follow();
    if (!isAwake || wasAwake)
        return;
    // It may still be on from the last time, and only switching it on makes it heard.
    duet->SetActive(false);
    duet->SetActive(true);
    UIUtilityManager::Instance()->FadeOutTransition({.fadeOutStartDelay = duetSeconds, .fadeOutDur = 1});
}
