#include "game/interaction/buffs/OnTriggerBuffWastafel.h"

#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuff1HitPunch.h"
#include "game/quests/Deed.h"

#include <algorithm>

DESCRIBE(OnTriggerBuffWastafel)
{
    OnTriggerActivatePlayerBuff::Describe(description);
    FIELDS(rumahScenes, waterParticle);
}

void OnTriggerBuffWastafel::Execute()
{
    if (PlayerScript::Instance()->pickupScript->GetCurrHeldItem())
        return Refuse("wastafel-cant-interact-holding-object");
    if (!rumahScenes.empty() && std::ranges::count(rumahScenes, World::GetSceneName(), &SceneName::name) == 0)
        return Refuse("cant-interact-here");

    Deeds::done.Raise(Deed::Wash, "");
    LetWaterRun(true);
    PlaySound();
    GiveBuff();
    CallLater(this, PlayerBuff1HitPunch::WashingTime, [this] { LetWaterRun(false); });
}

void OnTriggerBuffWastafel::LetWaterRun(bool isRunning)
{
    hold.Set(isRunning);
    hiddenDisplay.Set(isRunning);
    if (isRunning)
        waterParticle->Play();
    else
        waterParticle->Stop();
}
