/*
 * The tests send short notices, gains and thoughts to PopupTextManager and watch, second by
 * second, when each appears and leaves. Notices at the top take turns, gains pile up in a column
 * on the left, and thoughts wait in a queue of their own. Timing is the heart of it: Play advances
 * the game by seconds, and the checks fall between the moments at which a text should come and go,
 * so a changed duration or transition can break them. Pauses, open windows, cutscenes and scene
 * changes each affect the queues in their own way.
 */
#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Screens.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/GamePause.h"
#include "game/quests/QuestManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <utility>

namespace
{
class Notices : public PlayedGame
{
protected:
    void Gain(const std::string& name)
    {
        notices.TellGain("popup-obtain-item", {.substituteText = {{"{item}", name}}});
    }

    /// The lines on the left, from top to bottom.
    std::vector<std::string> GetGains() const
    {
        auto lines = column.object->GetComponentsInChildren<LanguageText>();
        // The order of the components need not be the order on screen, so the lines are sorted by
        // height, highest first.
        std::ranges::sort(lines, std::greater(), [](const auto* line) { return line->object->GetPosition().y; });
        std::vector<std::string> texts;
        for (const LanguageText* line : lines)
            texts.push_back(line->text);
        return texts;
    }

    PopupTextManager& notices = *PopupTextManager::Instance();
    // It is initialised from notices and must therefore be declared after it.
    ObtainNotifierScript& column = *notices.object->GetComponentInChildren<ObtainNotifierScript>();
};

using Lines = std::vector<std::string>;

TEST_F(Notices, AreShownOneByOneAndNotTwiceWhileTheGameStandsStill)
{
    GamePause pause;
    pause.Set(true);
    // The second "stock-full" is dropped because the same notice has not left yet, so only two
    // turns follow.
    for (const char* id : {"stock-full", "popup-no-money", "stock-full"})
        notices.Tell(id);
    Play(1);
    EXPECT_TRUE(player.Sees("This stand is full"));
    EXPECT_FALSE(player.Sees("You can't buy this yet"));
    EXPECT_EQ(Screens::FindAt({960, 1000}), nullptr);  // a click goes through it

    Play(3);
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
    // At four seconds "popup-no-money" is on screen, so its repeat is dropped, while "stock-full"
    // has left and may queue again. Had both been accepted, the top would not be empty six seconds
    // later.
    notices.Tell("popup-no-money");
    notices.Tell("stock-full");
    Play(3);
    EXPECT_TRUE(player.Sees("This stand is full"));
    Play(3);
    EXPECT_FALSE(player.Sees("Top notice"));
}

TEST_F(Notices, CanBeReadWhenTheWindowThatCoversThemHasBeenClosed)
{
    notices.Tell("stock-full");
    UIUtilityManager::Instance()->ShowPopUpWindow({.contents = {{.contentStringID = "general_on"}}});
    // Ten seconds are far more than a notice lasts. It is still there afterwards, so the time
    // under the window must not count against it.
    Play(10);  // she reads that first
    player.Press("Escape");
    Play(1);
    EXPECT_TRUE(player.Sees("This stand is full"));
    Play(3);
    EXPECT_FALSE(player.Sees("Top notice"));
}

TEST_F(Notices, QuackOnlyIfSheIsRefusedSomething)
{
    std::vector<float> sounds;
    // The tape points to a local vector, so it has to be taken away again before the test returns.
    Audio::tape = &sounds;
    const auto isHeard = [&]
    {
        Play(1);
        // Taking the samples out empties the tape, so each call judges only the second it has just
        // played. One sample other than zero counts as sound.
        return std::ranges::any_of(std::exchange(sounds, {}), [](float sample) { return sample != 0; });
    };
    notices.Tell("stock-stealed");
    EXPECT_FALSE(isHeard());
    notices.Refuse("popup-no-money");
    EXPECT_TRUE(isHeard());
    Audio::tape = nullptr;
}

TEST_F(Notices, LeaveAlsoAfterAVeryLongFrame)
{
    notices.Tell("stock-full");
    notices.Tell("boss-hit", {.duration = 0.5f, .substituteText = {{"{money}", "50"}}});
    // One frame of 60 seconds may end the first notice but must not use up the second one's time
    // as well: that one is still seen half a second later and gone after another half.
    Loop::RunFrame(60);
    Play(0.5f);
    EXPECT_TRUE(player.Sees("You dropped Lp 50!"));
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Top notice"));
}

TEST_F(Notices, OfGainsPushOlderOnesDownAndAreAtMostEight)
{
    // With a long lifetime, lines arrive faster than they leave, which is what fills the column.
    FromJson(column, R"({"entryLifetime": 10})");
    Gain("1");
    for (int number = 2; number <= 10; ++number)
        Gain(std::to_string(number));
    // The gains were told all at once but enter one after another: after two seconds three of the
    // ten are there, the newest on top.
    Play(2);
    EXPECT_EQ(GetGains(), (Lines{"You got: 3", "You got: 2", "You got: 1"}));

    std::size_t most = 0;
    for (int second = 0; second < 12; ++second)
    {
        Play(1);
        // The size is sampled once a second and the peak is kept, because the column both grows
        // and shrinks during these twelve seconds.
        most = std::max(most, GetGains().size());
    }
    EXPECT_EQ(most, 8);
    EXPECT_EQ(GetGains().front(), "You got: 10");
    Play(12);
    EXPECT_EQ(GetGains(), Lines());
}

TEST_F(Notices, OfGainsWaitWhileSheReadsAWindow)
{
    LoadScene("Canteen");
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.lockInputAndPauseGame = true});
    Gain("1");
    Play(1);
    EXPECT_EQ(GetGains(), Lines());
    PopUpWindow::CloseAll();
    Play(1);
    EXPECT_EQ(GetGains(), Lines{"You got: 1"});
}

