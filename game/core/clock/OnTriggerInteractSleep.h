#pragma once
#include "engine/audio/SoundName.h"
#include "engine/scene/World.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// A bed: whoever lies down by day gets up in the evening, and by night in the morning.
class OnTriggerInteractSleep : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    void SleepThrough(bool isDay) const;

    std::vector<SceneName> rumahScenes;  // where one may sleep
    SoundName lightSwitch;               // as it gets dark
};
