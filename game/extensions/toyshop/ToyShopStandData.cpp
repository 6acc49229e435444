/*
 * Finds how far a toy stand has grown from its saved record, and derives the next tier and the
 * earnings from that.
 */
#include "game/extensions/toyshop/ToyShopStandData.h"

#include "engine/data/Describe.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(ToyShopStandTier) { FIELDS(ticketPerSecond, unlockPrice); }
DESCRIBE(ToyShopStandData) { FIELDS(id, nameStringID, picture, color, minLvlToUnlock, hideInBlueprintUI, tiers); }

int ToyShopStandData::GetCurrTier() const
{
    const std::vector<ToyShopStandSaveData>& saved = OfflineDataManager::Instance()->toyShopStandDataList;
    const auto* const record = FindSaved<&ToyShopStandSaveData::standID>(saved, NameOfValue(id));
    constexpr int locked = -1;
    // The clamp keeps the result a valid index: a saved 4 with three tiers becomes 2, and a stand
    // without tiers stays locked.
    return record ? std::clamp(record->currTier, locked, static_cast<int>(tiers.size()) - 1) : locked;
}

const ToyShopStandTier* ToyShopStandData::GetNextTier() const
{
    // For a locked stand -1 + 1 is 0, so unlocking is simply the first tier.
    const auto next = static_cast<std::size_t>(GetCurrTier() + 1);
    return next < tiers.size() ? &tiers[next] : nullptr;
}

float ToyShopStandData::GetTicketsPerSecond() const
{
    constexpr float factor = 2;  // as for all who earn in the streets
    return IsUnlocked() ? tiers[GetCurrTier()].ticketPerSecond * factor : 0;
}
