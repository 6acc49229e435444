/*
 * Works out what a player has of a stand from its description and the saved record, if there is
 * one. Restore copies the record or starts a locked one, applies the starting tier and then
 * claimed quests through Unlock and UnlockStaff. These change only the record they are given,
 * never the description.
 */
#include "game/canteen/StandData.h"

#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedRecords.h"

#include <algorithm>
#include <ranges>

DESCRIBE(StandTier) { FIELDS(upgradePrice, maxStocks, interactDur, price, maxCustQueue); }
DESCRIBE(StandData)
{
    // An id that is already set is kept; just an empty one takes the file's name.
    if (standID.empty())
        standID = description.GetFileName();
    FIELDS(standID, stockType, isUnlimitedStock, stockItems, foodPicture, food, isInBowl, eatingAnim, tiers,
           defaultTier, defaultStockAmountWhenUnlocked, minLevel, unlockQuest, staffQuest, isStaffUnlockedByDefault,
           staffDurWhenUnlocked, staffPayPrice);
}

static constexpr int Unlimited = 99999;

static bool IsClaimed(const std::string& quest)
{
    return !quest.empty() && QuestManager::Instance()->IsCompletedQuestClaimed(quest);
}

int StandData::GetTierIn(const StandSaveData* saved) const
{
    // Without tiers this is -1, so the result is locked. With three tiers a saved 5 becomes 2.
    const int lastTier = static_cast<int>(tiers.size()) - 1;
    return std::clamp(saved ? saved->currTier : defaultTier, -1, lastTier);
}

StandSaveData StandData::Restore(const StandSaveData* saved) const
{
    StandSaveData stand = saved ? *saved : StandSaveData{.standID = standID, .currTier = -1};
    // Has to come while the tier is still -1, as Unlock leaves open stands alone. With a
    // defaultTier of 2 it sets tier 0 and the first stock, then the next step raises the tier to
    // 2.
    if (!saved && defaultTier >= 0)
        Unlock(stand);
    stand.currTier = GetTierIn(saved);
    const bool isAlwaysOpen = isUnlimitedStock && unlockQuest.empty();  // for money opens no cart
    if (isAlwaysOpen || IsClaimed(unlockQuest))
        Unlock(stand);
    if (IsClaimed(staffQuest))
        UnlockStaff(stand);
    if (isUnlimitedStock)
        stand.stockAmount = Unlimited;
    // Taken from the tiers again, so a price in the record does not count. A locked stand has no
    // tier to look up.
    stand.currPrice = stand.currTier >= 0 ? tiers[stand.currTier].price : 0;
    return stand;
}

void StandData::Unlock(StandSaveData& stand) const
{
    // Restore comes here on each load while the quest counts as claimed; without this check an
    // upgraded stand would fall back to tier 0 and its first stock.
    if (stand.currTier >= 0)
        return;
    stand.currTier = 0;
    stand.stockAmount = isUnlimitedStock ? Unlimited : defaultStockAmountWhenUnlocked;
    if (isStaffUnlockedByDefault)
        UnlockStaff(stand);
}

void StandData::UnlockStaff(StandSaveData& stand) const
{
    // Keeps a claimed staff quest from filling up the paid time again on each load.
    if (stand.isStaffUnlocked)
        return;
    stand.isStaffUnlocked = true;
    stand.staffDur = staffDurWhenUnlocked;
}

int StandData::GetLevelFor(const StandTier& tier) const
{
    return std::max(minLevel, tier.upgradePrice.levelRequiredToBuy);
}

bool StandData::IsOpenedFurtherBy(int level, int currTier) const
{
    const bool isForSale = currTier >= 0 || minLevel >= 0;
    // Equal, not at least: a tier counts only at the very level that makes it available. A locked
    // stand (-1) skips no tier, one at tier 1 of four looks at tiers 2 and 3.
    const auto needsLevel = [&](const StandTier& tier) { return GetLevelFor(tier) == level; };
    return isForSale && std::ranges::any_of(tiers | std::views::drop(currTier + 1), needsLevel);
}
