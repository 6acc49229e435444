/*
 * Plays the part of the player and checks which actions, prompts and pointer events the game gets
 * from it. PlayerHands makes the deeds, PlayFrame lets them take effect, and then the tests ask
 * Input and Bindings. Keys stay down from frame to frame, so the order of deeds and frames
 * matters. StateOf and Pointers put the answers into one text, so one comparison also shows that
 * nothing else happened.
 */
#include "engine/input/Input.h"

#include "engine/input/Action.h"
#include "engine/input/Bindings.h"
#include "tests/DataFaults.h"
#include "tests/PlayerHands.h"

#include <SDL.h>

namespace
{
/// What the player does comes with the next frame.
class InputTest : public GameTest
{
protected:
    PlayerHands player;

    /// "pressed performed held" and the like.
    std::string StateOf(const std::string& action)
    {
        // The words come in this order, each with a space after it, and the expected texts depend
        // on both.
        std::string state;
        state += Input::WasPressedThisFrame(action) ? "pressed " : "";
        state += Input::WasPerformedThisFrame(action) ? "performed " : "";
        state += Input::IsPressed(action) ? "held " : "";
        state += Input::WasReleasedThisFrame(action) ? "released " : "";
        return state;
    }

    // Tells this frame's events in their order, with pointer and button as "0.1". Pointer 0 is the
    // mouse and fingers count from 1; button 0 is the left one, 1 the right one.
    std::string Pointers()
    {
        // The kind of an event is the index here, so the order must match its enumeration.
        const char* const kinds[] = {"moved", "pressed", "released", "cancelled", "scrolled"};
        std::string told;
        for (const PointerEvent& event : Input::GetPointerEvents())
            told += fmt::format("{} {}.{} at {},{}; ", kinds[event.kind], event.pointer, event.button, event.place.x,
                                event.place.y);
        return told;
    }
};

TEST_F(InputTest, EachDeviceMovesActions)
{
    struct Case
    {
        void (*deed)(PlayerHands& player);
        const char* action;
        glm::vec2 value;
        InputDevice device;
        const char* prompt;
    };
    const auto [keyboard, gamepad, touch] =
        std::tuple(InputDevice::KeyboardAndMouse, InputDevice::Gamepad, InputDevice::Touch);
    // S and Left together give a diagonal of length 1, so each part is 0.7071, while W and S
    // cancel out. Mouse moves within a frame add up, (3, 2) and (1, 0) to (4, 2). A stick at 0.19
    // counts as resting: it neither moves anything nor makes the gamepad the last device. A single
    // value is found in x.
    const Case cases[] = {
        {[](auto& player) { player.Hold("E"); }, "Interact", {1, 0}, keyboard, "E"},
        {[](auto& player) { player.Hold("Space"); }, "Submit", {1, 0}, keyboard, "Enter"},
        {[](auto& player) { player.Hold("S"), player.Hold("Left"); },
         "Movement",
         {-0.7071f, -0.7071f},
         keyboard,
         "WASD"},
        {[](auto& player) { player.Hold("W"), player.Hold("S"); }, "Movement", {0, 0}, keyboard, "WASD"},
        {[](auto& player) { player.Hold("Mouse/Right"); }, "Pickup", {1, 0}, keyboard, "<sprite index=1>"},
        {[](auto& player) {
             player.Look({3, 2}), player.Look({1, 0});
         },
         "Mouse Look",
         {4, 2},
         keyboard,
         "Mouse"},
        {[](auto& player) { player.Scroll(-1); }, "Item Change", {-1, 0}, keyboard, "Wheel"},
        {[](auto& player) { player.Hold("Gamepad/RB"); }, "Item Change", {-1, 0}, gamepad, "LB RB"},
        {[](auto& player) {
             player.Push("Gamepad/LT", {1, 0});
         },
         "Investigate Zoom",
         {-1, 0},
         gamepad,
         "LT RT"},
        {[](auto& player) {
             player.Push("Gamepad/Left Stick", {0, 0.575f});
         },
         "Movement",
         {0, 0.5f},
         gamepad,
         "Left Stick"},
        {[](auto& player) {
             player.Push("Gamepad/Right Stick", {0.19f, 0});
         },
         "Controller Look",
         {0, 0},
         keyboard,
         ""},
        {[](auto& player) {
             player.Touch(7, {0, 0});
         },
         "Fire",
         {0, 0},
         touch,
         ""}};
    for (const Case& which : cases)
    {
        SCOPED_TRACE(fmt::format("{} {}", which.action, &which - cases));
        which.deed(player);
        PlayFrame();
        EXPECT_NEAR(glm::distance(Input::GetDirection(which.action), which.value), 0, 1e-3);
        EXPECT_EQ(Input::GetLastDevice(), which.device);
        EXPECT_EQ(Bindings::GetPrompt(which.action), which.prompt);
        // Clears held keys and the last device. Without it the S of one case would still move in
        // the next.
        Loop::EndRun();
    }
}

TEST_F(InputTest, ATapWithinOneFrameIsSeen)
{
    player.Hold("E");
    player.LetGo("E");
    PlayFrame();
    EXPECT_EQ(StateOf("Interact"), "pressed performed released ");
    PlayFrame();
    EXPECT_EQ(StateOf("Interact"), "");
}

TEST_F(InputTest, EachStepOfTheWheelCountsInItsFrame)
{
    player.Scroll(1);
    PlayFrame();
    EXPECT_EQ(StateOf("Item Change"), "pressed performed held ");
    // The wheel has no key to let go of, so its step ends with the next frame. A new step in that
    // frame gives a release and a press at once.
    player.Scroll(1);
    PlayFrame();
    EXPECT_EQ(StateOf("Item Change"), "pressed performed held released ");
    // A button that shares the action with the wheel also counts for one frame only, though it
    // stays down.
    player.Hold("Gamepad/LB");
    PlayFrame();
    EXPECT_EQ(Input::GetValue("Item Change"), 1);
    PlayFrame();
    EXPECT_EQ(Input::GetValue("Item Change"), 0);
}

TEST_F(InputTest, AnActionIsHeldByAnyOfItsKeys)
{
    player.Hold("Space");
    PlayFrame();
    // The second key performs Submit again but does not press it, since Space holds it already.
    // Letting go of Space releases nothing while Return is down.
    player.Hold("Return");
    PlayFrame();
    EXPECT_EQ(StateOf("Submit"), "performed held ");
    player.LetGo("Space");
    PlayFrame();
    EXPECT_EQ(StateOf("Submit"), "held ");
}

TEST_F(InputTest, AnActionThatIsResetWaitsForTheNextPress)
{
    player.Hold("Escape");
    PlayFrame();
    // Escape works both Cancel and Menu. The action named here keeps the press; the other goes
    // quiet until Escape is pressed anew, however many frames it is held.
    Input::UseUp("Menu");
    EXPECT_EQ(StateOf("Cancel"), "");
    EXPECT_EQ(StateOf("Menu"), "pressed performed held ");
    PlayFrame();
    EXPECT_EQ(StateOf("Cancel"), "");
    player.LetGo("Escape");
    player.Hold("Escape");
    PlayFrame();
    EXPECT_EQ(StateOf("Cancel"), "pressed performed held ");
}

TEST_F(InputTest, ButtonsOnTheScreenPressToo)
{
    // A control that is set stays so in the next frame, like a held button; one that is moved
    // counts for one frame.
    Input::SetControl("Touch/Jump", {1, 0});
    Input::MoveControl("Touch/Look", {5, 0});
    PlayFrame();
    EXPECT_EQ(StateOf("Jump"), "pressed performed held ");
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(5, 0));
    PlayFrame();
    EXPECT_EQ(StateOf("Jump"), "held ");
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(0));
}

