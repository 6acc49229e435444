/*
 * Passes on to data whether the player's hand holds something. It listens to PickupPlaceScript
 * between OnEnabled and OnDisabled, and does nothing in scenes without a player.
 */
#include "game/interaction/PickupListener.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(PickupListener) { FIELDS(onPickup); }

void PickupListener::OnEnabled()
{
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->pickupScript->OnPickupBuildItem.Add(this, &PickupListener::OnHeldItemChanged);
}

// The event tells only of changes, so what she holds already is reported once here.
void PickupListener::OnStarted()
{
    if (!PlayerScript::HasInstance())
        return;
    const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    OnHeldItemChanged(held ? held->itemToPlace : nullptr);
}

void PickupListener::OnDisabled()
{
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->pickupScript->OnPickupBuildItem.Remove(this, &PickupListener::OnHeldItemChanged);
}
