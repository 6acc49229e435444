/*
 * Removes a thing that comes into the zone, either for money or for nothing. DestroyItem first
 * turns away what must stay, then takes the thing out of the game, shows the puff and reports the
 * deed. Only after that do selling and throwing away part.
 */
#include "game/interaction/DestroyBuildItemScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/Purchase.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(DestroyBuildItemScript)
{
    FIELDS(isSellItem, usePopupInfo, puff);
    OPERATION(DestroyItem);
}

void DestroyBuildItemScript::DestroyItem(Collider* collider)
{
    auto* const thing = collider->object->GetComponent<PickablesScript>();
    if (!thing || thing->AwaitsDestruction())  // it may come in with several colliders
        return;
    // A collider without a body goes on to the next check; only a kinematic body is left alone
    // here.
    if (const Body* const body = collider->GetBody(); body && body->IsKinematic())
        return;  // it stands beside the zone, where the player has placed it
    if (thing->isNotDestroyable)
    {
        if (usePopupInfo)
            PopupTextManager::Instance()->Tell("popup-cannot-destroy");
        return;
    }
    thing->OnItemPickedUp();  // it decorates the canteen no longer
    thing->SpawnDestroyParticle();
    // The thing is still read below for its place and its item, so this relies on the object
    // outliving the call.
    DestroyForGood(*thing->object);
    puff->object->SetPosition(thing->object->GetPosition());
    puff->Play();
    Deeds::done.Raise(isSellItem ? Deed::Sell : Deed::Throw, thing->itemToPlace->itemID);
    const ItemPrice& price = thing->itemToPlace->itemPrice;
    // A sale ends here, paid in the item's own selling currency. The sound and the save below
    // belong to throwing away.
    if (isSellItem)
        return Purchase::Sell(price, price.moneyTypeSell);
    AudioManager::Instance()->PlaySFX("Poof");
    OfflineDataManager::Instance()->SaveAllData();
}
