/*
 * Takes a required item from the player, either out of her quest bag or out of her hand. CheckItem
 * decides whether she has one, and CheckAndGiveItem either refuses with the most helpful text or
 * takes it and raises the events. The quest bag comes first in both, so a thing in her hand stays
 * there when the bag already has what is asked for.
 */
#include "game/interaction/OnTriggerGiveItem.h"

#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(OnTriggerGiveItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(requiredItems, requiredItemProperties, OnItemGiven, OnObjectGiven, OnNotEnoughItems,
           notTheRequiredItemStringID, isAlwaysOffered, immediateDestroyGivenItem);
}

/// She never holds what belongs into the quest bag.
const BuildItem* OnTriggerGiveItem::FindQuestItem() const
{
    const ItemSlots& questBag = InventoryManager::Instance()->questBag;
    const auto isThere = [&questBag](const BuildItem* item) { return questBag.HasItem(item->itemID); };
    // The order of requiredItems decides if the bag has several of them.
    const auto found = std::ranges::find_if(requiredItems, isThere);
    return found != requiredItems.end() ? *found : nullptr;
}

bool OnTriggerGiveItem::CheckItem() const
{
    // For the quest bag the item alone counts; requiredItemProperties are compared only with what
    // she holds.
    if (FindQuestItem())
        return true;
    const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    if (!held || std::ranges::count(requiredItems, held->itemToPlace) == 0)
        return false;
    return requiredItemProperties.empty()
           || std::ranges::count(requiredItemProperties, GetPropertiesOf(*held->object)) > 0;
}

/// What she lacks, or where she has it and it helps nobody.
TextID OnTriggerGiveItem::GetRefusal() const
{
    const InventoryManager& things = *InventoryManager::Instance();
    const auto isIn = [&](const ItemSlots& slots)
    {
        const auto isThere = [&slots](const BuildItem* item) { return slots.HasItem(item->itemID); };
        // With properties required, having the item is not enough to say that it would do, so the
        // hints about hand and bag are left out.
        return requiredItemProperties.empty() && std::ranges::any_of(requiredItems, isThere);
    };
    // CheckItem has failed by now, so this one is in a slot that she has not selected.
    if (isIn(things.hand))
        return "required-item-at-hand";
    return isIn(things.globalBag) ? "required-item-in-bag" : notTheRequiredItemStringID;
}

void OnTriggerGiveItem::CheckAndGiveItem()
{
    PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    if (!CheckItem())
    {
        // Raised even if an empty text ID keeps the popup away.
        OnNotEnoughItems.Raise();
        if (!notTheRequiredItemStringID.empty())
            PopupTextManager::Instance()->Refuse(GetRefusal());
        return;
    }
    const SavedAsOne changes;  // the thing, and what she gets for it
    // OnObjectGiven is not raised on this path, as a quest item has no object in her hand.
    if (const BuildItem* const item = FindQuestItem())
    {
        InventoryManager::Instance()->questBag.DestroyItem(item->itemID);
        OnItemGiven.Raise(item);
        Deeds::done.Raise(Deed::Give, item->itemID);
        return;
    }
    const PickablesScript& given = *hand.GetCurrHeldItem();
    OnItemGiven.Raise(given.itemToPlace);
    OnObjectGiven.Raise(given.object);
    if (!immediateDestroyGivenItem)
        return;  // whoever listens decides
    hand.DestroyCurrHeldItem();
    Deeds::done.Raise(Deed::Give, given.itemToPlace->itemID);
}
