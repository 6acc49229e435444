#pragma once
#include "game/story/fights/MeleeBoss.h"

class DangerZone;
class Particles;

/// He can jump. A ring follows the player, stops, and he lands on it.
class StrangerPhase2BossScript : public MeleeBoss
{
public:
    void Describe(Description& description) override;

protected:
    void OnDisabled() override;
    Routine Fight() override;

private:
    void Fly(glm::vec3 to, float seconds);

    float timeToStartChargingJump = 8, jumpChargeDur = 1.2f, jumpingUpTweenDur = 0.6f;  // seconds
    float midAirDur = 2.6f, landingTargetStopFollowingPlayerDur = 1.6f, landingTweenDur = 0.35f;
    float landingRecoveryDur = 3.5f;    // he has to catch his breath
    Ref<Particles> jumpChargeParticle;  // below him
    Ref<Particles> jumpingParticle;     // stays where he has jumped off
    Ref<DangerZone> landingTarget;
};
