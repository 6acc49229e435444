/*
 * The tests open and close screens through GameUIScreensManager and check what the player can do,
 * which pause signals are sent and whether the HUD is shown. Screens lie on top of each other, and
 * the one opened last closes first. The signals mark the change between a running and a paused
 * game, not each single screen. Destroyed screens, scene changes and scenes without a player must
 * not leave her held or without a mouse.
 */
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
// The smallest screen the manager can handle: it only remembers whether it is open.
struct Screen : Component, OpenableMenu
{
    void OpenMenu() override { isOpen = true; }
    void CloseMenu() override { isOpen = false; }

    bool isOpen = false;
};

class OpenScreens : public WindowTest
{
protected:
    OpenScreens()
    {
        screens.OnPaused.Add(&screens, [this] { notes += "paused "; });
        screens.OnUnpaused.Add(&screens, [this] { notes += "unpaused "; });
    }

    GameUIScreensManager& screens = *GameUIScreensManager::Instance();
    Screen& shop = *World::AddObject("Shop")->AddComponent<Screen>();
};

TEST_F(OpenScreens, HoldThePlayerUntilTheLastOneCloses)
{
    const auto close = [&] { screens.CloseCurrOpenedScreen(); };
    // The steps build on each other, so their order matters. Opening the pause screen twice adds
    // nothing, as the later closings show. The shop first opens without a pause; opening it again
    // with one pauses the game but does not stack it twice, so one closing is enough.
    const struct
    {
        const char* deed;
        std::function<void()> act;
        const char *freedom, *notes;
    } story[] = {
        {"pause", [&] { screens.OpenPauseScreen(); }, "cursor ", "paused "},
        {"pause again", [&] { screens.OpenPauseScreen(); }, "cursor ", ""},
        {"open the shop over it", [&] { screens.OpenScreen(shop, true); }, "cursor ", ""},
        {"close the shop", close, "cursor ", ""},
        {"close the pause screen", close, "move look time", "unpaused "},
        {"close once more", close, "move look time", ""},
        {"open the shop, but go on", [&] { screens.OpenScreen(shop, false); }, "cursor time", ""},
        {"open what is open", [&] { screens.OpenScreen(shop, true); }, "cursor ", "paused "},
        {"close it", close, "move look time", "unpaused "},
    };
    for (const auto& [deed, act, freedom, heard] : story)
    {
        SCOPED_TRACE(deed);
        act();
        EXPECT_EQ(GetFreedom(), freedom);
        // Taking the notes out empties them, so each step is compared with its own signals only.
        EXPECT_EQ(std::exchange(notes, ""), heard);
        EXPECT_EQ(screens.hudPanel->IsActive(), !screens.HasOpenScreen());
    }
    EXPECT_FALSE(shop.isOpen);
}

TEST_F(OpenScreens, HoldNobodyWhenTheyAreGone)
{
    screens.OpenScreen(shop, /*pausesGame*/ true);
    World::Destroy(shop.object);
    PlayFrame();
    // The screen is gone without having been closed. Closing must cope with that, and the pause it
    // brought must not outlive it.
    screens.CloseCurrOpenedScreen();
    EXPECT_EQ(GetFreedom(), "move look time");

    screens.OpenPauseScreen();
    LoadScene("Playground");
    EXPECT_EQ(GetFreedom(), "move look time");
}

TEST_F(OpenScreens, DoNotOpenOverWhatBeginsInThatMoment)
{
    PlayFrame();
    UIUtilityManager::Instance()->FadeTransition({});
    // The key comes before a single frame of the fade has been played, and already then no screen
    // may open.
    player.Press("Tab");
    EXPECT_FALSE(screens.HasOpenScreen());
}

TEST_F(OpenScreens, HaveTheMouseWhereThereIsNoPlayer)
{
    LoadScene("MainMenu");
    PlayFrame();
    EXPECT_FALSE(PlayerScript::HasInstance());
    player.Point({20, 20});
    EXPECT_FALSE(Input::GetPointerEvents().empty());
}
}  // namespace
