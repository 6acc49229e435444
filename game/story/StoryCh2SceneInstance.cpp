/*
 * Sends Ladnes to the player, takes the player to another scene, and moves the clock forward
 * smoothly while a story is told.
 */
#include "game/story/StoryCh2SceneInstance.h"

#include "engine/scene/Describe.h"
#include "game/core/clock/DayNightManager.h"
#include "game/npcs/NPCControllerScript.h"

#include <cmath>

DESCRIBE(StoryCh2SceneInstance)
{
    BaseStorySceneInstance::Describe(description);
    FIELDS(ladnes, q45TeleportScene);
    OPERATION(ComeLate);
    OPERATION(LetHoursGoBy);
    OPERATION(TeleportPlayerQ45);
}

void StoryCh2SceneInstance::ComeLate(Ref<SceneObject> place)
{
    ladnes->MoveToTarget(*place, {.showInteraction = true});
}

static float HoursUntil(float end, float begin)
{
    constexpr float day = 24;
    // Adding a day carries it past midnight: from 20 to 6 is 6 - 20 + 24 = 10 hours. Equal times
    // give 0.
    return std::fmod(end - begin + day, day);
}

void StoryCh2SceneInstance::LetHoursGoBy()
{
    constexpr float share = 0.75f, seconds = 2.5f;
    DayNightManager& clock = *DayNightManager::Instance();
    const float end = DayNightManager::IsDay() ? clock.nightStartsDayEnds : clock.dayStartsNightEnds;
    const float begin = clock.timeOfDay;
    // A call during a running tween reckons from the hour already promised. If day ends at 18, a
    // call at 8 aims for 15.5, and a second one for 17.375. The movement itself starts from the
    // present time, so the sun does not jump.
    const float told = Tweens::IsRunning(hours) ? hourThen : begin;  // she may be quicker than the sun
    hourThen = std::fmod(told + share * HoursUntil(end, told), 24.0f);
    Tweens::Cancel(hours);
    hours = Tweens::Run(this, {.seconds = seconds, .ease = EaseType::easeInOutSine},
                        [&clock, begin, way = HoursUntil(hourThen, begin)](float passed)
                        { clock.timeOfDay = std::fmod(begin + way * passed, 24.0f); });
}

void StoryCh2SceneInstance::TeleportPlayerQ45() { TakePlayerTo(q45TeleportScene); }
