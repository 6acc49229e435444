/*
 * Execute checks that the price can be paid, starts the buff, plays the sound at this object and
 * pays last. GiveBuff and PlaySound are separate steps, which derived triggers call in an order of
 * their own.
 */
#include "game/interaction/buffs/OnTriggerActivatePlayerBuff.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/ItemPrice.h"
#include "game/core/items/Purchase.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuffManager.h"

DESCRIBE(OnTriggerActivatePlayerBuff)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(buffToActivate, buffDuration, sfxAudioID, price, OnBuffGiven);
}

void OnTriggerActivatePlayerBuff::Execute()
{
    const ItemPrice cost{.buyPriceProtected = price};
    if (!Purchase::CanPay(cost))
        return;
    GiveBuff();
    PlaySound();
    // With a price of 0 the buff is free and no payment is made.
    if (price > 0)
        Purchase::Pay(cost);
}

void OnTriggerActivatePlayerBuff::GiveBuff()
{
    PlayerScript::Instance()->playerBuffManager->ActivateBuff(buffToActivate, buffDuration);
    OnBuffGiven.Raise();
}

void OnTriggerActivatePlayerBuff::PlaySound() const
{
    if (!sfxAudioID.empty())
        AudioManager::Instance()->PlaySFXAtPoint(sfxAudioID, object->GetPosition());
}
