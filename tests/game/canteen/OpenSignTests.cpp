/*
 * Lets the player turn the sign at the canteen with her own hands and checks that the sign, the
 * saved state and the stream of customers agree. The constructor already brings her in, facing the
 * sign, so a test can press E at once; for later turns UseAgain looks away and back first. ComeIn
 * is also the way back after a visit to another scene.
 */
#include "game/canteen/CustomerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

namespace
{
/// A player comes to her canteen, and nobody stands in the way.
class OpenSign : public PlayedGame
{
protected:
    OpenSign() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        PlayFrame();
        World::FindObject("People")->SetActive(false);
        Play(0.5f);
    }
    // The pause sets the pace: 0.5 gives the sign two seconds after the press, 0.05 just a fifth
    // of a second.
    void UseAgain(float pause = 0.5f)
    {
        player.Look({900, 0});
        Play(pause);
        LookAt(World::FindObject("Open sign")->ToWorld({0, -0.9f, 0}));
        player.Press("E");
        Play(4 * pause);  // until it hangs still, unless she is in a hurry
    }
    static bool SaysOpen() { return World::FindObject("Open sign/Board/Open")->IsActive(); }

    /// How many customers are on their way to a stand.
    static auto CountComing()
    {
        // Guests who were sent away have left this state, so they don't count even while they are
        // still in sight.
        return std::ranges::count_if(World::FindAll<CustomerScript>(), [](const CustomerScript* customer)
                                     { return customer->state == CustomerState::WalkToStand; });
    }
};

TEST_F(OpenSign, IsUsedFirstAndBringsCustomersUntilItIsUsedAgain)
{
    EXPECT_TRUE(player.Sees("Open the canteen"));
    Play(10);
    EXPECT_EQ(CountComing(), 0);
    EXPECT_FALSE(SaysOpen());

    player.Press("E");
    Play(10);
    EXPECT_GT(CountComing(), 0);
    EXPECT_TRUE(SaysOpen());

    UseAgain();
    EXPECT_EQ(CountComing(), 0);
    EXPECT_FALSE(SaysOpen());
}

TEST_F(OpenSign, SaysWhatItSaidWhenThePlayerComesBack)
{
    player.Press("E");
    LoadScene("School");
    Play(1);
    ComeIn();
    Play(2);
    EXPECT_TRUE(SaysOpen());
    UseAgain();
    EXPECT_FALSE(SaysOpen());
}

TEST_F(OpenSign, TellsTheTruthHoweverFastItIsTurned)
{
    // Four turns from closed end at closed, even if each comes before the sign hangs still.
    for (int turn = 0; turn < 4; ++turn)
        UseAgain(0.05f);
    Play(8);
    EXPECT_FALSE(OfflineDataManager::Instance()->isBrellineOpen);
    EXPECT_FALSE(SaysOpen());
}

TEST_F(OpenSign, WaitsForTheEndOfTheTutorial)
{
    QuestManager::Instance()->isInTutorial = true;
    player.Press("E");
    EXPECT_TRUE(player.Sees("Finish the lesson first"));
    EXPECT_FALSE(OfflineDataManager::Instance()->isBrellineOpen);
}
}  // namespace
