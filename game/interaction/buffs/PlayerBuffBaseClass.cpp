/*
 * Activation sets a countdown, UpdateTimer lowers it, and at zero the buff ends; each step raises
 * its event.
 */
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

DESCRIBE(PlayerBuffBaseClass) { FIELDS(type, defaultDuration, OnBuffActivate, OnTimerUpdate, OnBuffDeactivate); }

void PlayerBuffBaseClass::ActivateBuff(float duration)
{
    isActive = true;
    timer = duration > 0 ? duration : defaultDuration;
    OnBuffActivate.Raise();
}

void PlayerBuffBaseClass::UpdateTimer()
{
    if (!isActive)
        return;
    timer -= Time::Delta();
    // The last value told can be negative: 0.01 seconds left and a frame of 0.03 give -0.02.
    OnTimerUpdate.Raise(timer);
    if (timer <= 0)
        DeactivateBuff();
}

void PlayerBuffBaseClass::DeactivateBuff()
{
    isActive = false;
    timer = 0;
    OnBuffDeactivate.Raise();
}
