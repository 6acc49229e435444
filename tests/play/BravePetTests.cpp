/*
 * Plays canteen scenes in which the player's pet deals with children who fight or steal, and
 * checks how the trouble ends. A test sets pet, tier and event with ComeInWith, waits with
 * PlayUntil until the trouble has really begun, and only then looks at what the pet has done about
 * it. ExpectAtHome closes most tests: the pet must be near its spot again and answer to the
 * player.
 */
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/EventManager.h"
#include "game/events/obstacles/BocilPencuri.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/save/SavedRecords.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Children get in the way of business, and the player's pet thinks nothing of it.
class BravePet : public VisitedGame
{
protected:
    BravePet() { OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::Respect); }

    void ComeInWith(const std::string& pet, int tier, const std::string& eventID)
    {
        PetDataManager::Instance()->UnlockPet(pet);
        PetDataManager::Instance()->GetPet(pet)->GetSaveData().petCurrentTier = tier;
        OfflineDataManager::Instance()->equippedPet = pet;
        ComeIn("Canteen", eventID);
    }
    static SceneObject& GetPet() { return *World::Find<Pet>()->object; }
    static bool IsFight() { return EventObstacleManager::IsBerantemActive(); }
    static bool IsRobbed()
    {
        // A thief who is in the scene but not at it counts as no robbery, so the end of a robbery
        // does not mean that he is gone.
        const auto* const thief = World::Find<BocilPencuri>();
        return thief && thief->IsAtIt();
    }

    /// And has time for the player again.
    void ExpectAtHome(const std::string& prompt)
    {
        Play(12);
        EXPECT_LT(glm::distance(GetPet().GetPosition(), PlaceOf("Pet corner/Spot")), 3);
        const auto seesPrompt = [&]
        {
            StandAt(GetPet().ToWorld({0, 0, 1.2f}), GetPet().ToWorld({0, 0.25f, 0}));
            LookAt(GetPet().ToWorld({0, 0.25f, 0}));  // where it is by now
            return player.Sees(prompt);
        };
        PlayUntil(seesPrompt, 10);  // it may be on a walk, or behind somebody
    }
};

TEST_F(BravePet, EndsAFightWhenItIsOldEnough)
{
    // Both tiers get the same twelve seconds: with tier 1 the fight must still be on, with tier 2
    // it must be over. Tier 2 comes last, so ExpectAtHome below meets a pet that has nothing left
    // to do.
    for (const int tier : {1, 2})
    {
        SCOPED_TRACE(tier);
        ComeInWith("pet-goose", tier, "berantem");
        PlayUntil(IsFight);
        Play(12);
        EXPECT_EQ(IsFight(), tier == 1);
    }
    ExpectAtHome("Greet Madam politely");
}

TEST_F(BravePet, CatchesAThiefWithHisLoot)
{
    ComeInWith("pet-dog", 1, "pencuri");
    PlayUntil(IsRobbed);
    PlayUntil([] { return !IsRobbed(); });
    EXPECT_TRUE(player.Sees("Coach has seen to it."));
    EXPECT_TRUE(World::Find<BocilPencuri>());
    ExpectAtHome("Shake hands with Coach");
}

TEST_F(BravePet, CatchesAThiefAlsoWhenThePlayerLeaves)
{
    ComeInWith("pet-dog", 1, "pencuri");
    // This reference follows the stand while the copy below keeps the number from the start. After
    // the change of scene the number is read from the save instead.
    const int& stock = StandManager::Instance()->GetStand("stand-gorengan")->stockAmount;
    const int before = stock;
    PlayUntil(IsRobbed);
    EXPECT_LT(stock, before);
    SceneLoadManager::Instance()->LoadScene("School");
    PlayUntil([] { return World::GetSceneName() == "School"; });
    const std::vector<StandSaveData>& stands = OfflineDataManager::Instance()->standsDataList;
    EXPECT_EQ(std::ranges::find(stands, "stand-gorengan", &StandSaveData::standID)->stockAmount, before);
}

TEST_F(BravePet, TurnsBackWhenThereIsNothingToDoAnyMore)
{
    ComeInWith("pet-goat", 1, "berantem");
    PlayUntil(IsFight);
    // More than 2.5 from its spot the pet is on its way, so the events end in the middle of its
    // errand.
    PlayUntil([] { return glm::distance(GetPet().GetPosition(), PlaceOf("Pet corner/Spot")) > 2.5f; });
    EventManager::Instance()->FinishAllEvent();
    ExpectAtHome("Scratch Homework");
}
}  // namespace
