#pragma once
#include "engine/scene/Scene.h"

enum class DayPhase;

/// Shows some objects by day and others by night. The scene binds it to its clock.
class LightDayNightScript : public Component
{
public:
    void Describe(Description& description) override;

    void OnDay();
    void OnNight();

private:
    void Follow(DayPhase phase);
    void ChangeInTime();
    void Show(DayPhase phase);

    std::vector<Ref<SceneObject>> objToActivateOnDay, objToActivateOnNight;
    std::vector<Ref<SceneObject>> changesInTheDark;  // if the player would see any of the people below them come or go
    DayPhase shown{};
};
