#include "game/core/items/RewardData.h"

#include "engine/data/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(RewardData) { FIELDS(type, amount, id); }

void RewardData::GrantReward(bool notify) const
{
    if (type != RewardType::Item)
        return GameManager::Instance()->AddCurrency(static_cast<CurrencyType>(type), amount, notify);
    if (const BuildItem* const item = DataManager::GetBuildItemData(id))
        InventoryManager::Instance()->globalBag.AddItem(*item, {.count = static_cast<int>(amount), .notify = notify});
}

void RewardData::NotifyRewardObtained() const
{
    if (type != RewardType::Item)
        return GameManager::Instance()->NotifyGain(static_cast<CurrencyType>(type), amount);
    if (const BuildItem* const item = DataManager::GetBuildItemData(id))
        for (int i = 0; i < amount; ++i)
            PopupTextManager::Instance()->leftPopup->AddNotify({.textID = "popup-obtain-item",
                                                                .nameID = item->itemNameID,
                                                                .kind = NotifyKind::Item,
                                                                .icon = item->itemSprite});
}
