#include "game/interaction/OnTriggerBuyBuildItem.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/Purchase.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerBuyBuildItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(item, appliedItemProperty, OnItemBought);
}

void OnTriggerBuyBuildItem::OnStarted()
{
    interactionNameStringID = item->itemNameID;
    ShowItem();
}

/// Only to be looked at: nobody sits down on a chair that is for sale.
void OnTriggerBuyBuildItem::ShowItem()
{
    SceneObject* const shown = World::AddObject("Item", object);
    shown->SetActive(false);  // so that nothing of the copy comes to life
    SceneObject* const copy = World::Instantiate(*item->GetTemplate(), {.parent = shown});
    SetPropertiesOf(*copy, appliedItemProperty);
    copy->VisitAll(
        [this](SceneObject& part)
        {
            part.layer = object->layer;
            for (const auto& component : part.GetComponents())
                if (auto* const collider = dynamic_cast<Collider*>(component.get()))
                    collider->isTrigger = true;
                else if (auto* const view = dynamic_cast<ModelView*>(component.get()))
                    view->throwsShadow = false;  // shelves are full, and stand in the shade
                else
                    World::Destroy(component.get());
        });
    shown->SetActive(true);
}

UseCondition OnTriggerBuyBuildItem::GetCondition() const
{
    const ItemPrice& price = item->itemPrice;
    return {price.moneyType, price.GetBuyPrice(), price.levelRequiredToBuy};
}

void OnTriggerBuyBuildItem::Execute()
{
    if (!Purchase::CanPay(item->itemPrice))
        return;
    if (InventoryManager::Instance()->globalBag.AddItem(*item, {.properties = appliedItemProperty, .notify = true})
        == 0)
    {
        PopupTextManager::Instance()->ShowTopPopUp("popup-inventory-full");
        return AudioManager::Instance()->PlaySFX("duck");
    }
    Purchase::Pay(item->itemPrice);
    OnItemBought.Raise();
}
