#pragma once
#include "game/story/fights/MeleeBoss.h"

class DangerZone;

/// Now and then he lets out a cloud of chilli smoke, which goes with him.
class HitapBossFightScript : public MeleeBoss
{
public:
    void Describe(Description& description) override;

protected:
    Routine Fight() override;

private:
    PlatformNumber timeToTriggerAOE{10}, delayBeforeSmokeAOEToShowIndicator{2}, aoeStateDur{6};  // seconds
    PlatformNumber poisonAOEStateWalkSpeed{1.4f};
    Ref<DangerZone> cloud;
};
