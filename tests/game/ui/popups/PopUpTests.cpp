/*
 * The tests open windows through the UI manager, answer them with keys, gamepad or mouse, and
 * compare the answers written into notes. Ask and Tell open a window that locks input and stops
 * time, then wait until it is ready to be answered. The tests also check GetFreedom, since a
 * window has to give back just the freedom it took and leave in force what a dialogue, a screen or
 * another window still holds. The later ones cover what decides whether and when a window appears:
 * news, tutorials, quests, loading and saving.
 */
#include "game/core/PopularityRankManager.h"
#include "game/core/Undisturbed.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
class PopUps : public WindowTest
{
protected:
    void Ask(const std::string& titleStringID, const Callback<>& onYes = {})
    {
        ui.ShowPopUpWindow2Btns({.titleStringID = titleStringID,
                                 .contentStringID = "ui-close-brelline-warning-desc",
                                 .OnYesBtnClicked = onYes,
                                 .OnNoBtnClicked = Note("no"),
                                 .lockInputAndPauseGame = true});
        // A window takes no answer before it has been seen, so a key pressed without this wait
        // could be lost.
        Wait();
    }

    void Tell(const std::string& contentStringID)
    {
        ui.ShowPopUpWindow({.contents = {{.contentStringID = contentStringID}},
                            .OnOkBtnClicked = Note("ok"),
                            .lockInputAndPauseGame = true});
        Wait();
    }
};

TEST_F(PopUps, HoldThePlayerAndLeaveInForceWhatElseIsOpen)
{
    // The last column is what remains once the question is closed. "cursor " ends in a blank
    // because time stands still and adds nothing after it.
    const struct
    {
        const char* around;
        void (*begin)(GameInputManager& mode);
        const char* freedomAfterwards;
    } cases[] = {
        {"play", [](GameInputManager&) {}, "move look time"},
        {"a screen", [](GameInputManager& mode) { mode.SetInUIPanel(true); }, "cursor time"},
        {"rewards", [](GameInputManager& mode) { mode.IsInClaimRewardPanel = true; }, "cursor time"},
        {"a dialogue", [](GameInputManager& mode) { mode.SetInDialogueCutscene(true); }, "cursor time"},
        {"a timeline", [](GameInputManager& mode) { mode.SetInTimelineCutscene(true); }, "time"},
    };
    for (const auto& [around, begin, freedomAfterwards] : cases)
    {
        SCOPED_TRACE(around);
        // The old manager is destroyed and a frame is played before the new one is made, so that
        // each case starts without the flags of the one before.
        World::Destroy(mode);
        PlayFrame();
        mode = World::AddObject("GameInputManager")->AddComponent<GameInputManager>();
        begin(*mode);
        Ask("general-alert");
        // Somebody else frees the player while the question is open; the question must hold her
        // all the same.
        PlayerScript::Instance()->SetPlayerCanMove(true);  // a fade has ended
        PlayFrame();
        EXPECT_EQ(GetFreedom(), "cursor ");
        player.Press("Escape");
        // There is no wait after the key: freedom returns with the answer, not when the window has
        // finished closing.
        EXPECT_EQ(GetFreedom(), freedomAfterwards);
    }
}

TEST_F(PopUps, HoldThePlayerUntilTheLastOneIsClosed)
{
    Tell("stock-full");
    Ask("general-alert");
    EXPECT_EQ(GetFreedom(), "cursor ");
    // The question was opened last and takes the first Escape. The notice beneath it keeps its
    // hold until the second, which gives "no ok ".
    player.Press("Escape");
    Wait();
    EXPECT_TRUE(player.Sees("This stand is full"));
    EXPECT_EQ(GetFreedom(), "cursor ");
    player.Press("Escape");
    EXPECT_EQ(GetFreedom(), "move look time");
    EXPECT_EQ(notes, "no ok ");
}

TEST_F(PopUps, LetThePlayerGoWhenTheSceneChanges)
{
    Ask("general-alert");
    LoadScene("Playground");
    Wait();
    EXPECT_FALSE(player.Sees("Watch out!"));
    EXPECT_EQ(GetFreedom(), "move look time");
}

TEST_F(PopUps, AreAnsweredWithAnyDevice)
{
    // The focus starts on the "no" answer, so Return alone refuses, and "yes" takes a step to the
    // right first. Escape and B refuse wherever the focus is at the start.
    const struct
    {
        std::vector<const char*> presses;
        const char* answer;
    } cases[] = {{{"Escape"}, "no "},
                 {{"Return"}, "no "},
                 {{"Right", "Return"}, "yes "},
                 {{"Gamepad/B"}, "no "},
                 {{"Gamepad/D-pad Right", "Gamepad/A"}, "yes "}};
    for (const auto& [presses, answer] : cases)
    {
        SCOPED_TRACE(presses.front());
        notes.clear();
        Ask("general-alert", Note("yes"));
        for (const char* control : presses)
            player.Press(control);
        EXPECT_EQ(notes, answer);
        Wait();
    }
    Ask("general-alert", Note("yes"));
    player.ClickOn("OK");
    // Notes were not cleared after the loop, so the first "yes " is from its last case and the
    // second from the click.
    EXPECT_EQ(notes, "yes yes ");
}

