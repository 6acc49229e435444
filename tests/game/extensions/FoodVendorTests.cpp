/*
 * Checks what food vendors earn, how their money is claimed, how a quest opens them and that a new
 * player starts without the old one's gains. Tests and manager share the vendor list of the save
 * record: a test writes a record there, lets time pass or calls the manager, and reads the record
 * again.
 */
#include "game/extensions/FoodVendorManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
class FoodVendor : public PlayedGame
{
protected:
    FoodVendor()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
    }

    // Adds an empty record if the vendor has none. The reference points into the shared list, so
    // the tests ask for it anew after time has passed.
    static FoodVendorSaveData& RecordOf(const std::string& vendor)
    {
        return FindOrAdd<&FoodVendorSaveData::vendorID>(OfflineDataManager::Instance()->foodVendorList, vendor);
    }

    // Bound before the constructor's body runs, thus before the playable scene is there.
    FoodVendorManager& vendors = *FoodVendorManager::Instance();
};

TEST_F(FoodVendor, EarnsTwiceItsRateUntilItHasEnough)
{
    // Four seconds bring 16, which is 4 a second. The limit of 5000 is looked at before a gain,
    // not after it: 4999 still gets its full 4 and ends at 5003, while 5000 and 6000 stay as they
    // are.
    const struct
    {
        bool isOpen;
        float before, after;
    } cases[] = {{true, 0, 16}, {true, 4999, 5003}, {true, 5000, 5000}, {true, 6000, 6000}, {false, 5, 5}};
    for (const auto& [isOpen, before, after] : cases)
    {
        SCOPED_TRACE(testing::Message() << isOpen << ' ' << before);
        RecordOf("Cendol") = {.vendorID = "Cendol", .currMoney = before, .isUnlocked = isOpen};
        Play(4);
        EXPECT_FLOAT_EQ(RecordOf("Cendol").currMoney, after);
    }
}

TEST_F(FoodVendor, GivesWholeMoneyIfThereIsEnough)
{
    // A claim of -1 means that nothing was paid and the money stays. From 7.9 the player gets 7
    // and the rest of 0.9 is lost, as the till goes to 0.
    const struct
    {
        bool isOpen;
        float money, claimed, left;
    } cases[] = {{true, 0.5f, -1, 0.5f}, {true, 1, 1, 0}, {true, 7.9f, 7, 0}, {false, 50, -1, 50}};
    for (const auto& [isOpen, money, claimed, left] : cases)
    {
        SCOPED_TRACE(testing::Message() << isOpen << ' ' << money);
        RecordOf("Piscok") = {.vendorID = "Piscok", .currMoney = money, .isUnlocked = isOpen};
        EXPECT_EQ(vendors.ClaimFoodVendorMoney(FoodVendorId::Piscok, 1), claimed);
        EXPECT_EQ(RecordOf("Piscok").currMoney, left);
    }
}

TEST_F(FoodVendor, OpensBeforeThePlayersEyesWhenItsQuestIsOver)
{
    const SceneObject& stall = *World::Instantiate(*World::GetTemplate("vendors/Piscok"));
    PlayFrame();
    EXPECT_TRUE(stall.FindChild("Closed")->IsActive());
    // The end of another vendor's quest must leave this stall closed.
    QuestManager::Instance()->OnQuestOver.Raise("cendol-1");
    EXPECT_TRUE(stall.FindChild("Closed")->IsActive());

    QuestManager::Instance()->OnQuestOver.Raise("piscok-8");
    EXPECT_FALSE(stall.FindChild("Closed")->IsActive());
    EXPECT_TRUE(stall.FindChild("Open")->IsActive());
    Play(2);
    EXPECT_TRUE(stall.FindChild("Open/Jar/Coins 1")->IsActive());
}

TEST_F(FoodVendor, IsOpenInTheNextPlaceForWhoeverHasMissedTheLastTalk)
{
    // The quest is claimed here without the test raising OnQuestOver, so the vendor has to open by
    // what the record says once the next scene has loaded.
    QuestManager::Instance()->ClaimCompletedQuest("piscok-8");
    LoadScene("Street");
    Play(0.5f);
    EXPECT_TRUE(vendors.IsVendorUnlocked(FoodVendorId::Piscok));
}

TEST_F(FoodVendor, BelongsToOnePlayerOnly)
{
    QuestManager::Instance()->ClaimCompletedQuest("piscok-8");
    QuestManager::Instance()->OnQuestOver.Raise("piscok-8");
    RecordOf("Sate").currMoney = 500;
    // A record with an unknown name must outlast saving.
    RecordOf("A vendor of a later version").currMoney = 3;
    OfflineDataManager::Instance()->SaveAllData();
    EXPECT_EQ(RecordOf("A vendor of a later version").currMoney, 3);

    OfflineDataManager::Instance()->ResetAllData(/*save*/ true);
    Play(2);
    LoadScene("Street");
    Play(2);
    EXPECT_FALSE(vendors.IsVendorUnlocked(FoodVendorId::Piscok));
    EXPECT_TRUE(vendors.IsVendorUnlocked(FoodVendorId::Sate));
    // Sate is open from the start and earns during these seconds, so the test asks for a small sum
    // instead of 0. The old 500 must be gone.
    EXPECT_LT(RecordOf("Sate").currMoney, 100);
}
}  // namespace
