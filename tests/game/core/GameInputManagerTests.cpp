/*
 * Checks what the input modes and holds leave the player free to do. GetFreedom() puts it into
 * words: "move look time" if nothing holds her, "time" if she is held while the game runs on,
 * "cursor time" if a dialogue or panel also gives her the cursor.
 */
#include "game/core/PlayerHold.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
using GameInputManagerModes = WindowTest;

TEST_F(GameInputManagerModes, HoldAlsoAPlayerWhoComesLater)
{
    World::Destroy(PlayerScript::Instance()->object);
    PlayFrame();
    mode->SetInDialogueCutscene(true);
    World::Instantiate(*World::GetTemplate("Player"));
    PlayFrame();
    EXPECT_EQ(GetFreedom(), "cursor time");
}

TEST_F(GameInputManagerModes, LeaveThePlayerHeldForWhomSheWaits)
{
    PlayerHold basin;
    {
        // Its life ends with this block while it is still set, so its destructor must let go. The
        // hold of basin stays.
        PlayerHold fade;
        basin.Set(true);
        fade.Set(true);
        mode->SetInUIPanel(true);
        EXPECT_EQ(GetFreedom(), "cursor time");
        mode->SetInUIPanel(false);
    }
    EXPECT_EQ(GetFreedom(), "time");
    basin.Set(false);
    EXPECT_EQ(GetFreedom(), "move look time");
}

TEST_F(GameInputManagerModes, EndWithAFreePlayer)
{
    mode->SetInTimelineCutscene(true);
    ui.ShowPopUpWindow({.contents = {{.contentStringID = "stock-full"}}, .lockInputAndPauseGame = true});
    Wait();
    // Closing the window lets time run again, but the cutscene still holds her.
    player.Press("Escape");
    EXPECT_EQ(GetFreedom(), "time");
    mode->SetInTimelineCutscene(false);
    EXPECT_EQ(GetFreedom(), "move look time");
}
}  // namespace
