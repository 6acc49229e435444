/*
 * Checks when the game manager reports a scene as loaded, and how it counts and writes money. Two
 * small components serve as witnesses: they look at isFinishLoading in their own start or when
 * they are called back, and so show whether the manager waits for the objects around it.
 */
#include "game/core/GameManager.h"

#include "game/core/clock/DayNightManager.h"
#include "tests/GameTest.h"

namespace
{
class GameManagerTest : public GameTest
{
protected:
    static GameManager& AddGame() { return *World::AddObject("GameManager")->AddComponent<GameManager>(); }
};

/// Wants to know when it can begin.
struct Waiter : Component
{
    void OnStarted() override
    {
        // Both ways of waiting are used, with a method and with a lambda, so a Waiter that is
        // called properly counts exactly 2 beginnings.
        GameManager::WaitUntilInitialize(this, &Waiter::Begin);
        GameManager::WaitUntilInitialize(this, [this] { Begin(); });
    }
    void Begin()
    {
        EXPECT_TRUE(GameManager::Instance()->isFinishLoading);
        ++beginnings;
    }

    int beginnings = 0;
};

TEST_F(GameManagerTest, TellsWhoWaitsThatTheSceneHasLoaded)
{
    // This one starts to wait before there is a manager, the other one a frame after the manager
    // has come.
    const Waiter& early = *World::AddObject("early")->AddComponent<Waiter>();
    AddGame();
    PlayFrame();
    const Waiter& late = *World::AddObject("late")->AddComponent<Waiter>();
    Play(0.1f);
    EXPECT_EQ(early.beginnings, 2);
    EXPECT_EQ(late.beginnings, 2);
}

TEST_F(GameManagerTest, NeedsNoClock)
{
    GameManager& game = AddGame();
    Play(0.1f);
    EXPECT_TRUE(game.isFinishLoading);
    // Choosing the music must work without a clock and must not create one either.
    game.PlaySceneBGM();
    EXPECT_FALSE(DayNightManager::HasInstance());
}

TEST_F(GameManagerTest, CountsEachCoinBesideAFortune)
{
    constexpr float fortune = 1e9f;  // the next one that there is has 64 more
    GameManager& game = AddGame();
    game.SetCurrency(CurrencyType::Lp, fortune);
    // A float near 1e9 moves in steps of 64, so a single coin added to it would be rounded away.
    // The manager must therefore keep count more finely. 128 coins are two whole steps, so the sum
    // fits into a float again.
    for (int coin = 0; coin < 128; ++coin)
        game.AddCurrency(CurrencyType::Lp, 1);
    EXPECT_EQ(game.GetCurrency(CurrencyType::Lp), fortune + 128);
    for (int coin = 0; coin < 128; ++coin)
        game.AddCurrency(CurrencyType::Lp, -1);
    EXPECT_EQ(game.GetCurrency(CurrencyType::Lp), fortune);
}

TEST_F(GameManagerTest, WritesAmountsWithTheirUnit)
{
    struct Case
    {
        CurrencyType type;
        float amount;
        std::string number, text;
    };
    // Amounts are rounded to whole numbers and grouped with dots, so 1500.5 is written as 1.501.
    // Lp stands before the number, the other units after it, without the plural s for exactly 1.
    const Case cases[] = {
        {CurrencyType::Lp, 0, "0", "Lp 0"},
        {CurrencyType::Lp, 1500.5f, "1.501", "Lp 1.501"},
        {CurrencyType::Lp, -1500, "-1.500", "Lp -1.500"},
        {CurrencyType::Lp, 1234567, "1.234.567", "Lp 1.234.567"},
        {CurrencyType::Crystal, 2.6f, "3", "3 Crystals"},
        {CurrencyType::Ticket, 999, "999", "999 Tickets"},
        {CurrencyType::Ticket, 1, "1", "1 Ticket"},
    };
    const GameManager& game = AddGame();
    for (const auto& [type, amount, number, text] : cases)
    {
        EXPECT_EQ(game.GetFormattedCurrency(type, amount, /*withUnit*/ false), number);
        EXPECT_EQ(game.GetFormattedCurrency(type, amount, /*withUnit*/ true), text);
    }
}

/// Would lose in its first step what it has loaded before.
struct Beginner : Component
{
    void OnStarted() override { EXPECT_FALSE(GameManager::Instance()->isFinishLoading); }
};

TEST_F(GameManagerTest, LoadsEachSceneWhenAllInItHaveStarted)
{
    for (const char* scene : {"MainMenu", "UiGallery"})
    {
        LoadScene(scene);
        // The manager is added before the beginner. If it declared the scene loaded in its own
        // start, the beginner would already find the flag set.
        const GameManager& game = AddGame();
        World::AddObject("beginner")->AddComponent<Beginner>();
        Play(0.1f);
        EXPECT_TRUE(game.isFinishLoading);
    }
}
}  // namespace
