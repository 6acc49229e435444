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
    bool changesInTheDark = false;  // for many people at once, who else would come and go before the player's eyes
    DayPhase shown{};
};
