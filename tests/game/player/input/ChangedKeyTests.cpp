/*
 * Changes key bindings in code and through the settings screen, then starts the game again to see
 * what was kept. StartAgain stands for the next run: whatever was not saved is lost there, and
 * stored text is read anew. Results are read as prompts, as messages on the screen or as the saved
 * text.
 */
#include "engine/base/Log.h"
#include "engine/input/Bindings.h"
#include "engine/platform/Preferences.h"
#include "game/player/body/PlayerMovement.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
using ChangedKeys = PlayedGame;

TEST_F(ChangedKeys, AreThereInTheNextRunOnceTheGameWasSaved)
{
    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");

    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    // The new run needs its own manager and a frame in which it reads the save, before SaveAllData
    // may write.
    OfflineDataManager::Instance();
    PlayFrame();
    OfflineDataManager::Instance()->SaveAllData();
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "B");
    Bindings::RestoreAll();
    OfflineDataManager::Instance();
    PlayFrame();
    OfflineDataManager::Instance()->SaveAllData();
    // Restored keys leave an empty list, not entries that repeat the given keys.
    EXPECT_EQ(Preferences::GetText("rebinds"), R"({"bindings":[]})");
}

TEST_F(ChangedKeys, AreChosenInTheSettingsWhereOneButtonResetsAll)
{
    // Needed once per run, since starting again ends the scene and closes the screens.
    const auto openSettings = [this]
    {
        LoadScene("School");
        Play(0.5f);
        GameUIScreensManager::Instance()->OpenSettingsScreen();
        Play(0.3f);
        player.ClickOn("Controls");
    };
    openSettings();
    player.ClickOn("Space");
    // While a key is awaited, Escape only calls off the choice, so "Space" can be clicked again.
    player.Press("Escape");
    EXPECT_TRUE(player.Sees("Space"));
    player.ClickOn("Space");
    // Tab belongs to the bag, so the two actions trade keys: Jump gets Tab and Inventory gets
    // Space.
    player.Press("Tab");
    EXPECT_TRUE(player.Sees("Tab was taken by “Bag”. Now they have swapped!"));

    player.Press("Escape");
    Play(0.5f);
    player.Hold("Tab");
    EXPECT_TRUE(World::Find<PlayerMovement>()->jumping);
    // Nobody calls SaveAllData in this test, so the change has to be stored by way of the
    // settings.
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Tab");
    EXPECT_EQ(Bindings::GetPrompt("Inventory"), "Space");

    openSettings();
    player.ClickOn("Reset all");
    player.Press("Escape");
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");
}

TEST_F(ChangedKeys, StayWhenSheLeavesWithoutAChoice)
{
    LoadScene("School");
    Play(0.5f);
    GameUIScreensManager::Instance()->OpenSettingsScreen();
    Play(0.3f);
    player.ClickOn("Controls");
    player.ClickOn("LS");
    // A busy button is refused here, not swapped, and the choice stays open until B ends it.
    player.Press("Gamepad/RB");
    EXPECT_TRUE(player.Sees("RB is busy. Try another one! B leaves it as it was."));
    player.Press("Gamepad/B");
    EXPECT_TRUE(player.Sees("Choose a key or a button to change it."));
    EXPECT_EQ(Bindings::Save(), R"({"bindings":[]})");
}

TEST_F(ChangedKeys, ThatCannotBeReadLeaveTheGivenOnes)
{
    // From text that is no JSON at all to entries that lack a path or name an unusable one. Each
    // must end with the given key, not with a Jump that has none.
    for (const char* const text :
         {"", "{", "[1]", R"({"bindings": 3})", R"({"bindings": [{"action": "Jump", "id": "Keyboard/Space"}]})",
          R"({"bindings": [{"action": "Jump", "id": "Keyboard/Space", "path": "Keyboard/Any"}, {}]})"})
    {
        const LogCatcher quiet;
        // The text is set before the new start, because that is when it is read.
        Preferences::SetText("rebinds", text);
        StartAgain();
        EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space") << text;
    }
}
}  // namespace
