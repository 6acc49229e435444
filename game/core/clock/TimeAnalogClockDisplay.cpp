/*
 * Turns a single hand by the hour of the scene's clock. A routine finds the clock and subscribes
 * to it, and starts over with the next clock when that one is gone.
 */
#include "game/core/clock/TimeAnalogClockDisplay.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/clock/DayNightManager.h"

DESCRIBE(TimeAnalogClockDisplay) { FIELDS(hourHand, midnightHourHandRot); }

void TimeAnalogClockDisplay::OnEnabled() { StartRoutine(FollowClock()); }

Routine TimeAnalogClockDisplay::FollowClock()
{
    while (true)
    {
        co_await Until([] { return DayNightManager::HasInstance(); });
        const Ref<DayNightManager> clock = DayNightManager::Instance();
        clock->timeChanged.Add(this, &TimeAnalogClockDisplay::OnTimeChanged);
        // The event comes only with the next minute, so the hand is set at once.
        SetHourHand(clock->timeOfDay);
        co_await Until([&clock] { return !clock; });  // the player may carry it into another scene
    }
}

void TimeAnalogClockDisplay::OnDisabled()
{
    if (DayNightManager::HasInstance())
        DayNightManager::Instance()->timeChanged.Remove(this, &TimeAnalogClockDisplay::OnTimeChanged);
}

void TimeAnalogClockDisplay::OnTimeChanged(int /*hour*/, int /*minute*/, float time) { SetHourHand(time); }

void TimeAnalogClockDisplay::SetHourHand(float time)
{
    // 24 hours times 15 degrees make one full turn: at 6 the hand stands 90 degrees below its
    // midnight angle.
    hourHand->SetLocalAngles({0, 0, midnightHourHandRot - time * 15});
}
