#include "game/interaction/buffs/OnTriggerBuffToilet.h"

#include "engine/scene/Describe.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>

DESCRIBE(OnTriggerBuffToilet)
{
    OnTriggerActivatePlayerBuff::Describe(description);
    FIELDS(rumahScenes, fadeToBlackDur, fadeInDur);
}

void OnTriggerBuffToilet::Execute()
{
    if (std::ranges::count(rumahScenes, World::GetSceneName(), &SceneName::name) == 0)
        return Refuse("cant-interact-here");
    UIUtilityManager::Instance()->FadeTransition(
        {.onFadeInDone = {this, &OnTriggerBuffToilet::Relieve}, .fadeInDur = fadeToBlackDur, .fadeOutDur = fadeInDur});
}

void OnTriggerBuffToilet::Relieve()
{
    GiveBuff();
    PlaySound();
}
