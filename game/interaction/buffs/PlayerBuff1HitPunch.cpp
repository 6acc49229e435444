/*
 * Keeps the player's is1HitPunch flag true while the buff runs. Activation normally shows the
 * washing animation first and starts the timer only afterwards, so washing takes nothing from the
 * duration. With UseAnim false the buff starts at once.
 */
#include "game/interaction/buffs/PlayerBuff1HitPunch.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/PlayerScript.h"

#include <utility>

DESCRIBE(PlayerBuff1HitPunch) { PlayerBuffBaseClass::Describe(description); }

void PlayerBuff1HitPunch::ActivateBuff(float duration)
{
    // The exchange reads the flag and sets it to true again, so a caller's false counts for one
    // activation.
    if (!std::exchange(UseAnim, true))
        return BeginStrongPunches(duration);
    const Ref<Animator> hand = PlayerScript::Instance()->mainPlayerHandAnimator;
    const auto dryHands = [this, hand, duration]
    {
        hand->Set("IsCuciTangan", false);
        BeginStrongPunches(duration);
    };
    hand->Set("IsCuciTangan", true);
    CallLater(this, WashingTime, dryHands);
}

void PlayerBuff1HitPunch::BeginStrongPunches(float duration)
{
    PlayerBuffBaseClass::ActivateBuff(duration);
    PlayerScript::Instance()->playerPunchScript->is1HitPunch = true;
}

void PlayerBuff1HitPunch::DeactivateBuff()
{
    PlayerBuffBaseClass::DeactivateBuff();
    PlayerScript::Instance()->playerPunchScript->is1HitPunch = false;
}
