#pragma once
#include "engine/scene/Scene.h"

/// The village guard has no time to sleep, so the player does it for him. While it is dark, one hears both of them.
class SleepForTwo : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    bool IsAsleep() const;  // until somebody has slept for him
    void Follow();
    void FollowErrand();

    std::string uniform, pyjamas;  // in data/look/crowd.json
    Ref<SceneObject> duet;         // is heard when it is switched on
    float duetSeconds = 5;

    bool isAwake = false;  // and stays so until she leaves or has another errand for him
};
