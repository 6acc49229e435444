/*
 * Goes through a new player's first day: walking, stroking the cat, notices, questions, breaks,
 * nightfall and the return on the next day. The tests act through keys, gamepad, mouse and finger,
 * and read the result from what the player sees and hears. Walk serves as the measure of whether
 * she is free to move, and LeaveAndComeBack shows what the save has kept.
 */
#include "engine/audio/Audio.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

namespace
{
/// A family has a new game, and each of them another way to play it.
class FirstDay : public PlayedGame
{
protected:
    FirstDay() { ComeIn(); }

    // Apart from the constructor, because a restarted game has to enter the scene again.
    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
    }

    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    /// How many metres the player gets.
    float Walk(float seconds)
    {
        // Measures the straight line from start to end, so a detour or a wall makes it shorter.
        // The player is looked up each time, which keeps this valid after a restart.
        const glm::vec3 before = World::FindObject("Player")->GetPosition();
        player.Hold("W");
        Play(seconds);
        player.LetGo("W");
        return glm::distance(World::FindObject("Player")->GetPosition(), before);
    }
};

TEST_F(FirstDay, ShowsANewPlayerHowToWalkUntilSheDoes)
{
    EXPECT_TRUE(player.Sees("First keys"));
    const float walked = Walk(0.7f);
    player.Hold("Left Shift");
    // Shift stays down around the whole call, since Walk presses and releases W alone.
    EXPECT_GT(Walk(0.7f), walked * 1.3f);
    player.LetGo("Left Shift");
    // After 1.4 seconds on foot the hint still stands; the 3 seconds that follow must clear it,
    // and the save must remember that.
    EXPECT_TRUE(player.Sees("First keys"));
    Walk(3);
    EXPECT_FALSE(player.Sees("First keys"));
    LeaveAndComeBack();
    EXPECT_FALSE(player.Sees("First keys"));
}

TEST_F(FirstDay, TheHotbarComesWithTheFirstThing)
{
    EXPECT_FALSE(player.Sees("Hotbar"));
    InventoryManager::Instance()->hand.AddItem(*DataManager::GetBuildItemData("item-chair"));
    Play(0.1f);
    EXPECT_TRUE(player.Sees("Hotbar"));
    // The first thing also takes the hint away, although she has not walked a step.
    EXPECT_FALSE(player.Sees("First keys"));
}

TEST_F(FirstDay, TheCatIsStrokedWithEveryDevice)
{
    const glm::vec3 cat = World::FindObject("Cat")->GetPosition() + glm::vec3(0, 0.2f, 0);
    WalkTo(cat, 1.3f);
    LookAt(cat);
    const struct
    {
        const char* device;
        std::function<void()> stroke;
    } ways[] = {
        {"keyboard", [&] { player.Press("E"); }},
        {"gamepad", [&] { player.Press("Gamepad/X"); }},
        {"finger", [&] { player.TapOn("Stroke the cat"); }},
    };
    const SceneObject* const answer = World::FindObject("Cat")->FindChild("Saying");
    for (const auto& [device, stroke] : ways)
    {
        SCOPED_TRACE(device);
        // Each round needs the answer of the one before to be gone, which is what the 4 seconds at
        // the end are for.
        EXPECT_FALSE(answer->IsActive());
        stroke();
        Play(0.1f);
        EXPECT_TRUE(answer->IsActive());
        Play(4);
    }
}

TEST_F(FirstDay, ThePlayerIsToldAndAskedThings)
{
    PopupTextManager::Instance()->Tell("stock-full");
    PopupTextManager::Instance()->TellItem("item-chair-name", "");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("This stand is full"));
    EXPECT_TRUE(player.Sees("You got: Wooden Chair"));
    EXPECT_GT(Walk(0.5f), 0.5f);  // meanwhile she goes on

    bool isClosed = false;
    // The window keeps a callback that writes to isClosed by reference, so the variable must
    // outlive the window.
    const auto ask = [&]
    {
        UIUtilityManager::Instance()->ShowPopUpWindow2Btns(
            {.titleStringID = "ui-close-brelline-warning-title",
             .contentStringID = "ui-close-brelline-warning-desc",
             .OnYesBtnClicked = {UIUtilityManager::Instance(), [&] { isClosed = true; }},
             .lockInputAndPauseGame = true});
        Play(0.3f);
    };
    ask();
    EXPECT_LT(Walk(0.5f), 0.01f);
    // Return takes the button chosen at the start, which is not Yes. The window can then be asked
    // for again.
    player.Press("Return");  // too fast, but that changes nothing
    EXPECT_FALSE(isClosed);
    ask();
    // Moves the choice to Yes before A confirms it.
    player.Press("Gamepad/D-pad Right");
    player.Press("Gamepad/A");
    // Read with no time played in between, so the press itself has to deliver the answer.
    EXPECT_TRUE(isClosed);
    Play(0.3f);
    EXPECT_GT(Walk(0.5f), 0.5f);
}

