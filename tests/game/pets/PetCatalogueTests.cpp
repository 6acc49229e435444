/*
 * Checks how pets grow and how the collection is ordered and counted, on the real catalogue and
 * the player's record. The fixture plays a frame before it hands the record to PetDataManager, and
 * the tests then change the record directly or unlock by ID.
 */
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetHouseData.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/GameTest.h"

namespace
{
/// All pets and pet houses, as the record of a player knows them.
class PetCatalogue : public GameTest
{
protected:
    PetCatalogue()
    {
        OfflineDataManager::Instance();
        PlayFrame();  // in which it reads what is saved
        pets.ReadSave(record);
    }

    int GetProgress(const std::string& achievement) const
    {
        return AchievementManager::Instance()->GetSaveData(achievement)->progress;
    }

    OfflineDataManager& record = *OfflineDataManager::Instance();
    PetDataManager& pets = *PetDataManager::Instance();
};

TEST_F(PetCatalogue, LetsPetsGrowByWhatTheyEat)
{
    // The first tier is full at 60 points: 50 + 10 gives tier 2 with 0, and 50 + 40 carries 30
    // over. Tier 3 is the last and keeps no points. Values out of range are brought back first, so
    // tier 0 with -3 points counts as tier 1 with 0.
    const struct
    {
        int tier, points, eaten, newTier, newPoints;
    } cases[] = {
        {1, 0, 10, 1, 10},  {1, 50, 10, 2, 0}, {1, 50, 40, 2, 30}, {1, 50, 400, 3, 0},
        {2, 139, 40, 3, 0}, {3, 0, 40, 3, 0},  {0, -3, 10, 1, 10}, {7, 99, 10, 3, 0},  // somebody has changed the save
    };
    const PetData& cat = *pets.GetPet("pet-cat");
    for (const auto& [tier, points, eaten, newTier, newPoints] : cases)
    {
        SCOPED_TRACE(testing::Message() << tier << ", " << points << " + " << eaten);
        // The record takes points before tier, the other way round than the cases. The dog stands
        // first so that the cat has to be found by its ID.
        record.petDataList = {{"pet-dog"}, {"pet-cat", points, tier}};
        cat.AddPetPoints(eaten);
        EXPECT_EQ(cat.GetSaveData().petCurrentTier, newTier);
        EXPECT_EQ(cat.GetSaveData().petCurrentPoint, newPoints);
    }
}

TEST_F(PetCatalogue, ShowsHersFirstAndCountsEachOnce)
{
    // The goose comes twice and the dragon is not in the catalogue, so five calls give three pets.
    for (const char* id : {"pet-rabbit", "pet-goose", "pet-goose", "pet-dragon", "pet-cat"})
        pets.UnlockPet(id);
    pets.UnlockPetHouse("pethouse-tent");

    std::string order;
    for (const PetData* pet : pets.SortPet())
        order += pet->itemID.substr(pet->itemID.find('-')) + (pets.isPetOwned(pet->itemID) ? "!" : "");
    EXPECT_EQ(order, "-cat!-rabbit!-goose!-dog-gecko-snail-goat-parrot");
    EXPECT_EQ(pets.SortPetHouse().at(0)->itemID, "pethouse-box");  // which she had from the start
    EXPECT_EQ(GetProgress("achievement-pet-1"), 3);                // though it asks for two
    EXPECT_EQ(GetProgress("achievement-pet-2"), 3);
    EXPECT_EQ(GetProgress("achievement-pethouse-3"), 2);
}
}  // namespace
