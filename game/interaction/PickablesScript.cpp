#include "game/interaction/PickablesScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/canteen/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/npcs/Seat.h"

DESCRIBE(PickablesScript)
{
    FIELDS(itemToPlace, positionOnCam, rotationOnCam, isNotDestroyable, onItemPickedUp, OnPlaced, OnThrown,
           OnLoadedAsPlacedItem);
}

void PickablesScript::OnItemPickedUp()
{
    onItemPickedUp.Raise();
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->RemoveRatingIncrease(itemToPlace->itemID, *object);
}

void PickablesScript::Placed()
{
    OnPlaced.Raise();
    DecorateCanteen();
}

void PickablesScript::LoadedAsPlacedItem()
{
    OnLoadedAsPlacedItem.Raise();
    DecorateCanteen();
}

void PickablesScript::DecorateCanteen()
{
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->AddRatingIncrease(itemToPlace->itemID, *object, itemToPlace->ratingIncrease);
}

void PickablesScript::SetHeld(bool isHeld)
{
    for (Collider* collider : object->GetComponentsInChildren<Collider>(/*alsoInactive*/ true))
        collider->SetEnabled(!isHeld);
    for (Seat* seat : object->GetComponentsInChildren<Seat>(/*alsoInactive*/ true))
        seat->SetEnabled(!isHeld);
    if (auto* const body = object->GetComponent<Body>(); body && isHeld)
        body->SetKinematic(true);
}