TEST_F(PopUps, AskTheNextQuestionAfterAnAnswer)
{
    // The next question is opened from inside the answer to the first. Ask also waits, so frames
    // are played while that callback is still running.
    Ask("general-alert", {&ui, [this] { Ask("plank-popup-title", Note("yes")); }});
    player.Press("Right");
    player.Press("Return");
    EXPECT_TRUE(player.Sees("Write a sign"));
    EXPECT_EQ(GetFreedom(), "cursor ");
    player.Press("Return");  // the harmless answer has the focus again
    EXPECT_EQ(notes, "no ");
}

TEST_F(PopUps, AreAnsweredOnlyOnceTheyWereSeen)
{
    const auto tellMore = [this]
    {
        notes += "ok ";
        // This window opens while the first is being answered. It would write "too early" if one
        // of the remaining presses reached it.
        ui.ShowPopUpWindow({.contents = {{.contentStringID = "popup-no-money"}}, .OnOkBtnClicked = Note("too early")});
    };
    ui.ShowPopUpWindow({.contents = {{.contentStringID = "stock-full"}},
                        .OnOkBtnClicked = {&ui, tellMore},
                        .lockInputAndPauseGame = true});
    Wait();
    PlayerHands hasty;  // all of it in one frame
    hasty.Point({960, 326});
    // Four answers arrive together. The first closes the first window; the others must neither
    // answer it again nor touch the second, which nobody has seen yet.
    for (const char* control : {"Mouse/Left", "Mouse/Left", "Return", "Escape"})
        hasty.Press(control);
    Wait();
    EXPECT_EQ(notes, "ok ");
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
}

TEST_F(PopUps, TakeNoAnswerWhileTheScreenIsBlocked)
{
    Ask("general-alert");
    ui.InvisibleBlocker(0.5f);
    PlayFrame();
    player.Press("Escape");
    // The key does nothing while the blocker is up. After its half second, the same key answers
    // the question.
    EXPECT_EQ(notes, "");
    Play(0.5f);
    player.Press("Escape");
    EXPECT_EQ(notes, "no ");
}

TEST_F(PopUps, LeaveTheKeysToTheOneOnTop)
{
    ui.ShowPopUpWindow({.contents = {{.contentStringID = "stock-full"}, {.contentStringID = "general_on"}}});
    Wait();
    Ask("general-alert");
    // PageDown would turn the lower window to its second page if it got through. The first page
    // must still be there once Escape has closed the question.
    player.Press("PageDown");
    player.Press("Escape");
    Wait();
    EXPECT_TRUE(player.Sees("This stand is full"));
}

TEST_F(PopUps, GetWhatThePlayerHasWritten)
{
    std::string written;
    ui.ShowPopUpWindowTextBox({.titleStringID = "plank-popup-title",
                               .contentStringID = "plank-popup-content",
                               .inputFillText = "Bakso",
                               .OnOkBtnClicked = {&ui, [&](const std::string& text) { written = text; }}});
    Wait();
    // Typing goes on after the text that was filled in, so "Bakso" and "!" give "Bakso!".
    player.Type("!");
    player.Press("Return");
    EXPECT_EQ(written, "Bakso!");
}

TEST_F(PopUps, CanBeClosedWhenAllPagesHaveBeenSeen)
{
    ui.ShowPopUpWindow(
        {.contents = {{.contentStringID = "general_on"}, {.image = "🐶"}, {.contentStringID = "general_off"}},
         .OnOkBtnClicked = Note("ok"),
         .allPagesNeedToBeSeen = true});
    Wait();
    // The pages are On, Picture and Off. Escape is refused on the first; LB steps back past the
    // start to Off, and Right steps past the end to On. Escape is still refused because Picture
    // was skipped, and Return, which closes nothing yet, turns to it. Then all three have been
    // seen and Escape closes the window.
    const struct
    {
        const char* press;
        const char* page;
    } steps[] = {{"Escape", "On"}, {"Gamepad/LB", "Off"}, {"Right", "On"}, {"Escape", "On"}, {"Return", "Picture"}};
    for (const auto& [press, page] : steps)
    {
        player.Press(press);
        EXPECT_TRUE(player.Sees(page)) << press;
        EXPECT_EQ(notes, "");
    }
    player.Press("Escape");
    EXPECT_EQ(notes, "ok ");
}

TEST_F(PopUps, AreReadBeforeNewsThatHaveWaited)
{
    mode->SetInDialogueCutscene(true);
    // The news must wait for the dialogue to end, and then also for the window that opens right
    // after it.
    PopupTextManager::Instance()->WhenPlayerHasTime(Note("news"));
    mode->SetInDialogueCutscene(false);
    Tell("stock-full");  // the talk has led to it
    EXPECT_EQ(notes, "");
    player.Press("Escape");
    PlayFrame();
    EXPECT_EQ(notes, "ok ");  // she may press twice
    Play(1.1f);
    EXPECT_EQ(notes, "ok news ");
}

