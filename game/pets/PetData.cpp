/*
 * Reads and changes what the save holds about one pet: its tier, its points and whether it is
 * owned. Everything goes through GetSaveData, which finds the record by itemID or adds it, and
 * brings tier and points into range before anybody uses them.
 */
#include "game/pets/PetData.h"

#include "engine/data/Describe.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(PetTier) { FIELDS(evolvePoint); }
DESCRIBE(PetObstacleDetection) { FIELDS(tier, type); }

DESCRIBE(PetData)
{
    PetItemData::Describe(description);
    FIELDS(TierData, allowedObstacle);
}

/// New ones begin small, and a save may hold any number.
PetSaveData& PetData::GetSaveData() const
{
    PetSaveData& record = FindOrAdd<&PetSaveData::petID>(OfflineDataManager::Instance()->petDataList, itemID);
    // Tiers count from 1, so tier - 1 is a valid index afterwards. This needs at least one entry
    // in TierData, as std::clamp requires limits in the right order.
    record.petCurrentTier = std::clamp(record.petCurrentTier, 1, GetMaxTier());
    record.petCurrentPoint = std::max(record.petCurrentPoint, 0);
    return record;
}

bool PetData::IsOwned() const { return GetSaveData().owned; }
const PetTier& PetData::GetCurrTier() const { return TierData[GetSaveData().petCurrentTier - 1]; }
bool PetData::IsFullyGrown() const { return GetSaveData().petCurrentTier == GetMaxTier(); }

bool PetData::CanHandle(PetObstacleType type) const
{
    const int tier = GetSaveData().petCurrentTier;
    return std::ranges::any_of(allowedObstacle, [=](const PetObstacleDetection& obstacle)
                               { return obstacle.type == type && obstacle.tier <= tier; });
}

void PetData::AddPetPoints(int amount) const
{
    PetSaveData& record = GetSaveData();
    record.petCurrentPoint += amount;
    while (!IsFullyGrown() && record.petCurrentPoint >= GetCurrTier().evolvePoint)
    {
        // Has to come before the tier rises, because GetCurrTier reads it from the same record.
        // With evolvePoints of 10 and 20, 35 points at tier 1 become 25 at tier 2 and 5 at tier 3.
        record.petCurrentPoint -= GetCurrTier().evolvePoint;
        ++record.petCurrentTier;
    }
    // At the last tier there is nothing left to save for, so the rest is dropped.
    if (IsFullyGrown())
        record.petCurrentPoint = 0;
}
