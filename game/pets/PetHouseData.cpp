/*
 * Answers whether a house is owned from the save record with its id; merely asking can add that
 * record.
 */
#include "game/pets/PetHouseData.h"

#include "game/save/OfflineDataManager.h"

PetHouseSaveData& PetHouseData::GetSaveData() const
{
    return FindOrAdd<&PetHouseSaveData::petHouseID>(OfflineDataManager::Instance()->petDataHouseList, itemID);
}

bool PetHouseData::IsOwned() const { return GetSaveData().owned; }
