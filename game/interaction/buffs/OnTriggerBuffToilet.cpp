/*
 * Gives the buff and plays its sound in the middle of a screen fade, or shows a refusal outside
 * the listed scenes.
 */
#include "game/interaction/buffs/OnTriggerBuffToilet.h"

#include "engine/scene/Describe.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(OnTriggerBuffToilet)
{
    OnTriggerActivatePlayerBuff::Describe(description);
    FIELDS(rumahScenes, fadeToBlackDur, fadeInDur);
}

void OnTriggerBuffToilet::Execute()
{
    if (!World::IsInOneOf(rumahScenes))
        return PopupTextManager::Instance()->Refuse("cant-interact-here");
    // The names cross over: the transition's fade-in is the one to black, so it takes
    // fadeToBlackDur, and its fade-out takes fadeInDur.
    UIUtilityManager::Instance()->FadeTransition(
        {.onFadeInDone = {this, &OnTriggerBuffToilet::Relieve}, .fadeInDur = fadeToBlackDur, .fadeOutDur = fadeInDur});
}

void OnTriggerBuffToilet::Relieve()
{
    GiveBuff();
    PlaySound();
}
