/*
 * Runs the game's clock and lights the scene by it. OnFrame() does nothing until Load() has set
 * the time, or while there is no preset. After that each frame moves timeOfDay, unless a tutorial
 * or a scene change holds it, and raises events when the phase or the minute changes. The light is
 * renewed even while the clock stands: first that of the hour, then the preset's colours, then sun
 * and moon.
 */
#include "game/core/clock/DayNightManager.h"

#include "engine/base/Chance.h"
#include "engine/render/Daylight.h"
#include "engine/render/DirectionalLight.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>
#include <cmath>

DESCRIBE(DayNightManager)
{
    FIELDS(directionalLight, nightDirectionalLight, lightPreset, usePresetForEnvironmentLightning,
           directionalLightRotations, dirLightRotOnAxis, timeOfDay, realLifeSecondsTo1InGameMinuteDay,
           realLifeSecondsTo1InGameMinuteNight, daySkyboxStarts, daySkyboxEnds, nightSkyboxStarts, nightSkyboxEnds,
           dayStartsNightEnds, nightStartsDayEnds, morningNews, OnDayStartEvent, OnNightStartEvent, timeChanged);
}

void DayNightManager::OnCreated()
{
    SceneInstance::OnCreated();
    // Kept because PlaceInSky() overwrites the light's intensity with a share of this value.
    if (directionalLight)
        sunIntensity = directionalLight->intensity;
    if (nightDirectionalLight)
        moonIntensity = nightDirectionalLight->intensity;
}

void DayNightManager::ReadSave(OfflineDataManager& save) { Load(save.currTime); }
void DayNightManager::WriteSave(OfflineDataManager& save) const { save.currTime = timeOfDay; }

void DayNightManager::Load(float time)
{
    timeOfDay = time;
    // Raises the event of the phase even if it is the same as before, so that listeners start out
    // in line with the loaded time.
    SetTimeDay(FindPhase());
    TellTime();  // for the clocks on the wall, if it stands still now
    isLoaded = true;
}

void DayNightManager::OnFrame()
{
    if (!isLoaded || !lightPreset)
        return;
    const bool isInTutorial = QuestManager::HasInstance() && QuestManager::Instance()->isInTutorial;
    if (!isInTutorial && !SceneLoadManager::IsInLoading())  // what the evening explains would go with the old scene
        LetTimePass();
    ApplyLighting();
}

/// A scene without a clock has the light of noon.
void DayNightManager::OnDestroyed() { Daylight::SetHour(12); }

void DayNightManager::LetTimePass()
{
    const bool isDay = timeDay == DayPhase::Day;
    const float secondsPerMinute = isDay ? realLifeSecondsTo1InGameMinuteDay : realLifeSecondsTo1InGameMinuteNight;
    // A setting of 0 or less stops the clock for that phase. With 0.5 seconds to a minute, a frame
    // of 0.1 seconds adds 0.2 minutes, divided by 60 to give hours.
    if (secondsPerMinute > 0)
        timeOfDay += Time::Delta() / secondsPerMinute / 60;
    // Wraps at midnight, so 24.5 becomes 0.5 before the phase is looked up.
    timeOfDay = std::fmod(timeOfDay, 24.0f);

    if (const DayPhase phase = FindPhase(); phase != timeDay)
    {
        SetTimeDay(phase);
        if (QuestManager::HasInstance())
            QuestManager::Instance()->CheckClearAllQuestMarker();
        // The news may come later, and TellOfPhase() reads timeDay only then, so it tells of the
        // phase that holds at that moment.
        PopupTextManager::Instance()->WhenPlayerHasTime({this, [this] { TellOfPhase(); }});
    }

    // A long frame may skip minutes; listeners then hear only the latest one.
    if (GetMinute() != lastMinute)
        TellTime();
}

void DayNightManager::TellOfPhase() const
{
    if (timeDay == DayPhase::Night)
        OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::AfterSchool);
    else if (!morningNews.empty())
        PopupTextManager::Instance()->Tell("new-day",
                                           {.SubtextID = Chance::OneOf(morningNews), .icon = "🐓", .duration = 5});
}

int DayNightManager::GetMinute() const { return static_cast<int>(timeOfDay * 60); }

void DayNightManager::TellTime()
{
    lastMinute = GetMinute();
    // Minute 754 of the day is told as 12 and 34, with the exact hour beside them.
    timeChanged.Raise(lastMinute / 60, lastMinute % 60, timeOfDay);
}

