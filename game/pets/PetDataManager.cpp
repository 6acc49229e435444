/*
 * Looks pets and houses up by id in two lists, and sorts, unlocks and counts them. Whether one is
 * owned is not kept here: each item answers from its own save record, so an unlock writes to that
 * record and the next question sees it. An unlock then hands the new totals of both lists to the
 * achievements. Reading a save takes the same path, by unlocking the first house.
 */
#include "game/pets/PetDataManager.h"

#include "engine/scene/Describe.h"
#include "game/pets/PetData.h"
#include "game/pets/PetHouseData.h"
#include "game/save/SavedRecords.h"
#include "game/services/achievements/AchievementManager.h"

#include <algorithm>
#include <tuple>

DESCRIBE(PetDataManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(pets, petHouses, petAchievements, petHouseAchievements);
}

template <class Data> static const Data* FindByID(const std::vector<const Data*>& all, const std::string& id)
{
    const auto found = std::ranges::find(all, id, &Data::itemID);
    return found != all.end() ? *found : nullptr;
}

// Takes the list by value, so the member keeps its own order. ReadSave relies on that, because it
// unlocks whichever house stands first.
template <class Data> static std::vector<const Data*> SortOwnedFirst(std::vector<const Data*> all)
{
    // Tuples compare from left to right and false sorts before true, so an owned item precedes a
    // locked one whatever their rarities. The id settles ties and so keeps the order the same from
    // call to call.
    const auto place = [](const Data* each) { return std::tuple(!each->IsOwned(), each->itemRarity, each->itemID); };
    std::ranges::sort(all, {}, place);
    return all;
}

static bool IsOwned(const PetItemData* data) { return data && data->IsOwned(); }

const PetData* PetDataManager::GetPet(const std::string& id) const { return FindByID(pets, id); }
const PetHouseData* PetDataManager::GetPetHouse(const std::string& id) const { return FindByID(petHouses, id); }
std::vector<const PetData*> PetDataManager::SortPet() const { return SortOwnedFirst(pets); }
std::vector<const PetHouseData*> PetDataManager::SortPetHouse() const { return SortOwnedFirst(petHouses); }
bool PetDataManager::isPetOwned(const std::string& id) const { return IsOwned(GetPet(id)); }
bool PetDataManager::isPetHouseOwned(const std::string& id) const { return IsOwned(GetPetHouse(id)); }

void PetDataManager::UnlockPet(const std::string& id)
{
    if (const PetData* const pet = GetPet(id))
        pet->GetSaveData().owned = true;
    // The totals are counted afresh rather than raised by one, so unlocking the same pet twice
    // does not count it twice.
    HandleAchievement();
}

void PetDataManager::UnlockPetHouse(const std::string& id)
{
    if (const PetHouseData* const house = GetPetHouse(id))
        house->GetSaveData().owned = true;
    HandleAchievement();
}

void PetDataManager::ReadSave(OfflineDataManager&)
{
    // A house that is owned already is merely marked again, so this can run on each load.
    if (!petHouses.empty())
        UnlockPetHouse(petHouses.front()->itemID);
}

template <class Data> static int CountOwned(const std::vector<const Data*>& all)
{
    return static_cast<int>(std::ranges::count_if(all, IsOwned));
}

void PetDataManager::HandleAchievement() const
{
    AchievementManager::Instance()->SetAchievementProgress(petAchievements, CountOwned(pets));
    AchievementManager::Instance()->SetAchievementProgress(petHouseAchievements, CountOwned(petHouses));
}
