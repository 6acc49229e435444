/*
 * Starts the speed buff and the strong punches together through the player's buff manager, for 30
 * seconds each.
 */
#include "game/interaction/buffs/MakanSiangGratisBuffScript.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuff1HitPunch.h"
#include "game/interaction/buffs/PlayerBuffManager.h"

DESCRIBE(MakanSiangGratisBuffScript) { OPERATION(ActivateBuff); }

void MakanSiangGratisBuffScript::ActivateBuff()
{
    constexpr float seconds = 30;
    PlayerBuffManager& buffs = *PlayerScript::Instance()->playerBuffManager;
    // This must come before the activation below, which reads the flag and sets it back to true.
    buffs.GetBuffScript<PlayerBuff1HitPunch>(PlayerBuffType::OneHitPunch)->UseAnim = false;
    buffs.ActivateBuff(PlayerBuffType::MoveSpeed, seconds);
    buffs.ActivateBuff(PlayerBuffType::OneHitPunch, seconds);
}
