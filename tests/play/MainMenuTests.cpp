/*
 * Plays the main menu by keys, clicks, touches and game time, then looks at what the screen shows
 * or the game holds. Tests come in through Start, or through StartAsNewPlayer, which also closes
 * the language window a new player meets first. From there Travel waits out a change of scene, and
 * StartAgain begins a new run on the same user folder, which is how the tests learn what was
 * saved. Two tests spoil that folder or the files in it on purpose, so they depend on the order in
 * which runs end and files are written.
 */
#include "engine/base/Log.h"
#include "engine/platform/GameWindow.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "tests/PlayerHands.h"

#include <chrono>
#include <fstream>
#include <thread>

namespace
{
class MainMenu : public PlayedGame
{
protected:
    // Two seconds let the menu finish appearing, so that a caller may press or click at once.
    void Start()
    {
        LoadScene("MainMenu");
        Play(2);
    }
    void StartAgain()  // without a proper end
    {
        // The qualified name reaches the base version; without it this method would call itself
        // without end.
        PlayedGame::StartAgain();
        Start();
    }

    /// With the language that is offered.
    void StartAsNewPlayer()
    {
        Start();
        player.ClickOn("OK");
        Play(0.3f);
    }

    // Waits for a change of scene that a click or GoToMainMenu has already set off. A failed
    // ASSERT_EQ returns from this method alone, and the calling test goes on.
    void Travel(const std::string& to)
    {
        Play(4);
        ASSERT_EQ(World::GetSceneName(), to);
        // The scene can have its new name while it is still loading, so frames run until that is
        // over.
        while (SceneLoadManager::IsInLoading())
            PlayFrame();
        Play(1.5f);
    }
};

TEST_F(MainMenu, AsksANewPlayerForHerLanguageOnce)
{
    // Start would play past the moment that is wanted here: after 0.4 seconds "Play" must not be
    // there yet.
    LoadScene("MainMenu");
    Play(0.4f);
    EXPECT_FALSE(player.Sees("Play"));
    Play(2);
    EXPECT_TRUE(player.Sees("Language"));
    for (const char* key : {"Return", "Down", "Return", "Down", "Return"})  // the second language, and OK
        player.Press(key);
    StartAgain();
    EXPECT_FALSE(player.Sees("Languages"));
    EXPECT_TRUE(player.Sees("Main"));
}

TEST_F(MainMenu, TakesTheLanguageThatIsShownWhenSheClosesTheWindow)
{
    Start();
    // The same choice as in the test before, but Escape takes the place of going down to OK, and
    // the choice must still outlast the restart.
    for (const char* key : {"Return", "Down", "Return", "Escape"})
        player.Press(key);
    StartAgain();
    EXPECT_FALSE(player.Sees("Languages"));
    EXPECT_TRUE(player.Sees("Main"));
}

TEST_F(MainMenu, IsForEveryDeviceAlone)
{
    // All sixteen rounds, four devices with four windows, share this one menu, so a round that
    // leaves its window open spoils those after it.
    StartAsNewPlayer();
    using Deed = std::function<void(const std::string& piece)>;
    // Moves the focus until it is on the piece. The name is compared before each press, so the
    // rest of the ways are skipped once it is reached. The prefix picks the device: "Gamepad/D-pad
    // " and "Left" give "Gamepad/D-pad Left", while an empty prefix leaves the arrow key.
    // Something must have the focus already.
    const auto goTo = [&](const std::string& piece, const std::string& keys)
    {
        for (const char* way : {"Left", "Up", "Up", "Up", "Down", "Down", "Down", "Right"})
            if (Focus::Get()->object->name != piece)
                player.Press(keys + way);
    };
    const struct
    {
        const char* device;
        // Both get the name of a piece. Keyboard and gamepad ignore it when closing, as Escape and
        // B need no target.
        Deed open, close;
    } ways[] = {
        {"keyboard", [&](auto& piece) { goTo(piece, ""), player.Press("Return"); },
         [&](auto&) { player.Press("Escape"); }},
        {"gamepad", [&](auto& piece) { goTo(piece, "Gamepad/D-pad "), player.Press("Gamepad/A"); },
         [&](auto&) { player.Press("Gamepad/B"); }},
        {"mouse", [&](auto& piece) { player.ClickOn(piece); }, [&](auto& piece) { player.ClickOn(piece); }},
        {"finger", [&](auto& piece) { player.TapOn(piece); }, [&](auto& piece) { player.TapOn(piece); }},
    };
    const std::pair<std::string, std::string> windows[] = {// each with what closes it
                                                           {"Settings", "×"},
                                                           {"Start over", "Cancel"},
                                                           {"Exit", "Stay"},
                                                           {"Language", "×"}};
    for (const auto& [device, open, close] : ways)
        for (const auto& [window, wayBack] : windows)
        {
            SCOPED_TRACE(window + " by " + device);
            open(window);
            Play(0.3f);
            // What closes the window also serves as the sign that it is open: "Cancel" is seen
            // while "Start over" asks, and gone afterwards.
            EXPECT_TRUE(player.Sees(wayBack));
            close(wayBack);
            Play(0.3f);
            EXPECT_FALSE(player.Sees(wayBack));
        }
}

TEST_F(MainMenu, GivesEverythingUpOnlyForTheRightWord)
{
    StartAsNewPlayer();
    player.ClickOn("Play");
    Travel("Canteen");
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 70);
    // Travel plays 5.5 seconds beside the loading, far fewer than the 20 this text is held, so its
    // absence in the menu shows that it went with the scene.
    PopupTextManager::Instance()->TellStep({.stringID = "daily-done", .durationHold = 20});
    SceneLoadManager::Instance()->GoToMainMenu();
    Travel("MainMenu");
    EXPECT_FALSE(player.Sees("Enough for today! Your prize is in the journal"));

