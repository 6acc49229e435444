/*
 * Starts buffs by type, ignoring a type it does not hold, and lowers their timers each frame
 * except while a scene loads.
 */
#include "game/interaction/buffs/PlayerBuffManager.h"

#include "engine/scene/Describe.h"
#include "game/core/travel/SceneLoadManager.h"

DESCRIBE(PlayerBuffManager) { FIELDS(buffsList); }

void PlayerBuffManager::ActivateBuff(PlayerBuffType type, float duration)
{
    if (auto* const buff = GetBuffScript(type))
        buff->ActivateBuff(duration);
}

void PlayerBuffManager::OnFrame()
{
    if (SceneLoadManager::IsInLoading())
        return;
    for (const auto& buff : buffsList)
        buff->UpdateTimer();
}
