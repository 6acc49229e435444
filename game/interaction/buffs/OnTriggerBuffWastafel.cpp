/*
 * Execute refuses while the player holds something or is in the wrong scene. Otherwise it lets the
 * water run, gives the buff and stops the water after WashingTime. LetWaterRun switches the hold,
 * the hidden display and the particles together.
 */
#include "game/interaction/buffs/OnTriggerBuffWastafel.h"

#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/Deed.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuff1HitPunch.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerBuffWastafel)
{
    OnTriggerActivatePlayerBuff::Describe(description);
    FIELDS(rumahScenes, waterParticle);
}

void OnTriggerBuffWastafel::Execute()
{
    if (PlayerScript::Instance()->pickupScript->GetCurrHeldItem())
        return PopupTextManager::Instance()->Refuse("wastafel-cant-interact-holding-object");
    if (!rumahScenes.empty() && !World::IsInOneOf(rumahScenes))
        return PopupTextManager::Instance()->Refuse("cant-interact-here");

    Deeds::done.Raise(Deed::Wash, "");
    LetWaterRun(true);
    PlaySound();
    GiveBuff();
    // The punch buff waits for the same 3 seconds before it takes effect, so both must share this
    // constant.
    CallLater(this, PlayerBuff1HitPunch::WashingTime, [this] { LetWaterRun(false); });
}

void OnTriggerBuffWastafel::LetWaterRun(bool isRunning)
{
    hold.Set(isRunning);
    hiddenDisplay.Set(isRunning);
    // The hold is set before this check, so she waits even without particles.
    if (!waterParticle)
        return;
    if (isRunning)
        waterParticle->Play();
    else
        waterParticle->Stop();
}
