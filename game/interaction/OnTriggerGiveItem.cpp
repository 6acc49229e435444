#include "game/interaction/OnTriggerGiveItem.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/quests/Deed.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(OnTriggerGiveItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(requiredItems, requiredItemProperties, OnItemGiven, OnObjectGiven, OnNotEnoughItems,
           notTheRequiredItemStringID, isAlwaysOffered, immediateDestroyGivenItem);
}

bool OnTriggerGiveItem::CheckItem() const
{
    const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    if (!held || std::ranges::count(requiredItems, held->itemToPlace) == 0)
        return false;
    return requiredItemProperties.empty()
           || std::ranges::count(requiredItemProperties, GetPropertiesOf(*held->object)) > 0;
}

void OnTriggerGiveItem::CheckAndGiveItem()
{
    PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    if (!CheckItem())
    {
        OnNotEnoughItems.Raise();
        if (!notTheRequiredItemStringID.empty())
            PopupTextManager::Instance()->ShowTopPopUp(notTheRequiredItemStringID);
        return;
    }
    const SavedAsOne changes;  // the thing, and what she gets for it
    const PickablesScript& given = *hand.GetCurrHeldItem();
    OnItemGiven.Raise(given.itemToPlace);
    OnObjectGiven.Raise(given.object);
    if (!immediateDestroyGivenItem)
        return;  // whoever listens decides
    hand.DestroyCurrHeldItem();
    Deeds::done.Raise(Deed::Give, given.itemToPlace->itemID);
}
