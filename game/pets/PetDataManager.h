#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

class PetData;
class PetHouseData;

/// Knows all pets and pet houses that there are. Which are the player's stands in her record.
class PetDataManager : public SingletonSceneSpecific<PetDataManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    // By their ids; null if there is none.
    const PetData* GetPet(const std::string& id) const;
    const PetHouseData* GetPetHouse(const std::string& id) const;

    // Hers come first, then the more common ones.
    std::vector<const PetData*> SortPet() const;
    std::vector<const PetHouseData*> SortPetHouse() const;

    bool isPetOwned(const std::string& id) const;
    bool isPetHouseOwned(const std::string& id) const;

    // They do not save.
    void UnlockPet(const std::string& id);
    void UnlockPetHouse(const std::string& id);

    void ReadSave(OfflineDataManager& save) override;

protected:
    void OnSingletonReady() override { ReadSaveIfLate(*this); }

private:
    void HandleAchievement() const;

    std::vector<const PetData*> pets;
    std::vector<const PetHouseData*> petHouses;  // the first one is hers from the start
    std::vector<TextID> petAchievements, petHouseAchievements;
};