    player.ClickOn("Start over");
    Play(0.3f);
    // Right letters in the wrong case, which must be refused.
    player.Type("tolver");
    player.Press("Return");
    Play(3);
    EXPECT_TRUE(player.Sees("That is not it. Type TOLVER, exactly so."));
    // The refused word stays in the field, and its six letters have to go before the right one is
    // typed.
    for (int letter = 0; letter < 6; ++letter)
        player.Press("Backspace");
    player.Type("TOLVER");
    player.Press("Return");
    // The question about the language comes between 1.8 and 2.4 seconds after the right word; both
    // ends are checked.
    Play(1.8f);
    EXPECT_FALSE(player.Sees("Languages"));
    Play(0.6f);
    EXPECT_TRUE(player.Sees("Languages"));

    // A new run reads what is stored, so the 0 below, after the 70 above, shows that the loss
    // reached the save as well.
    StartAgain();
    player.ClickOn("Play");
    Travel("Canteen");
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 0);
}

TEST_F(MainMenu, TellsHerWhoHasSavedAndLeftIfThatFails)
{
    const std::string complaint = "Not saved! Is your storage full?";
    StartAsNewPlayer();
    player.ClickOn("Play");
    Travel("Canteen");
    const LogCatcher log;
    // Puts a plain file where the folder was, so that no save can be written inside it. A save
    // under way can make the removal fail or bring the folder back, hence the loop; the error code
    // keeps remove_all from throwing meanwhile.
    while (std::filesystem::is_directory(userFolder.path))  // a save may be on its way there
    {
        std::error_code busy;
        std::filesystem::remove_all(userFolder.path, busy);
        std::ofstream(userFolder.path) << "in the way";
    }
    player.Press("Escape");
    player.ClickOn("Save");
    while (!player.Sees(complaint))
    {
        PlayFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the file is written in real time
    }
    // The first complaint has to be gone, or the last check could not tell it from the one that
    // leaving brings.
    Play(4);
    EXPECT_FALSE(player.Sees(complaint));
    player.ClickOn("Save and leave");
    Play(3);
    // The failed save does not hold her back: she reaches the menu and is told there.
    EXPECT_EQ(World::GetSceneName(), "MainMenu");
    EXPECT_TRUE(player.Sees(complaint));
}

TEST_F(MainMenu, TellsHerWhatOfHerSaveIsDamagedAndWhereItIsKept)
{
    const std::string path = userFolder.path + "/BrellineMobile3.json";
    const struct
    {
        // What goes into the save, what goes into the ".last" file beside it (none if empty), how
        // the notice begins, and what is added to the path for the kept copy. The first two cases
        // damage the save with the same text and both expect ".damaged-1"; the third has another
        // text and expects ".damaged-2". Kept copies are not cleared in between, so the order of
        // the cases matters.
        std::string save, before, told, keptAs;
    } cases[] = {
        {R"({"money": 70)", "", "Your saved game is damaged and cannot be read. It is kept as ", ".damaged-1"},
        {R"({"money": 70)", R"({"money": 60})",
         "Your saved game is damaged, so you play on from the one before it. The damaged one is kept as ",
         ".damaged-1"},
        {R"({"money": "70"})", "",
         "Parts of your saved game cannot be read, so you play on without them. All of it is kept as ", ".damaged-2"},
    };
    StartAsNewPlayer();
    for (const auto& [save, before, told, keptAs] : cases)
    {
        SCOPED_TRACE(save + before);
        // The run ends before the files are changed, so that it cannot write over them.
        Loop::EndRun();
        // A file left by an earlier run would give the first case something to fall back on.
        std::filesystem::remove(path + ".last");
        std::ofstream(path) << save;
        if (!before.empty())
            std::ofstream(path + ".last") << before;
        const LogCatcher log;
        StartAgain();
        const std::string notice = told + path + keptAs + ".";
        EXPECT_TRUE(player.Sees(notice));
        player.ClickOn("OK");
        Play(0.3f);
        EXPECT_FALSE(player.Sees(notice));
    }
}

TEST_F(MainMenu, AsksThePlayerWhetherSheReallyLeaves)
{
    StartAsNewPlayer();
    // Requests to close arrive as events of a window, so there has to be one, though hidden.
    ASSERT_TRUE(GameWindow::Open({.size = Screens::GetPixels(), .isHidden = true}));
    Entity program;
    bool isClosing = false;
    GameWindow::closeRequested.Add(&program, [&isClosing] { isClosing = true; });
    player.ClickOn("Exit");
    Play(0.3f);
    // A request would be heard during this call, so isClosing staying false shows that "Exit"
    // alone has only asked her.
    GameWindow::TakeEvents();
    EXPECT_FALSE(isClosing);
    player.ClickOn("Yes");
    GameWindow::TakeEvents();
    EXPECT_TRUE(isClosing);
    GameWindow::Close();
}
}  // namespace
