#include "game/minigames/GamePrize.h"

#include "engine/data/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(GamePrize) { FIELDS(reward, specialReward, specialCooldownID); }

bool GamePrize::IsSpecialNow() const
{
    const bool hasToWait =
        !specialCooldownID.empty() && !CooldownManager::Instance()->IsCooldownDone(specialCooldownID);
    return !hasToWait && !specialReward.itemChances.empty() && specialReward.ComesNow();
}

void GamePrize::Give(int amount) const
{
    const bool isSpecial = IsSpecialNow();
    const BuildItem* const thing = isSpecial ? specialReward.GetRandomItem() : reward.GetRandomItem();
    if (!thing)
        return;
    if (isSpecial)
    {
        amount = 1;
        if (!specialCooldownID.empty())
            CooldownManager::Instance()->StartCooldown(specialCooldownID);
    }
    Give(*thing, amount);
}

void GamePrize::Give(const BuildItem& thing, int amount)
{
    if (InventoryManager::Instance()->globalBag.AddItem(thing, {.count = amount, .notify = true}) < amount)
        PopupTextManager::Instance()->Refuse("popup-inventory-full");
    AudioManager::Instance()->PlaySFX("buy-item");
    OfflineDataManager::Instance()->SaveAllData();
}

void GamePrize::AddTo(std::vector<const BuildItem*>& list) const
{
    reward.AddTo(list);
    specialReward.AddTo(list);
}
