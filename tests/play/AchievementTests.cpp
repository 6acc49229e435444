/*
 * Plays through achievements in the canteen: progress by real key presses, claiming by keyboard
 * and gamepad, and the counting rules by direct calls. The fixture enters the scene and waits
 * after each press, so that screens and payments have settled before a check. Money is the measure
 * of what a claim paid. One test restarts the game to see that claims and progress come back from
 * the save.
 */
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// What the player does in the canteen pays once more.
class Achievements : public PlayedGame
{
protected:
    Achievements() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        // With the people gone, nobody can stand between her and the bin or the shop.
        World::FindObject("People")->SetActive(false);
    }
    void Press(const std::string& control)
    {
        player.Press(control);
        Play(0.8f);
    }
    float GetMoney() const { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(Achievements, GrowWithWhatThePlayerDoesAndAreClaimedOnce)
{
    const vec3 bin = World::FindObject("Bin")->GetPosition();
    StandAt(bin + vec3(0, 1, -1.6f), bin + vec3(0, 0.5f, 0));
    for (const char* litter : {"item-trash", "item-trash-cup", "item-trash-banana"})
    {
        Hold(litter);
        Press("E");
    }
    // Five of these six acts count as litter: three pieces put into the bin and two thrown. The
    // ball is thrown as well but is no trash, hence 5 and not 6 below.
    for (const char* thrown : {"item-trash", "item-ball", "item-trash-cup"})
    {
        Hold(thrown);
        Press("G");
        Play(1);
    }

    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 10000);
    StandAt({8.3f, 0.8f, -0.6f}, World::FindObject("Shop/Refills/Fritters")->GetPosition() + vec3(0, 0.1f, 0));
    for (int bought = 0; bought < 4; ++bought)
        Press("E");
    // Taken after the shopping, so that the difference further down is the reward alone.
    const float money = GetMoney();

    Press("K");
    EXPECT_TRUE(player.Sees("5 / 5"));
    // The same five pieces also count towards the next tier, which wants 25.
    EXPECT_TRUE(player.Sees("5 / 25"));
    EXPECT_TRUE(player.Sees("4 / 5"));
    Press("Return");
    // The second press finds the reward already claimed: both together bring 1000, not 2000.
    Press("Return");
    EXPECT_EQ(GetMoney(), money + 1000);
    EXPECT_TRUE(player.Sees("Claimed"));
    Press("K");
    EXPECT_FALSE(player.Sees("Claimed"));

    StartAgain();
    ComeIn();
    Press("K");
    EXPECT_TRUE(player.Sees("Claimed"));
    EXPECT_TRUE(player.Sees("4 / 5"));
    // The claim was saved too, so pressing again after a restart must not pay a second time.
    Press("Return");
    EXPECT_EQ(GetMoney(), money + 1000);
}

TEST_F(Achievements, WaitForRoomInTheBag)
{
    AchievementManager& achievements = *AchievementManager::Instance();
    // Two rewards in one claim, to see whether they are given together. The money names no amount
    // and so keeps its default, which is 1 by the check at the end.
    achievements.listAchievementData[1].rewards = {{.type = RewardType::Lp}, {RewardType::Item, 2, "item-chair"}};
    achievements.AddAchievementProgress(achievements.listAchievementData[1].achievementID, 25);
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // Stools leave a single slot free, which is too little for two chairs.
    bag.AddItem(*DataManager::GetBuildItemData("item-stool"), {.count = bag.GetAmount() - 1});

    // the long way, with a gamepad
    Press("Gamepad/Menu");
    EXPECT_TRUE(player.Sees("1"));  // waits to be claimed
    for (const char* button : {"Gamepad/D-pad Down", "Gamepad/D-pad Right", "Gamepad/A"})
        Press(button);
    Press("Gamepad/A");
    EXPECT_TRUE(player.Sees("Not enough room in your bag"));
    // The money would have needed no room, yet it is held back too: a claim gives everything or
    // nothing.
    EXPECT_EQ(GetMoney(), 0);

    // Room is made without leaving the screen, and the same button now succeeds.
    bag.DestroyItem("item-stool");
    Press("Gamepad/A");
    EXPECT_EQ(GetMoney(), 1);
    EXPECT_EQ(bag.GetItemStock("item-chair"), 2);
    EXPECT_TRUE(player.Sees("Claimed"));
}

TEST_F(Achievements, CountUntilTheyAreFull)
{
    AchievementManager& achievements = *AchievementManager::Instance();
    const std::vector<TextID> family = {"achievement-trash-1", "achievement-trash-2", "achievement-trash-3"};
    // The amounts add up from case to case. A tier takes the whole amount while it is below its
    // target and nothing afterwards, so it may overshoot. With targets of 5 and 25 for the first
    // two, 4 + 4 gives 8 and the first stops there; 8 + 18 gives 26 and the second stops; the last
    // 1 reaches only the third, which gets 27.
    const struct
    {
        int amount;
        std::vector<int> progress;
    } cases[] = {{4, {4, 4, 4}}, {4, {8, 8, 8}}, {18, {8, 26, 26}}, {1, {8, 26, 27}}};
    for (const auto& [amount, progress] : cases)
    {
        achievements.AddAchievementProgress(family, amount);
        for (std::size_t tier = 0; tier < family.size(); ++tier)
            EXPECT_EQ(achievements.GetSaveData(family[tier])->progress, progress[tier]) << family[tier];
    }
    achievements.AddAchievementProgress("achievement-nap-1", 1);
    // An achievement without a record gives null, not a record with zero progress.
    EXPECT_EQ(achievements.GetSaveData("achievement-nap-1"), nullptr);

    OfflineDataManager::Instance()->ResetAllData(/*save*/ false);  // another player begins
    achievements.AddAchievementProgress(family, 1);
    // With the old record the first tier would have stayed at 8, so a 1 proves that the count
    // began anew.
    EXPECT_EQ(achievements.GetSaveData(family[0])->progress, 1);
}
}  // namespace
