#pragma once
#include "game/story/fights/ThrowingBoss.h"

class DangerZone;

/// Stands still and blows smoke: balls that fly straight, and a large one to where a ring has followed the player,
/// stopped, and filled.
class Ch3BossPhase2Script : public ThrowingBoss
{
public:
    void Describe(Description& description) override;
    void AOEProjectileHitGround();  // for data

protected:
    void OnCreated() override;
    void OnDisabled() override { aoeProjectile->SetActive(false); }
    Routine Fight() override;

private:
    void ThrowAtRing(const std::string& moment);

    PlatformNumber timeToStartChargingAOE{8}, chargingAOEDur{3.5f}, delayBeforeAOEStopFollowingPlayer{0.4f};  // seconds
    PlatformNumber AOEduration{4};
    Ref<SceneObject> aoeProjectile;  // flies as soon as it is switched on
    Ref<DangerZone> aoeScript;
};
