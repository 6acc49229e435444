#pragma once
#include "game/pets/PetItemData.h"

struct PetHouseSaveData;

/// A house for pets that there is, and whether it is the player's.
class PetHouseData : public PetItemData
{
public:
    PetHouseSaveData& GetSaveData() const;  // in her record, to be changed in place. A new one there can move it
    bool IsOwned() const override;
};