TEST_F(FirstDay, EndsWithOtherMusicAndTheMoon)
{
    EXPECT_TRUE(player.Sees("08:00"));
    EXPECT_TRUE(player.Sees("Sun"));
    EXPECT_TRUE(player.Hears("Day BGM"));
    DayNightManager::Instance()->timeOfDay = 21.6f;
    Play(0.3f);
    // 21.6 hours are 21:36, as 0.6 of an hour is 36 minutes. The 0.3 seconds played must not move
    // the clock on by a minute.
    EXPECT_TRUE(player.Sees("21:36"));
    player.Press("Escape");  // what is said about the night
    // Sun and moon, like the two pieces of music, need this time to change places.
    Play(2.5f);
    EXPECT_TRUE(player.Sees("Moon"));
    EXPECT_FALSE(player.Sees("Sun"));
    EXPECT_TRUE(player.Hears("Night BGM"));
    EXPECT_FALSE(player.Hears("Day BGM"));
}

TEST_F(FirstDay, RestsWhileThePlayerDoes)
{
    // Each way has to leave the game running again, because the next one starts from there.
    const struct
    {
        const char* device;
        std::function<void()> pause, goOn;
    } ways[] = {
        {"keyboard", [&] { player.Press("Escape"); }, [&] { player.Press("Return"); }},
        {"Esc alone", [&] { player.Press("Escape"); }, [&] { player.Press("Escape"); }},
        {"mouse", [&] { player.Press("Escape"); }, [&] { player.ClickOn("Go on"); }},
        {"gamepad", [&] { player.Press("Gamepad/Menu"); }, [&] { player.Press("Gamepad/A"); }},
        {"its Menu alone", [&] { player.Press("Gamepad/Menu"); }, [&] { player.Press("Gamepad/Menu"); }},
        {"finger", [&] { player.TapOn("Pause"); }, [&] { player.TapOn("Go on"); }},
    };
    for (const auto& [device, pause, goOn] : ways)
    {
        SCOPED_TRACE(device);
        const double before = Time::Now();
        pause();
        const double paused = Time::Now();
        // The press may itself cost a few frames, so the clock is read again after it and may have
        // moved by less than 0.1.
        EXPECT_LT(paused - before, 0.1);
        Play(1);
        EXPECT_TRUE(player.Sees("Break time"));
        // Compared exactly: during the break not even one frame may count.
        EXPECT_EQ(Time::Now(), paused);
        goOn();
        Play(0.5f);
        EXPECT_FALSE(player.Sees("Break time"));
        // Of the 0.5 seconds played at least 0.4 must count, which leaves room for the frames
        // spent on the press.
        EXPECT_GT(Time::Now(), paused + 0.4);
    }
}

TEST_F(FirstDay, GoesOnTomorrowAsItWasLeft)
{
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 500);
    DayNightManager::Instance()->timeOfDay = 20;
    Play(0.3f);
    EXPECT_TRUE(player.Sees("How to play"));  // what the night is for
    player.Press("Right");
    player.Press("Return");
    Play(5);

    player.Press("Escape");
    // Read with the break screen open, so that its texts are compared too.
    const std::set<std::string> english = player.ReadAll();
    OfflineDataManager::Instance()->SetLanguageUsed(Language::Indonesia);
    std::vector<std::string> same;
    // Both sets are sorted, as set_intersection demands. A text found in both languages has not
    // been translated; the sign on the close button is the one exception.
    std::ranges::set_intersection(english, player.ReadAll(), std::back_inserter(same));
    EXPECT_EQ(same, std::vector<std::string>{"×"});

    OfflineDataManager::Instance()->SetBGMVol(0.5f);
    LeaveAndComeBack();
    EXPECT_TRUE(player.Sees("500"));
    // Half on the slider means -30 decibels. It is no plain factor, since half the amplitude would
    // be about -6.
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), -30);
    EXPECT_TRUE(player.Sees("Moon"));
    // The title is looked for in Indonesian, as the language has been saved as well.
    EXPECT_FALSE(player.Sees("Cara main"));  // she knows
    player.Press("Escape");
    EXPECT_TRUE(player.Sees("Istirahat"));
}
}  // namespace
