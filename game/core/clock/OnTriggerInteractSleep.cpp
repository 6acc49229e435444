/*
 * Lets the player sleep from one phase of the day to the next: Execute checks whether that is
 * allowed, and SleepThrough moves the clock during the fade.
 */
#include "game/core/clock/OnTriggerInteractSleep.h"

#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(OnTriggerInteractSleep)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(rumahScenes, lightSwitch);
}

void OnTriggerInteractSleep::Execute()
{
    // The clock does not follow a changed hour in the tutorial, so sleeping would have no effect
    // there.
    if (QuestManager::Instance()->isInTutorial)
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    if (!World::IsInOneOf(rumahScenes))
        return PopupTextManager::Instance()->Refuse("cant-sleep-here");

    Audio::Play(lightSwitch);
    // Read once at the press and handed on, so a phase that changes during the fade cannot turn
    // the target hour around.
    const bool isDay = DayNightManager::IsDay();
    clearInteractionOnInteract = !isDay;  // whoever still presses in the morning would sleep through the day, too
    UIUtilityManager::Instance()->FadeTransition(
        {.onFadeInDone = {this, [this, isDay] { SleepThrough(isDay); }}, .fadeInDur = 1, .fadeOutDur = 1});
}

void OnTriggerInteractSleep::SleepThrough(bool isDay) const
{
    DayNightManager& clock = *DayNightManager::Instance();
    clock.timeOfDay = isDay ? clock.nightStartsDayEnds : clock.dayStartsNightEnds;
    Deeds::done.Raise(Deed::Sleep, "");
}
