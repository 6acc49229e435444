/*
 * Checks how fingers on a phone's screen become walking, looking and button presses. The fixture
 * builds a still player with her HUD; the input tests then put down numbered fingers, play frames
 * and ask Input by action name. A finger keeps its number until it is lifted, so a second Touch()
 * with the same number moves it.
 */
#include "engine/input/Input.h"
#include "game/player/input/OnScreenControlHandler.h"
#include "tests/game/player/PhoneGame.h"
#include "tests/game/player/StillPlayer.h"

using glm::vec2;

namespace
{
/// The player's own display, without a scene.
class TouchControls : public PhoneGame
{
protected:
    TouchControls() { PlayFrame(); }

    static vec2 PlaceOf(const std::string& control) { return World::FindObject(control)->GetPosition(); }

    static void ExpectInput(vec2 movement, vec2 look)
    {
        EXPECT_NEAR(glm::distance(Input::GetDirection("Movement"), movement), 0, 0.01f);
        EXPECT_NEAR(glm::distance(Input::GetDirection("Mouse Look"), look), 0, 0.5f);
    }

    // Made before the constructor's body runs, so the HUD is there for its PlayFrame().
    SceneObject* const hud = AddStillPlayer()->object->FindChild("HUD");
};

TEST_F(TouchControls, WalkAndLookWithTwoThumbs)
{
    const vec2 pad = PlaceOf("Movement"), right(1200, 500);
    player.Touch(1, pad + vec2(0, 48));
    player.Touch(2, right);
    ExpectInput({0, 0.5f}, {0, 0});
    player.Touch(2, right + vec2(50, -20));
    PlayFrame();
    // The finger went by (50, -20) and each unit counts 1.6, which gives (80, -32). It is the way
    // since the last frame, so a resting finger gives nothing in the next one.
    ExpectInput({0, 0.5f}, {80, -32});
    PlayFrame();
    ExpectInput({0, 0.5f}, {0, 0});

    player.Touch(1, {1100, pad.y});  // far off the pad, and over the other thumb's part
    PlayFrame();
    ExpectInput({1, 0}, {0, 0});
    player.Lift(1, {1100, pad.y});
    player.Touch(2, {100, 500});
    PlayFrame();
    // From (1250, 480) to (100, 500) is (-1150, 20), again times 1.6. A finger that began by
    // looking goes on looking, even on the pad's side.
    ExpectInput({0, 0}, {-1840, 32});
}

TEST_F(TouchControls, ArePressedAsLongAsAFingerIsOnThem)
{
    for (const std::string action : {"Jump", "Crouch", "Sprint"})
    {
        SCOPED_TRACE(action);
        const vec2 place = PlaceOf(action);
        player.Touch(1, place);
        PlayFrame();
        EXPECT_TRUE(Input::IsPressed(action));
        player.Touch(1, place + vec2(0, 130));
        PlayFrame();
        EXPECT_FALSE(Input::IsPressed(action));
        ExpectInput({0, 0}, {0, 0});  // what lies below has not felt it
        player.Lift(1, place);

        player.Touch(1, place);
        // The finger is still down here: the press must end with the HUD and must not come back
        // with it.
        hud->SetActive(false);
        Play(0.1f);
        EXPECT_FALSE(Input::IsPressed(action));
        hud->SetActive(true);
        Play(0.1f);
        EXPECT_FALSE(Input::IsPressed(action));
        player.Lift(1, place);
    }
}

/// The left one is on the pad then.
TEST_F(TouchControls, LetTheRightThumbDoWhatSheDoesWhileSheWalks)
{
    for (const std::string action : {"Jump", "Sprint"})
        EXPECT_GT(PlaceOf(action).x, 1707 / 2.0f) << action;
}

TEST_F(TouchControls, FeelATapThatIsShorterThanAFrame)
{
    PlayerHands quick;
    quick.Touch(1, PlaceOf("Jump"));
    quick.Lift(1, PlaceOf("Jump"));
    PlayFrame();
    PlayFrame();
    EXPECT_TRUE(Input::WasPressedThisFrame("Jump"));
    EXPECT_FALSE(Input::IsPressed("Jump"));
}

TEST_F(TouchControls, AreLargeEnoughForThumbsAndOnlyOnPhones)
{
    for (const auto* control : World::FindAll<OnScreenControlHandler>())
        EXPECT_GE(std::min(control->GetSize().x, control->GetSize().y), 100) << control->object->name;
    // Comes before the new player is built, whose HUD has to follow it.
    Platform::isPhone = false;
    World::Destroy(hud->GetParent());
    PlayFrame();
    AddStillPlayer();
    PlayFrame();
    EXPECT_TRUE(player.Sees("Crosshair"));
    EXPECT_FALSE(player.Sees("Jump"));
}
}  // namespace
