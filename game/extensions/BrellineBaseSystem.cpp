#include "game/extensions/BrellineBaseSystem.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/BrellineBaseItemData.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(BrellineBaseSystem) { FIELDS(baseList, currEquippedBaseID, currBaseObject); }

const BrellineBaseItemData* BrellineBaseSystem::GetBrellineData(const std::string& id) const
{
    const auto found = std::ranges::find(baseList, id, &BrellineBaseItemData::itemID);
    return found != baseList.end() ? *found : nullptr;
}

bool BrellineBaseSystem::IsUnlocked(const std::string& id) const
{
    return std::ranges::count(OfflineDataManager::Instance()->unlockedBrellineBaseList, id) > 0;
}

void BrellineBaseSystem::UnlockBase(const std::string& id)
{
    const BrellineBaseItemData* const base = GetBrellineData(id);
    if (!base || IsUnlocked(id) || !Purchase::CanPay(base->itemPrice))
        return;
    OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(id);
    Purchase::Pay(base->itemPrice);
}

void BrellineBaseSystem::EquipBase(const std::string& id)
{
    const BrellineBaseItemData* const base = GetBrellineData(id);
    if (base && IsUnlocked(id))
        Build(*base);
}

void BrellineBaseSystem::PrepareBases() const
{
    for (const BrellineBaseItemData* base : baseList)
        if (base->building)
            for (const ModelView* view : base->building->GetComponentsInChildren<ModelView>(/*alsoInactive*/ true))
                Looks::Models().Order(view->GetModel());
}

void BrellineBaseSystem::Load(const std::string& equippedID)
{
    for (const BrellineBaseItemData* base : baseList)
        if (base->itemPrice.GetBuyPrice() == 0 && !IsUnlocked(base->itemID))
            OfflineDataManager::Instance()->unlockedBrellineBaseList.push_back(base->itemID);
    if (const BrellineBaseItemData* base = GetBrellineData(equippedID))
        Build(*base);
}

/// The new one takes the place of the old one, which stays if there is no new one.
void BrellineBaseSystem::Build(const BrellineBaseItemData& base)
{
    if (base.itemID == currEquippedBaseID || !base.building)
        return;
    SceneObject* const old = currBaseObject.Get();
    currBaseObject = World::Instantiate(
        *base.building, {.parent = old->GetParent(), .position = old->GetPosition(), .rotation = old->GetRotation()});
    currEquippedBaseID = base.itemID;
    World::Destroy(old);
}
