/*
 * Opens the cheat window with F2, uses its buttons as a player would and checks what the managers
 * of the game hold afterwards. CheatPanel puts the Cheats template into the world; CheatFreeGame
 * leaves it out and shows that F2 then does nothing. Open and Close also check that the window has
 * come or gone, so what a test does between them really meets it. GetFreedom describes what the
 * player may do as a string, which can be compared before and after.
 */
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/PlayerData_Storage.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
class CheatPanel : public WindowTest
{
protected:
    CheatPanel()
    {
        World::Instantiate(*World::GetTemplate("Cheats"));
        Wait();
    }

    void Open()
    {
        player.Press("F2");
        Wait();
        ASSERT_TRUE(player.Sees("Claim the tutorial"));
    }
    void Close()
    {
        player.Press("Escape");
        Wait();
        ASSERT_FALSE(player.Sees("Claim the tutorial"));
    }
    static bool IsClaimed(const std::string& questID)
    {
        return QuestManager::Instance()->IsCompletedQuestClaimed(questID);
    }
};

using CheatFreeGame = WindowTest;

TEST_F(CheatFreeGame, HasNoCheatsUnlessTheProgramBringsThem)
{
    player.Press("F2");
    Wait();
    EXPECT_FALSE(player.Sees("Claim the tutorial"));
    EXPECT_EQ(GetFreedom(), "move look time");
}

TEST_F(CheatPanel, ClaimsTheQuestsThatAreChosen)
{
    // Loading the data of a new player makes sure that no quest is claimed at the start.
    PlayerData_Storage newPlayer;
    QuestManager::Instance()->LoadQuestData(newPlayer);
    Open();
    // The first Claim comes while nothing is chosen. The second click on Story0-1 takes it out of
    // the choice again, so the last Claim reaches Story0-2 alone, which then leaves the list.
    player.ClickOn("Claim");
    player.ClickOn("Story0-1");
    player.ClickOn("Story0-2");
    player.ClickOn("Story0-1");
    player.ClickOn("Claim");
    EXPECT_FALSE(IsClaimed("Story0-1"));
    EXPECT_TRUE(IsClaimed("Story0-2"));
    EXPECT_TRUE(player.Sees("Story0-1"));
    EXPECT_FALSE(player.Sees("Story0-2"));

    // Closing the window drops the choice, so Claim finds nothing to do after it is opened again.
    player.ClickOn("Story0-3");
    Close();
    Open();
    player.ClickOn("Claim");
    EXPECT_FALSE(IsClaimed("Story0-3"));

    player.ClickOn("Claim the tutorial");
    // The tutorial runs from Story0-1 to Story0-14; its two ends and the first quest beyond it are
    // checked.
    EXPECT_TRUE(IsClaimed("Story0-1"));
    EXPECT_TRUE(IsClaimed("Story0-14"));
    EXPECT_FALSE(IsClaimed("Story1-1"));
}

TEST_F(CheatPanel, GivesMoneyAndFameAndSetsTheClock)
{
    Open();
    // A gamepad button needs no pointer and acts on what is selected as the window opens. None of
    // the clicks below names Lp, whose amount is checked at the end.
    player.Press("Gamepad/A");
    player.ClickOn("Crystals +1.000");
    player.ClickOn("Popular +1.000");
    player.ClickOn("20:00");
    Close();
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 50000);
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Crystal), 1000);
    EXPECT_EQ(PopularityRankManager::Instance()->totalRating, 1000);
    EXPECT_TRUE(player.Sees("Moon"));
}

TEST_F(CheatPanel, LeavesWhatItCoversAsItWas)
{
    const std::pair<const char*, std::function<void()>> covered[] = {
        {"a timeline", [&] { mode->SetInTimelineCutscene(true), GameInputManager::HoldOrFreePlayer(); }},
        {"a talk", [&] { mode->SetInDialogueCutscene(true); }},
        {"the pause screen", [&] { GameUIScreensManager::Instance()->OpenPauseScreen(); }},
        {"a notice over it",
         [&] { ui.ShowPopUpWindow({.contents = {{.contentStringID = "stock-full"}}, .lockInputAndPauseGame = true}); }},
    };
    // No round takes its state back, so each one lies on top of those before it.
    for (const auto& [what, begin] : covered)
    {
        SCOPED_TRACE(what);
        begin();
        Wait();
        // Read only after the covered state has settled, for this is what closing the cheats has
        // to bring back.
        const std::string freedom = GetFreedom();
        Open();
        EXPECT_EQ(GetFreedom(), "cursor ");
        Close();
        EXPECT_EQ(GetFreedom(), freedom);
        EXPECT_TRUE(mode->IsHUDDisabled());
    }
}

TEST_F(CheatPanel, LeadsToTheBuildRoomWhichLeadsToTheMenu)
{
    Open();
    player.ClickOn("Build room");
    Play(2);
    EXPECT_EQ(World::GetSceneName(), "BuildRoom");
    player.Press("F2");
    Wait();
    EXPECT_FALSE(player.Sees("Claim the tutorial"));
    player.Press("Escape");
    Play(2);
    EXPECT_EQ(World::GetSceneName(), "MainMenu");
}
}  // namespace
