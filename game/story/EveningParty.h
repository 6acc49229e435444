#pragma once
#include "game/core/clock/LightDayNightScript.h"

/// A party that begins each evening and is over in the morning. It waits until the player has time, and if she would
/// see anybody come or go, the screen turns black meanwhile.
class EveningParty : public LightDayNightScript
{
public:
    void Describe(Description& description) override;

    void OnDay() override { Follow(); }
    void OnNight() override { Follow(); }

private:
    void Follow();
    void ChangeInTime();
    void Show();

    std::vector<Ref<SceneObject>> comeAndGo;  // all people below them
    bool isOver = true;
};
