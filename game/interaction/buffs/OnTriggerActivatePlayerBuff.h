#pragma once
#include "engine/scene/Event.h"
#include "game/core/audio/AudioID.h"
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

/// Gives the player something that helps her for a while: a drink that makes her fast.
class OnTriggerActivatePlayerBuff : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    UseCondition GetCondition() const override { return {.price = price}; }
    void Execute() override;

    Event<> OnBuffGiven;

protected:
    void GiveBuff();
    void PlaySound() const;

private:
    PlayerBuffType buffToActivate = PlayerBuffType::OneHitPunch;
    float buffDuration = 0;  // seconds; 0: as long as usual
    AudioID sfxAudioID;
    float price = 0;  // in Lp
};