DayPhase DayNightManager::FindPhase() const
{
    // The start of the day counts as day, its end as night. The day must start before it ends on
    // the clock, as it cannot run over midnight here.
    const bool isDay = dayStartsNightEnds <= timeOfDay && timeOfDay < nightStartsDayEnds;
    return isDay ? DayPhase::Day : DayPhase::Night;
}

void DayNightManager::SetTimeDay(DayPhase phase)
{
    timeDay = phase;
    (phase == DayPhase::Day ? OnDayStartEvent : OnNightStartEvent).Raise();
}

bool DayNightManager::IsCurrentTimeWithinRange(glm::vec2 range) const
{
    const bool hasBegun = timeOfDay >= range.x, isBeforeEnd = timeOfDay < range.y;
    // A range that starts later than it ends runs over midnight: 22 to 4 holds at 23 and at 3, but
    // not at 12. Equal ends hold at every hour.
    return range.x < range.y ? hasBegun && isBeforeEnd : hasBegun || isBeforeEnd;
}

static void SetAmbientLight(const DayNightLightningPreset& preset, float t)
{
    const auto set = [t](glm::vec3& light, const Gradient& gradient)
    {
        // Without this check an empty gradient would turn the light white, as that is what
        // ColorAt() gives for it.
        if (!gradient.empty())
            light = Daylight::Shine(ColorAt(gradient, t));
    };
    set(Daylight::GetLight().sky, preset.ambientSkyColor);
    set(Daylight::GetLight().side, preset.ambientEquatorColor);
    set(Daylight::GetLight().floor, preset.ambientGroundColor);
}

/// The light of the scene is laid over that of the hour, which also has haze, lamps and stars.
void DayNightManager::ApplyLighting()
{
    const float t = timeOfDay / 24;
    Daylight::SetHour(timeOfDay);
    Daylight::BlendSky(GetSkyboxBlend());
    // Lamps are only raised to the preset's minimum; an hour that has them brighter keeps its own
    // value.
    if (Light& light = Daylight::GetLight(); light.lamps < lightPreset->lamps)
    {
        light.lamps = lightPreset->lamps;
        light.eye = Daylight::GetLightOf(0).eye;  // faces need it as at night
    }
    if (usePresetForEnvironmentLightning)
        SetAmbientLight(*lightPreset, t);

    if (directionalLight)
    {
        // The phase decides which of the two lights is active, while their strength follows the
        // fixed hours in PlaceInSky().
        directionalLight->object->SetActive(timeDay == DayPhase::Day);
        directionalLight->color = ColorAt(lightPreset->directionalLightColor, t);
        PlaceInSky(*directionalLight, sunIntensity, timeOfDay);
    }
    if (nightDirectionalLight)
    {
        nightDirectionalLight->object->SetActive(timeDay == DayPhase::Night);
        nightDirectionalLight->color = ColorAt(lightPreset->nightDirectionalLightColor, t);
        // Shifted by half a day: at 21 it stands where the sun does at 9, and at 2 where the sun
        // does at 14.
        PlaceInSky(*nightDirectionalLight, moonIntensity, std::fmod(timeOfDay + 12, 24.0f));  // a sun of the night
    }
}

/// It rises at 6 and sets at 18, and needs two hours to come to its strength and to lose it.
void DayNightManager::PlaceInSky(DirectionalLight& light, float intensity, float hour) const
{
    // At 7 the nearer end is 1 hour away, which gives half the strength; from 8 to 16 it is full.
    // Outside 6 to 18 the value is negative and clamped to 0.
    light.intensity = intensity * std::clamp(std::min(hour - 6, 18 - hour) / 2, 0.0f, 1.0f);
    glm::vec3 angles = directionalLightRotations;
    // A turn of 15 degrees an hour gives 0 at 6, 90 at 12 and 180 at 18. The other two angles stay
    // as configured.
    angles[static_cast<int>(dirLightRotOnAxis)] = hour * 15 - 90;
    light.object->SetLocalAngles(angles);
}

// Gives 0 for the day's sky and 1 for the night's. If the night's sky ends at 5 and the day's
// starts at 7, 6 gives 1 - 0.5 = 0.5.
float DayNightManager::GetSkyboxBlend() const
{
    const auto wayBetween = [this](float from, float to) {
        // The upper end is tested first, so that equal ends switch at once and never divide by 0.
        return timeOfDay >= to ? 1 : timeOfDay <= from ? 0 : (timeOfDay - from) / (to - from);
    };
    return timeOfDay > daySkyboxEnds ? wayBetween(daySkyboxEnds, nightSkyboxStarts)
                                     : 1 - wayBetween(nightSkyboxEnds, daySkyboxStarts);
}
