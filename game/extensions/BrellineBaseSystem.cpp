#include "game/extensions/BrellineBaseSystem.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Preparing.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/BrellineBaseItemData.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(BrellineBaseSystem) { FIELDS(baseList, currEquippedBaseID, currBaseObject); }

bool BrellineBaseSystem::IsUnlocked(const BrellineBaseItemData& base) const
{
    return std::ranges::count(OfflineDataManager::Instance()->unlockedBrellineBaseList, base.itemID) > 0;
}

void BrellineBaseSystem::UnlockBase(const BrellineBaseItemData& base)
{
    if (IsUnlocked(base) || !Purchase::CanPay(base.itemPrice))
        return;
    OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(base.itemID);
    Purchase::Pay(base.itemPrice);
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
        if (base->itemPrice.GetBuyPrice() == 0 && !IsUnlocked(*base))
            OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(base->itemID);
        if (base->itemID == equippedID)
            EquipBase(*base);
    }
}