TEST_F(PopUps, ExplainEachThingOnceInASave)
{
    const auto explain = [this](int type)
    {
        // The first callback runs when the explanation has been read, the second when it was
        // already known and nothing is shown.
        OneTimePopUpManagers::Instance()->TryShowPopUp(static_cast<OneTimePopUpType>(type), Note("read"),
                                                       Note("known"));
        Wait();
    };
    // The loop reaches every type only as long as Respect is the last one in the enum.
    for (int type = 0; type <= static_cast<int>(OneTimePopUpType::Respect); ++type)
    {
        SCOPED_TRACE(type);
        notes.clear();
        explain(type);
        EXPECT_TRUE(player.Sees("How to play"));
        // Return turns the pages and finally closes the window, which writes "read ". The check
        // for failures ends the loop early once something has gone wrong.
        while (notes.empty() && !testing::Test::HasFailure())
        {
            for (const LanguageText* text : World::FindAll<LanguageText>())
                EXPECT_TRUE(LanguageLibraryManager::HasText(text->StringID)) << text->StringID;
            player.Press("Return");
        }
        Wait();
        explain(type);
        EXPECT_EQ(notes, "read known ");
    }
    OfflineDataManager::Instance()->ResetAllData(/*save*/ false);
    // After the reset the explanation counts as unread and is shown again.
    explain(0);
    EXPECT_TRUE(player.Sees("How to play"));
}

TEST_F(PopUps, ExplainNothingToHerWhoIsLeaving)
{
    LoadScene("School");
    Play(0.1f);
    SceneLoadManager::Instance()->LoadScene("Canteen");
    const auto explain = [] { OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::Sampah); };
    explain();
    while (SceneLoadManager::IsInLoading())
        PlayFrame();
    // The request made while the scene was being left is dropped, not postponed. It must not count
    // as an explanation given either, since the same one has to appear when asked for again below.
    EXPECT_FALSE(player.Sees("How to play"));
    explain();
    Wait();
    EXPECT_TRUE(player.Sees("How to play"));
}

TEST_F(PopUps, TellOfNewQuestsAfterAFightUnlessACutsceneGoesOn)
{
    QuestManager* const quests = QuestManager::Instance();
    quests->ClaimCompletedQuest("Story0-12");
    PopularityRankManager::Instance()->currPopularityLevel = 14;
    int newQuests = 0;
    quests->OnNewQuestLevelReached.Add(quests, [&] { ++newQuests; });
    mode->SetInDialogueCutscene(true);
    quests->LeveledUpCheckQuest(2);
    Wait();
    EXPECT_FALSE(player.Sees("New quest! See your journal"));
    // The quests do arrive during the cutscene; only the window about them is left out.
    EXPECT_GT(newQuests, 0);

    mode->SetInDialogueCutscene(false);
    quests->LeveledUpCheckQuest(14);  // its quests wait for others
    Wait();
    EXPECT_FALSE(player.Sees("New quest! See your journal"));

    Undisturbed fight;
    fight.Set(true);
    quests->LeveledUpCheckQuest(2);
    // The level is reported twice during the fight, yet a single window may follow: after one
    // Escape, no second one comes.
    quests->LeveledUpCheckQuest(2);
    Wait();
    EXPECT_FALSE(player.Sees("New quest! See your journal"));
    fight.Set(false);
    // This is longer than Wait because held-back news comes with a delay after the fight.
    Play(1.5f);
    EXPECT_TRUE(player.Sees("New quest! See your journal"));
    player.Press("Escape");
    Play(1.5f);
    EXPECT_FALSE(player.Sees("New quest! See your journal"));
}

TEST_F(PopUps, LetThePlayerWaitForTheNextScene)
{
    // A duration of -1 means no end of its own: the loader stays through the scene change until
    // DoneLoaderScreen is called.
    ui.StartLoaderScreen({.duration = -1});
    LoadScene("Playground");
    Play(1);
    EXPECT_TRUE(player.Sees("Loader"));
    ui.DoneLoaderScreen();
    PlayFrame();
    EXPECT_FALSE(player.Sees("Loader"));
}

TEST_F(PopUps, LetThePlayerWaitForASave)
{
    Tell("stock-full");  // the game stands still
    OfflineDataManager::Instance()->ManualSave();
    // The loader stays for about two seconds, still there at 1.9 and gone at 2.1. It has to run
    // although the open window has stopped the game's time.
    Play(1.9f);
    EXPECT_TRUE(player.Sees("Loader"));
    EXPECT_TRUE(player.Sees("Save icon"));
    EXPECT_TRUE(mode->IsEscapeDisabled);
    player.Press("Escape");
    // The window beneath must not be answered while the save holds Escape.
    EXPECT_EQ(notes, "");
    Play(0.2f);
    EXPECT_FALSE(player.Sees("Loader"));
    EXPECT_FALSE(player.Sees("Save icon"));
    EXPECT_FALSE(mode->IsEscapeDisabled);
}
}  // namespace
