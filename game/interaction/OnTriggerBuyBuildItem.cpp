/*
 * Offers one item for money and shows a likeness of it in the scene. Execute turns the player away
 * if she cannot pay or has no room, then hands Buy to Purchase::Buy as what to do on purchase. Buy
 * gives the item, takes the price and tells listeners.
 */
#include "game/interaction/OnTriggerBuyBuildItem.h"

#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/items/Purchase.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/Likeness.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerBuyBuildItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(item, appliedItemProperty, OnItemBought);
}

void OnTriggerBuyBuildItem::OnStarted()
{
    interactionNameStringID = item->itemNameID;
    AddLikeness(*item->GetTemplate(), appliedItemProperty, object->layer, object)->SetActive(true);
}

UseCondition OnTriggerBuyBuildItem::GetCondition() const
{
    const ItemPrice& price = item->itemPrice;
    return {price.moneyType, price.GetBuyPrice(), price.levelRequiredToBuy, /*isForSale*/ true};
}

void OnTriggerBuyBuildItem::Execute()
{
    if (!Purchase::CanPay(item->itemPrice))
        return;
    // Asked before any money is taken, since Buy itself does not look for room again.
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull(1))
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    Purchase::Buy({.price = item->itemPrice, .titleID = item->itemNameID}, {this, &OnTriggerBuyBuildItem::Buy});
}

void OnTriggerBuyBuildItem::Buy()
{
    // Made first and so destroyed last: item, payment and whatever the listeners change fall
    // within its life.
    const SavedAsOne changes;  // also for a quest that asks for it
    InventoryManager::Instance()->globalBag.AddItem(*item, {.properties = appliedItemProperty, .notify = true});
    Purchase::Pay(item->itemPrice);
    OnItemBought.Raise();
    Deeds::done.Raise(Deed::Buy, item->itemID);
}
