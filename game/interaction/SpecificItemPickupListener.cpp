/*
 * Answers each change of the held item with one of two events: the first if its itemID is in
 * itemsList, the second for other items and an empty hand.
 */
#include "game/interaction/SpecificItemPickupListener.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"

#include <algorithm>

DESCRIBE(SpecificItemPickupListener)
{
    PickupListener::Describe(description);
    FIELDS(itemsList, OnHoldingSpecifiedItem, OnNotHoldingSpecifiedItem);
}

void SpecificItemPickupListener::OnHeldItemChanged(const BuildItem* held)
{
    PickupListener::OnHeldItemChanged(held);
    const bool isSpecified = held && std::ranges::count(itemsList, held->itemID) > 0;
    (isSpecified ? OnHoldingSpecifiedItem : OnNotHoldingSpecifiedItem).Raise();
}