struct PromptPicture : Component
{
    void Change(InputDevice device) { shown += device == InputDevice::Gamepad ? "gamepad " : "keyboard "; }
    std::string shown;
};

TEST_F(InputTest, PromptsFollowTheDevice)
{
    auto* picture = World::AddObject("prompt")->AddComponent<PromptPicture>();
    Input::deviceChanged.Add(picture, &PromptPicture::Change);
    player.Hold("Gamepad/A");
    PlayFrame();
    player.LetGo("Gamepad/A");
    player.Hold("W");
    PlayFrame();
    EXPECT_EQ(picture->shown, "gamepad keyboard ");
    player.Hold("Gamepad/A");
    PlayFrame();
    // The gamepad goes away with A still down, so its removal has to release Jump and bring back
    // the prompts for the keyboard.
    Input::Take(SDL_Event{.type = SDL_CONTROLLERDEVICEREMOVED});
    PlayFrame();
    EXPECT_EQ(StateOf("Jump"), "released ");
    EXPECT_EQ(picture->shown, "gamepad keyboard gamepad keyboard ");
}

TEST_F(InputTest, NoKeyStaysPressedWhenTheWindowLosesItsFocus)
{
    player.Hold("W");
    player.Hold("Mouse/Left");
    PlayFrame();
    // Nobody lets go of W or the button, so losing the focus has to end both. The pointer is
    // cancelled and not released, which keeps it apart from a finished click. The mouse is in the
    // top left corner, and y counts from below.
    player.LookAway();
    PlayFrame();
    EXPECT_EQ(StateOf("Movement"), "released ");
    EXPECT_EQ(Pointers(), "cancelled 0.0 at 0,1080; ");
}

