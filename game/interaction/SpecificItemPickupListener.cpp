#include "game/interaction/SpecificItemPickupListener.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"

#include <algorithm>

DESCRIBE(SpecificItemPickupListener) { FIELDS(itemsList, OnHoldingSpecifiedItem, OnNotHoldingSpecifiedItem); }

void SpecificItemPickupListener::OnStarted()
{
    PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    hand.OnPickupBuildItem.Add(this, &SpecificItemPickupListener::OnHeldItemChanged);
    OnHeldItemChanged(hand.GetCurrHeldItem() ? hand.GetCurrHeldItem()->itemToPlace : nullptr);
}

void SpecificItemPickupListener::OnHeldItemChanged(const BuildItem* held)
{
    const bool isSpecified = held && (itemsList.empty() || std::ranges::count(itemsList, held->itemID) > 0);
    (isSpecified ? OnHoldingSpecifiedItem : OnNotHoldingSpecifiedItem).Raise();
}
