/*
 * Opens and closes screens in a whole scene and checks after each deed whether time runs, whether
 * the player has a cursor and which pause events came. Two listeners write those events into
 * `told`; Tell() joins them to what it finds and empties the string. It has to be called after
 * each deed, or events of one deed would show up in the sentence of the next.
 */
#include "engine/input/Input.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
struct Screen : Component, OpenableMenu
{
    void OpenMenu() override { isOpen = true; }
    void CloseMenu() override { isOpen = false; }

    bool isOpen = false;
};

/// A scene with all its managers and a player.
class Switcher : public PlayedGame
{
protected:
    Switcher()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        screens().OnPaused.Add(&screens(), [this] { told += " paused"; });
        screens().OnUnpaused.Add(&screens(), [this] { told += " unpaused"; });

        World::Instantiate(*World::GetTemplate("Player"));
        PlayFrame();
    }

    static GameUIScreensManager& screens() { return *GameUIScreensManager::Instance(); }

    /// What the player can do now, and what she has been told since the last time.
    std::string Tell()
    {
        // Whether there is a cursor is found by trying: the pointer is moved, and no event arrives
        // while the player is on foot. The three flags below must agree with that.
        player.Point({20, 20});
        const bool hasCursor = !Input::GetPointerEvents().empty();
        const PlayerMovement& movement = *PlayerScript::Instance()->playerMovementScript->controller;
        EXPECT_EQ(hasCursor, InputManager::Instance()->disableMouseLook);
        EXPECT_EQ(hasCursor, movement.movementDisabled);
        EXPECT_EQ(hasCursor, !movement.allowJumping);
        return (Time::scale > 0 ? "goes on, " : "stands still, ") + std::string(hasCursor ? "on a screen" : "on foot")
               + std::exchange(told, {});
    }

    std::string told;
};

TEST_F(Switcher, LetsThePlayerGoWhenTheLastScreenCloses)
{
    Screen& shop = *World::AddObject("Shop")->AddComponent<Screen>();
    const auto close = [&] { screens().CloseCurrOpenedScreen(); };
    // Each deed builds on the one before, so the order matters. The flag of OpenScreen says
    // whether time stops, and an event comes only when that changes: the shop over the pause
    // screen is silent. Opening the open shop again adds no second layer, since one close is
    // enough.
    const struct
    {
        const char* deed;
        std::function<void()> act;
        const char* result;
    } story[] = {
        {"pause", [&] { screens().OpenPauseScreen(); }, "stands still, on a screen paused"},
        {"pause again", [&] { screens().OpenPauseScreen(); }, "stands still, on a screen"},
        {"open the shop over it", [&] { screens().OpenScreen(shop, true); }, "stands still, on a screen"},
        {"close the shop", close, "stands still, on a screen"},
        {"close the pause screen", close, "goes on, on foot unpaused"},
        {"close once more", close, "goes on, on foot"},
        {"open the shop, but go on", [&] { screens().OpenScreen(shop, false); }, "goes on, on a screen"},
        {"open what is open", [&] { screens().OpenScreen(shop, true); }, "stands still, on a screen paused"},
        {"close it", close, "goes on, on foot unpaused"},
    };
    for (const auto& [deed, act, result] : story)
    {
        act();
        EXPECT_EQ(Tell(), result) << deed;
        EXPECT_EQ(screens().hudPanel->IsActive(), !screens().HasOpenScreen()) << deed;
    }
    EXPECT_FALSE(shop.isOpen);
}

TEST_F(Switcher, LeavesNobodyHeldInTheNextScene)
{
    screens().OpenPauseScreen();
    EXPECT_EQ(Tell(), "stands still, on a screen paused");
    // Time::scale is static and was left at 0, so loading has to set it going again.
    LoadScene("BuildRoom");
    EXPECT_EQ(Tell(), "goes on, on foot");
}
}  // namespace