TEST_F(InputTest, AClickBringsBackTheMouseThatLooksAround)
{
    Input::CaptureMouse(true);
    player.Look({1, 0});
    player.Hold("Mouse/Left");
    PlayFrame();
    EXPECT_EQ(StateOf("Fire"), "pressed performed held ");
    EXPECT_EQ(Pointers(), "");
    player.LookAway();
    player.ComeBack();
    // Once the window is back, the mouse looks around only after a click, and that click does not
    // fire.
    player.Look({1, 0});
    PlayFrame();
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(0));
    player.Hold("Mouse/Left");
    PlayFrame();
    EXPECT_EQ(StateOf("Fire"), "");
    player.LetGo("Mouse/Left");
    player.Look({1, 0});
    PlayFrame();
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(1, 0));
}

TEST_F(InputTest, ScreensSeeTheMouseAndEachFinger)
{
    player.Point({100, 1000});
    PlayFrame();
    Input::SetScreenSize({1000, 500}, 2);  // and 1920 x 1080 for the player
    player.Hold("Mouse/Right");
    player.Touch(40, {960, 1080});
    player.Touch(0, {0, 540});
    player.Lift(40, {960, 810});
    PlayFrame();
    // The mouse is 80 below the top of 1080; doubled, that is 160, and 500 - 160 = 340. Fingers go
    // by their share of the screen: 960,810 of 1920 x 1080 is a half and three quarters, so
    // 500,375. They are numbered in the order they land, so finger 40 is pointer 1 and finger 0 is
    // pointer 2.
    EXPECT_EQ(Pointers(), "pressed 0.1 at 200,340; pressed 1.0 at 500,500; pressed 2.0 at 0,250; "
                          "released 1.0 at 500,375; ");
    // A press from before the capture still gets its release, so no screen is left with a button
    // down. A press during the capture is not told, nor is its release afterwards.
    Input::CaptureMouse(true);
    player.LetGo("Mouse/Right");
    player.Hold("Mouse/Left");
    PlayFrame();
    EXPECT_EQ(Pointers(), "released 0.1 at 200,340; ");
    Input::CaptureMouse(false);
    player.LetGo("Mouse/Left");
    PlayFrame();
    EXPECT_EQ(Pointers(), "");
}

TEST_F(InputTest, TwoFingersPinch)
{
    player.Touch(1, {100, 100});
    player.Touch(2, {300, 100});
    PlayFrame();
    player.Touch(2, {320, 100});
    player.Touch(2, {340, 100});
    PlayFrame();
    // This is a reference, so it shows the new state after the next frame. When finger 1 lifts,
    // finger 2 moves up to place 0.
    const std::vector<Finger>& fingers = Input::GetFingers();
    ASSERT_EQ(fingers.size(), 2);
    EXPECT_EQ(fingers[0].moved, glm::vec2(0));
    EXPECT_NEAR(fingers[1].moved.x, 40, 0.01f);
    EXPECT_NEAR(fingers[1].place.x, 340, 0.01f);
    player.Lift(1, {100, 100});
    PlayFrame();
    ASSERT_EQ(fingers.size(), 1);
    EXPECT_EQ(fingers[0].moved, glm::vec2(0));
}

