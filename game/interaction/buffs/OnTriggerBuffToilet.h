#pragma once
#include "engine/scene/World.h"
#include "game/interaction/buffs/OnTriggerActivatePlayerBuff.h"

/// A toilet. What happens there, nobody sees.
class OnTriggerBuffToilet : public OnTriggerActivatePlayerBuff
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    void Relieve();

    std::vector<SceneName> rumahScenes;             // where she may use one
    float fadeToBlackDur = 0.5f, fadeInDur = 0.5f;  // seconds
};
