#pragma once
#include "engine/scene/World.h"
#include "game/core/HiddenDisplay.h"
#include "game/core/PlayerHold.h"
#include "game/interaction/buffs/OnTriggerActivatePlayerBuff.h"

class Particles;

/// A washbasin, where the player washes her hands.
class OnTriggerBuffWastafel : public OnTriggerActivatePlayerBuff
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    void LetWaterRun(bool isRunning);  // she waits as long as it does

    std::vector<SceneName> rumahScenes;  // where she may use one; empty: everywhere
    Ref<Particles> waterParticle;        // if anybody sees it

    PlayerHold hold;
    HiddenDisplay hiddenDisplay;
};