TEST_F(InputTest, ShortcutsRestWhileTyping)
{
    player.Hold("M");
    player.Type("m");
    PlayFrame();
    EXPECT_EQ(Input::GetTyped(), std::vector<std::string>());
    Input::SetTyping(true);
    // M is still down from before the typing, yet its action goes quiet too. Backspace comes in
    // its place among the typed text, and Return still submits.
    player.Hold("J");
    player.Type("j");
    player.Type("é");
    player.Hold("Backspace");
    player.Hold("Return");
    PlayFrame();
    EXPECT_EQ(Input::GetTyped(), (std::vector<std::string>{"j", "é", "Backspace"}));
    EXPECT_EQ(StateOf("Map Screen") + StateOf("Quest Journal"), "");
    EXPECT_EQ(StateOf("Submit"), "pressed performed held ");
    Input::SetTyping(false);
    // Return was not let go, and a held key repeats. The repeat must not count as a new press, or
    // Submit would come a second time.
    SDL_Event stillDown{.type = SDL_KEYDOWN};
    stillDown.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .repeat = 1, .keysym = {SDL_SCANCODE_RETURN}};
    Input::Take(stillDown);
    PlayFrame();
    EXPECT_EQ(StateOf("Submit"), "");
    player.Hold("J");
    PlayFrame();
    EXPECT_EQ(StateOf("Quest Journal"), "pressed performed held ");
}

TEST_F(InputTest, KeysCanBeChangedAndKept)
{
    player.Hold("B");
    PlayFrame();
    EXPECT_EQ(Input::GetPressedControl(), "Keyboard/B");
    // The second name is the key the action has by default. It stays the id of the binding, while
    // the third is the key used from now on.
    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    Bindings::Change("Crouch", "Keyboard/Left Ctrl", "Mouse/Forward");
    const std::string saved = Bindings::Save();
    EXPECT_EQ(saved, R"({"bindings":[)"
                     R"({"action":"Crouch","id":"Keyboard/Left Ctrl","path":"Mouse/Forward",)"
                     R"("interactions":"","processors":""},)"
                     R"({"action":"Jump","id":"Keyboard/Space","path":"Keyboard/B",)"
                     R"("interactions":"","processors":""}]})");
    // Forgets the changes, so that what comes back afterwards can only be from the saved text.
    Loop::EndRun();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");
    Bindings::Load(saved);
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "B");
    player.Hold("B");
    player.Hold("Left Ctrl");
    PlayFrame();
    EXPECT_EQ(StateOf("Jump") + StateOf("Crouch"), "pressed performed held ");
}

TEST_F(InputTest, AChangedKeyThatDoesNotExistIsLeftOut)
{
    // Loading starts from the default keys and not from this change: the entry for Jump fails, and
    // Jump then has Space and not B.
    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    const LogCatcher log;
    Bindings::Load(R"({"bindings": [{"action": "Jump", "id": "Keyboard/Space", "path": "Keyboard/Any"},
                                    {"action": "Fly", "id": "Keyboard/Space", "path": "Keyboard/F"},
                                    {"action": "Dash", "id": "Keyboard/V", "path": "Keyboard/F"}]})");
    EXPECT_EQ(log.lines, (std::vector<std::string>{
                             "Jump cannot have Keyboard/Any in place of Keyboard/Space, so it stays as it is",
                             "Fly cannot have Keyboard/F in place of Keyboard/Space, so it stays as it is"}));
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");
    EXPECT_EQ(Bindings::GetPrompt("Dash"), "F");
}

TEST(InputData, TellsItsFaultsWithTheirPlace)
{
    // One reading finds all three faults, so it goes on after each. The number in a place is the
    // position in the action's list, from 0.
    const std::string file = "tests/data/BrokenInput.json: ";
    EXPECT_EQ(FaultsOf([] { ReadActions("tests/data/BrokenInput.json"); }),
              (std::vector{file + "Jump/0 finds no key, button or stick \"Keyboard/Spcae\"",
                           file + "Jump/1 has no field \"wya\"", file + "Crouch must be a list"}));
}
}  // namespace
