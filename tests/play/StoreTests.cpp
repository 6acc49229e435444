/*
 * Opens the store from the pause screen and checks what films pay, what a box gives and what is
 * left after closing or quitting. The constructor already opens the store, so each test body
 * starts inside it. Money and progress are compared with the save, and the way out must end in a
 * running game.
 */
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
/// She has opened the surprise store.
class Store : public PlayedGame
{
protected:
    Store() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        player.Press("Escape");
        Play(0.3f);
        player.ClickOn("Store");
        Play(0.3f);
    }
    void GoToFilms()
    {
        player.Press("2");
        Play(0.2f);
    }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(Store, ShowsOnePrizeAfterTheOtherAndLeadsToTheBoxes)
{
    EXPECT_TRUE(player.Sees("Break Time, from Above"));
    Play(7);
    EXPECT_TRUE(player.Sees("One Minute to Break Time"));

    player.ClickOn("Poster Corner");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Surprise Boxes"));
    // Escape goes back one page at a time: from the boxes to the film corner, then to the game.
    player.Press("Escape");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Film corner"));
    player.Press("Escape");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
}

TEST_F(Store, PaysWhoeverWatchesAFilmToItsEnd)
{
    // One film short of the next step, which takes seven. This film still pays 200; after it the
    // pay is 202, and the next step promises 204.
    OfflineDataManager::Instance()->adProgress = 6;
    GoToFilms();
    const float before = GetMoney();
    EXPECT_TRUE(player.Sees("Lp 200"));
    EXPECT_TRUE(player.Sees("1 more to go, then a film pays Lp 202"));
    player.ClickOn("Earn");
    Play(8.5f);
    // The money is there before she presses the button to take it.
    EXPECT_EQ(GetMoney(), before + 200);
    Play(3);
    player.ClickOn("Take it");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("7 more to go, then a film pays Lp 204"));
    EXPECT_FALSE(player.Sees("Earn"));  // until there is a new one

    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(GetMoney(), before + 200);
    EXPECT_EQ(OfflineDataManager::Instance()->adLevel, 2);
}

TEST_F(Store, PaysNothingToWhoeverLeavesTheFilm)
{
    GoToFilms();
    const float before = GetMoney();
    player.ClickOn("Earn");
    Play(5);
    player.Press("Escape");
    Play(1);
    EXPECT_EQ(GetMoney(), before);
    // A film left after 5 seconds counts neither as money nor as progress, and can be started
    // again.
    EXPECT_EQ(OfflineDataManager::Instance()->adProgress, 0);
    EXPECT_TRUE(player.Sees("Earn"));
    player.Press("Escape");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
    // Closing the store has to give time its normal speed back.
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(Store, CanBeOpenWhenTheGameEnds)
{
    // Quitting with the store open must neither lose pickable things nor leave doubles behind.
    const auto countThings = [] { return World::FindAll<PickablesScript>().size(); };
    const std::size_t before = countThings();
    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(countThings(), before);
}

TEST_F(Store, GivesABoxToWhoeverWatchesAFilmForIt)
{
    GoToFilms();
    player.ClickOn("Spin");
    Play(16);
    // This film is paid for with a box, so no money is added; the achievement counts the box
    // instead.
    EXPECT_EQ(GetMoney(), 0);
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-lootbox-1")->progress, 1);
    player.Press("Return");  // takes what was in it
    Play(1);
    // The number of screens still open is not fixed, so Escape is pressed until none is left.
    while (GameUIScreensManager::HasOpenScreen())
    {
        player.Press("Escape");
        Play(0.5f);
    }
    EXPECT_TRUE(GameInputManager::IsPlaying());
}
}  // namespace
