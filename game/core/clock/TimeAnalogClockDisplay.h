#pragma once
#include "engine/scene/Scene.h"

/// A clock with one hand, which goes round once a day.
class TimeAnalogClockDisplay : public Component
{
public:
    void Describe(Description& description) override;

    void SetHourHand(float time);  // hours

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine FollowClock();
    void OnTimeChanged(int hour, int minute, float time);

    Ref<SceneObject> hourHand;
    float midnightHourHandRot = 0;  // degrees
};
