#pragma once
#include "game/story/fights/ThrowingBoss.h"

class DangerZone;

/// Stands still and blows smoke: balls that fly straight, and a ring that follows the player, stops, and fills.
class Ch3BossPhase2Script : public ThrowingBoss
{
public:
    void Describe(Description& description) override;

protected:
    Routine Fight() override;

private:
    FightNumber timeToStartChargingAOE{8}, chargingAOEDur{3.5f}, delayBeforeAOEStopFollowingPlayer{1.2f};  // seconds
    FightNumber AOEduration{4};
    Ref<DangerZone> aoeScript;
};
