#include "game/extensions/BrellineExpandSceneInstance.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"
#include "game/core/items/Purchase.h"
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
    Purchase::Pay(expand.price);
}

void BrellineExpandSceneInstance::Initialise()
{
    for (const BrellineExpandClass& expand : expandTiers)
    {
        if (expand.price.GetBuyPrice() == 0 && !IsUnlocked(expand))
            OfflineDataManager::Instance()->buyableUnlockedList.push_back(expand.expandID);
        SetUnlockedObjects(expand, IsUnlocked(expand));
    }
}
