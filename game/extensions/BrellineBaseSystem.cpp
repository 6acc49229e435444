/*
 * Unlocks looks of the canteen and swaps the building in the scene. EquipBase needs a building
 * already standing in currBaseObject, whose parent, position and rotation the new one takes over.
 * Load gets the saved choice, unlocks what is free and equips the match.
 */
#include "game/extensions/BrellineBaseSystem.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Preparing.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/BrellineBaseItemData.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>
#include <cmath>

DESCRIBE(BrellineBaseSystem) { FIELDS(baseList, currEquippedBaseID, currBaseObject); }

bool BrellineBaseSystem::IsUnlocked(const BrellineBaseItemData& base) const
{
    return std::ranges::count(OfflineDataManager::Instance()->unlockedBrellineBaseList, base.itemID) > 0;
}

void BrellineBaseSystem::UnlockBase(const BrellineBaseItemData& base)
{
    // Whoever has it already pays nothing, and it does not get into the list twice.
    if (IsUnlocked(base) || !Purchase::CanPay(base.itemPrice))
        return;
    OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(base.itemID);
    Purchase::Pay(base.itemPrice);
}

/// What hung from the ceiling of the old building, which may be higher or lower.
static void HangThingsFrom(const SceneObject& building, const SceneObject& old)
{
    // The ray starts 1.5 below a thing and ends 2.5 above it. For one at height 3 it runs from 1.5
    // to 5.5, so a new ceiling can be found whether it is lower or higher.
    constexpr float below = 1.5f, reach = 4, near = 0.1f;
    for (const PickablesScript* thing : PlacedObjectStorage::Instance()->GetThings())
    {
        if (!thing->itemToPlace->isCeilingObject)
            continue;
        const glm::vec3 place = thing->object->GetPosition();
        const auto hits = Physics::CastRayThrough(place - glm::vec3(0, below, 0), {0, 1, 0}, reach, fixedLayers);
        const auto findCeiling = [&hits](const SceneObject& whole)
        { return std::ranges::find_if(hits, [&whole](const Hit& hit) { return hit.object->IsPartOf(whole); }); };
        const auto before = findCeiling(old), now = findCeiling(building);
        // A thing at 3.0 under an old ceiling at 3.05 moves to the new one, say at 3.6. With 0.1
        // or more between them, or if either ceiling is missed, it stays where it is.
        if (before != hits.end() && now != hits.end() && std::abs(before->point.y - place.y) < near)
            thing->object->SetPosition(now->point);
    }
}

/// The new building takes the place of the old one, which stays if there is no new one.
void BrellineBaseSystem::EquipBase(const BrellineBaseItemData& base)
{
    if (base.itemID == currEquippedBaseID || !base.building)
        return;
    SceneObject* const old = currBaseObject.Get();
    currBaseObject = World::Instantiate(
        *base.building, {.parent = old->GetParent(), .position = old->GetPosition(), .rotation = old->GetRotation()});
    currEquippedBaseID = base.itemID;
    if (PlacedObjectStorage::HasInstance())
        HangThingsFrom(*currBaseObject, *old);
    // Only now, as the search for ceilings needs both buildings at the same time.
    World::Destroy(old);
}

void BrellineBaseSystem::PrepareBases() const
{
    for (const BrellineBaseItemData* base : baseList)
        if (base->building)
            Prepare(*base->building);
}

void BrellineBaseSystem::ReadSave(OfflineDataManager& save) { Load(save.equippedBrellineBase); }
void BrellineBaseSystem::WriteSave(OfflineDataManager& save) const { save.equippedBrellineBase = currEquippedBaseID; }

void BrellineBaseSystem::Load(const std::string& equippedID)
{
    for (const BrellineBaseItemData* base : baseList)
    {
        // This runs on each load, so the check keeps a free one from entering the list again.
        if (base->itemPrice.GetBuyPrice() == 0 && !IsUnlocked(*base))
            OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(base->itemID);
        // An ID that fits none leaves the building as it is.
        if (base->itemID == equippedID)
            EquipBase(*base);
    }
}
