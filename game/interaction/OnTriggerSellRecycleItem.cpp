/*
 * Turns the thing in the player's hand into money. Execute refuses an empty hand and things marked
 * isNotDestroyable, then destroys the object, pays her and tells listeners. Afterwards the
 * trigger's own collider is off for a moment, so this object needs one.
 */
#include "game/interaction/OnTriggerSellRecycleItem.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/Deed.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/Purchase.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCIconData.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerSellRecycleItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(noItemHeldPopUpStringID, npcData, OnItemSold);
}

void OnTriggerSellRecycleItem::Execute()
{
    PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    const PickablesScript* const held = hand.GetCurrHeldItem();
    if (!held)
        return PopupTextManager::Instance()->Refuse(noItemHeldPopUpStringID, {.icon = npcData ? npcData->iconNPC : ""});
    if (held->isNotDestroyable)
        return PopupTextManager::Instance()->Refuse("popup-cannot-sell");

    // Both references lead to the item's data rather than to the held object, which is destroyed
    // before they are used.
    const BuildItem& item = *held->itemToPlace;
    const ItemPrice& price = item.itemPrice;
    hand.DestroyCurrHeldItem();
    // Only tickets are paid as tickets; a price in whatever other currency is paid in Lp.
    Purchase::Sell(price, price.moneyTypeSell == CurrencyType::Ticket ? CurrencyType::Ticket : CurrencyType::Lp);
    OnItemSold.Raise();
    Deeds::done.Raise(Deed::Sell, item.itemID);

    constexpr float rest = 0.6f;  // so that a double press does not ask for more
    auto* const collider = object->GetComponent<Collider>();
    collider->SetEnabled(false);
    CallLater(collider, rest, [collider] { collider->SetEnabled(true); });
}
