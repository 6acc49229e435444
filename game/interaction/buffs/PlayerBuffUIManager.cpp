/*
 * Looks up the buff of each icon's type in every frame, shows the icon while that buff is active
 * and passes on its time left. An icon without a matching buff is hidden.
 */
#include "game/interaction/buffs/PlayerBuffUIManager.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuffManager.h"
#include "game/interaction/buffs/PlayerBuffUIIcon.h"

DESCRIBE(PlayerBuffUIManager) { FIELDS(icons); }

void PlayerBuffUIManager::OnFrame()
{
    if (!PlayerScript::HasInstance())
        return;
    for (const auto& icon : icons)
    {
        const auto* const buff = PlayerScript::Instance()->playerBuffManager->GetBuffScript(icon->type);
        icon->object->SetActive(buff && buff->isActive);
        if (buff)
            icon->UpdateUI(buff->timer);
    }
}
