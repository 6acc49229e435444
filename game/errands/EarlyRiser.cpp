/*
 * Lets a light that falls on somebody raise a morning event and a greeting, and makes a cockerel's
 * voice deeper by steps.
 */
#include "game/errands/EarlyRiser.h"

#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"
#include "game/npcs/Saying.h"

#include <algorithm>
#include <utility>

DESCRIBE(EarlyRiser) { FIELDS(height, says, onMorning); }
DESCRIBE(HoarseCockerel) { OPERATION(GetHoarser); }

void EarlyRiser::SetLit(bool isLitNow)
{
    constexpr float secondsToGreet = 2;
    // Only the change from dark to lit goes on, so the caller may repeat the same state.
    const bool wasLit = std::exchange(isLit, isLitNow);
    if (!isLit || wasLit)
        return;
    onMorning.Raise();
    if (!says.empty())
        Saying::Show(*object, "<text=" + says + ">", secondsToGreet);
}

void HoarseCockerel::GetHoarser()
{
    constexpr float hoarser = 0.93f, lowest = 0.5f;
    float& pitch = object->GetComponent<AudioSource>()->pitch;
    // From a pitch of 1 it goes to 0.93, then about 0.86, and from the tenth call on it stays at
    // 0.5.
    pitch = std::max(lowest, pitch * hoarser);
}
