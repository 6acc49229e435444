/*
 * Puts an item straight into the player's hand, without a price. Execute finds a slot, fills it
 * unless she has the item at hand already, and selects it. The sound and onTaken follow even if
 * she had it before.
 */
#include "game/interaction/OnTriggerTakeItem.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerTakeItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(item, onTaken);
}

/// Where she has it already, or the first free place. -1: her hands are full.
static int FindPlace(const BuildItem& item, const PickupPlaceScript& hands)
{
    const ItemSlots& places = InventoryManager::Instance()->hand;
    if (const int held = places.FindItem(&item); held >= 0)
        return held;
    // With nothing held the selected slot is itself free. Otherwise FindItem looks for an empty
    // one and gives a negative number if there is none.
    return hands.GetCurrHeldItem() ? places.FindItem(nullptr) : hands.GetSelected();
}

void OnTriggerTakeItem::Execute()
{
    PickupPlaceScript& hands = *PlayerScript::Instance()->pickupScript;
    const int place = FindPlace(*item, hands);
    if (place < 0)
        return PopupTextManager::Instance()->Refuse("popup-hand-inventory-full");
    if (InventoryManager& things = *InventoryManager::Instance(); !things.hand.HasItem(item->itemID))
    {
        things.globalBag.DestroyItem(item->itemID, 1);  // she takes that one
        // The source System makes PickupPlaceScript build the object for this slot; it ignores
        // changes marked Pickables.
        things.hand.SetItem(place, item, "", ItemSource::System);
    }
    hands.TrySwitchItem(place);
    AudioManager::Instance()->PlaySFX("Pickup");
    onTaken.Raise();
}
