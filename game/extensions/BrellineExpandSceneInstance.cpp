/*
 * Switches parts of the canteen between their unbought and bought objects. What is bought stands
 * in the buyableUnlockedList of OfflineDataManager, which IsUnlocked asks; expandTiers holds only
 * the plan. Initialise brings the scene in line with that list, while UnlockExpand adds to it,
 * switches the objects and takes the payment.
 */
#include "game/extensions/BrellineExpandSceneInstance.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/core/SwitchObjects.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/Purchase.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(BrellineExpandClass)
{
    FIELDS(expandID, nameStringID, picture, price, objectsToActivateWhenNotUnlocked, objectsToActivateWhenUnlocked);
}
DESCRIBE(BrellineExpandSceneInstance) { FIELDS(expandTiers); }

static void SetUnlockedObjects(const BrellineExpandClass& expand, bool isUnlocked)
{
    SwitchObjects(expand.objectsToActivateWhenNotUnlocked, !isUnlocked);
    SwitchObjects(expand.objectsToActivateWhenUnlocked, isUnlocked);
}

/// What the player has left where it stands now comes up with its floor, and so does all that stands on that.
static void RaiseThingsOnto(const SceneObject& part)
{
    // The ray runs from height 1 down to -1, and the code relies on hits sorted from the top. With
    // the new part at 0.2 and old ground at 0.05, the thing goes up by 0.15.
    constexpr float aboveFloor = 1, reach = 2;
    const auto isNew = [&part](const Hit& hit) { return hit.object->IsPartOf(part); };
    for (PickablesScript* thing : PlacedObjectStorage::Instance()->GetThings())
    {
        const glm::vec3 place = thing->object->GetPosition();
        const auto floors = Physics::CastRayThrough({place.x, aboveFloor, place.z}, {0, -1, 0}, reach, fixedLayers);
        const auto ground = std::ranges::find_if_not(floors, isNew);
        // Old ground on top means that no new floor covers this place; without old ground there is
        // nothing to measure from.
        if (ground == floors.begin() || ground == floors.end() || thing->itemToPlace->Hangs())
            continue;
        thing->object->SetPosition(place + floors.front().point - ground->point);
        thing->LoadedAsPlacedItem();
    }
}

bool BrellineExpandSceneInstance::IsUnlocked(const BrellineExpandClass& expand) const
{
    return std::ranges::count(OfflineDataManager::Instance()->buyableUnlockedList, expand.expandID) > 0;
}

void BrellineExpandSceneInstance::UnlockExpand(const BrellineExpandClass& expand)
{
    if (IsUnlocked(expand) || !Purchase::CanPay(expand.price))
        return;
    OfflineDataManager::Instance()->buyableUnlockedList.push_back(expand.expandID);
    SetUnlockedObjects(expand, true);
    // Only after the switch, as the rays look for hits on the new part.
    for (const Ref<SceneObject>& part : expand.objectsToActivateWhenUnlocked)
        RaiseThingsOnto(*part);
    Purchase::Pay(expand.price);
}

void BrellineExpandSceneInstance::Initialise()
{
    for (const BrellineExpandClass& expand : expandTiers)
    {
        // The second check keeps a free part from entering the list again at each later call.
        if (expand.price.GetBuyPrice() == 0 && !IsUnlocked(expand))
            OfflineDataManager::Instance()->buyableUnlockedList.push_back(expand.expandID);
        SetUnlockedObjects(expand, IsUnlocked(expand));
    }
}