TEST_F(Notices, EndWithTheirSceneAndLeaveTheNextOnesAlone)
{
    notices.Tell("stock-full");
    notices.Tell("popup-no-money");
    Gain("a chair");
    Gain("a table");
    // By now the first notice has had its time and the second has begun, so the scene ends with
    // texts in different stages.
    Play(3.1f);  // some come, some go
    World::AddObject("Mode")->AddComponent<GameInputManager>()->SetInTimelineCutscene(true);
    World::AddScene("MainMenu");  // the cutscene goes on there
    PlayFrame();
    notices.Tell("stock-full");
    Play(0.5f);
    // What is told during the cutscene is not shown.
    EXPECT_FALSE(player.Sees("This stand is full"));

    LoadScene("BuildRoom");
    notices.Tell("ad-fail");
    Gain("a cat");
    // Checking every half second catches a leftover of the old scene that would turn up late,
    // beside or instead of the new texts.
    for (int half = 0; half < 5; ++half)
    {
        Play(0.5f);
        EXPECT_TRUE(player.Sees("No film, no prize!"));
        EXPECT_EQ(GetGains(), Lines{"You got: a cat"});
    }
    Play(3);
    EXPECT_FALSE(player.Sees("Top notice"));
    EXPECT_EQ(GetGains(), Lines());
}

TEST_F(Notices, ThatWaitForTheirTurnStayLongerForTheSameText)
{
    // The repeated thought gets no turn of its own; it lengthens the stay of the one that is
    // waiting.
    for (const char* id : {"no_internet_notice", "no_internet_notice", "quest_level_not_met"})
        notices.TellThought({id});
    Play(1);
    {
        GamePause pause;
        pause.Set(true);
        // Unlike the notices at the top, thoughts stand still during a pause, so these ten seconds
        // do not count. The pause ends with the block.
        Play(10);
    }
    Play(2.5f);  // two seconds, one more, and its ways in and out
    EXPECT_TRUE(player.Sees("No internet"));
    Play(0.5f);
    EXPECT_FALSE(player.Sees("No internet"));
    EXPECT_TRUE(player.Sees("Raise your canteen level first"));
    Play(3);
    EXPECT_FALSE(player.Sees("Left Popup Text"));
}

TEST_F(Notices, TellOfMoneyAndQuests)
{
    LoadScene("Canteen");
    PlayFrame();
    // Only the last of the three changes makes a line: the loss of 50 is no gain, and the 70 are
    // added without notify. Thousands are set apart by a dot, so 1500 reads "1.500".
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, -50, /*notify*/ true);
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 70);
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 1500, /*notify*/ true);
    QuestManager::Instance()->StartQuest("telor-3");
    QuestManager::Instance()->AddQuestProgress("telor-3", 1);
    Play(1);
    EXPECT_EQ(GetGains(), Lines{"Lp 1.500"});
    EXPECT_TRUE(player.Sees(LanguageLibraryManager::GetText("telor-3-step")));
}
}  // namespace
