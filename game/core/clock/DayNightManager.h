#pragma once
#include "engine/scene/Managers.h"
#include "game/core/clock/DayNightLightningPreset.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

#include <glm/vec2.hpp>

class DirectionalLight;

enum class DayPhase
{
    Day,
    Night
};

enum class LightRotationAxis
{
    x,
    y,
    z
};

/// The clock of a scene: lets time pass, tells when day and night begin, and lights the scene for the hour.
class DayNightManager : public SceneInstance<DayNightManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    float timeOfDay = 0;  // hours from 0 to 24; a change is followed in the next frame, but not in the tutorial
    float dayStartsNightEnds = 0;
    float nightStartsDayEnds = 0;

    DayPhase GetTimeDay() const { return timeDay; }
    static bool IsDay() { return Instance()->GetTimeDay() == DayPhase::Day; }
    void SetTimeDay(DayPhase phase);                       // tells that it begins, even if it has before
    bool IsCurrentTimeWithinRange(glm::vec2 range) const;  // from x up to y, also over midnight
    float GetSkyboxBlend() const;                          // 0 shows the day sky, 1 the night sky

    Event<> OnDayStartEvent, OnNightStartEvent;
    Event<int, int, float> timeChanged;  // each minute: hour, minute, timeOfDay

    void Load(float time);
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void LetTimePass();
    void TellOfPhase() const;
    int GetMinute() const;  // of the day
    void TellTime();
    DayPhase FindPhase() const;
    void ApplyLighting();
    void PlaceInSky(DirectionalLight& light, float intensity, float hour) const;

    Ref<DirectionalLight> directionalLight, nightDirectionalLight;
    const DayNightLightningPreset* lightPreset = nullptr;
    bool usePresetForEnvironmentLightning = true;
    glm::vec3 directionalLightRotations{0};
    LightRotationAxis dirLightRotOnAxis = LightRotationAxis::x;

    // 0 stops the clock.
    float realLifeSecondsTo1InGameMinuteDay = 1;
    float realLifeSecondsTo1InGameMinuteNight = 1;

    // The hours of a whole day sky, and those of a whole night sky.
    float daySkyboxStarts = 0, daySkyboxEnds = 0;
    float nightSkyboxStarts = 0, nightSkyboxEnds = 0;

    std::vector<TextID> morningNews;  // one of them comes with each new day

    DayPhase timeDay = DayPhase::Day;
    float sunIntensity = 0, moonIntensity = 0;
    bool isLoaded = false;
    int lastMinute = 0;  // that was told
};
