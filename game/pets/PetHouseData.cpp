#include "game/pets/PetHouseData.h"

#include "engine/data/Describe.h"
#include "engine/scene/World.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(PetHouseData)
{
    ItemData::Describe(description);
    FIELDS(modelPreviewScale, modelPreviewPos, objectPath);
}

const SceneObject* PetHouseData::GetHouseTemplate() const { return World::GetTemplate(objectPath); }

PetHouseSaveData& PetHouseData::GetSaveData() const
{
    return FindOrAdd<&PetHouseSaveData::petHouseID>(OfflineDataManager::Instance()->petDataHouseList, itemID);
}
