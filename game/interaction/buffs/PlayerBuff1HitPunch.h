#pragma once
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

/// Makes the player's blows strong enough for anybody. That needs clean hands, so she washes them first.
class PlayerBuff1HitPunch : public PlayerBuffBaseClass
{
public:
    void Describe(Description& description) override;
    void ActivateBuff(float duration) override;
    void DeactivateBuff() override;

    static constexpr float WashingTime = 3;  // seconds
    bool UseAnim = true;                     // or the next time she need not wash them

private:
    void BeginStrongPunches(float duration);
};
