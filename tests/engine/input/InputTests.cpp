#include "engine/input/Input.h"

#include "engine/input/Action.h"
#include "engine/input/Bindings.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <SDL.h>

namespace
{
SDL_Event Key(SDL_Scancode key, bool isDown = true)
{
    SDL_Event event{.type = isDown ? SDL_KEYDOWN : SDL_KEYUP};
    event.key.state = isDown ? SDL_PRESSED : SDL_RELEASED;
    event.key.keysym.scancode = key;
    return event;
}

SDL_Event Typed(const char* text)
{
    SDL_Event event{.type = SDL_TEXTINPUT};
    std::snprintf(event.text.text, sizeof(event.text.text), "%s", text);
    return event;
}

SDL_Event MouseButton(int button, bool isDown = true)
{
    SDL_Event event{.type = isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP};
    event.button.button = button;
    event.button.x = 100;
    event.button.y = 80;
    return event;
}

SDL_Event MouseMotion(int right, int down)
{
    SDL_Event event{.type = SDL_MOUSEMOTION};
    event.motion.xrel = right;
    event.motion.yrel = down;
    return event;
}

SDL_Event Wheel(int steps)
{
    SDL_Event event{.type = SDL_MOUSEWHEEL};
    event.wheel.y = steps;
    return event;
}

SDL_Event PadButton(SDL_GameControllerButton button, bool isDown = true)
{
    SDL_Event event{.type = isDown ? SDL_CONTROLLERBUTTONDOWN : SDL_CONTROLLERBUTTONUP};
    event.cbutton.button = button;
    event.cbutton.state = isDown ? SDL_PRESSED : SDL_RELEASED;
    return event;
}

SDL_Event PadAxis(SDL_GameControllerAxis axis, float value)
{
    SDL_Event event{.type = SDL_CONTROLLERAXISMOTION};
    event.caxis.axis = axis;
    event.caxis.value = static_cast<Sint16>(value * 32767);
    return event;
}

SDL_Event Finger(SDL_EventType type, SDL_FingerID finger, float x, float y)
{
    SDL_Event event{.type = type};
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    return event;
}

SDL_Event Focus(SDL_WindowEventID change)
{
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = change;
    return event;
}

/// What the player does comes with the next frame.
class Playing : public GameTest
{
protected:
    void Do(std::initializer_list<SDL_Event> events)
    {
        for (const SDL_Event& event : events)
            Input::Take(event);
        PlayFrame();
    }

    /// "pressed performed held" and the like.
    std::string StateOf(const std::string& action)
    {
        std::string state;
        state += Input::WasPressedThisFrame(action) ? "pressed " : "";
        state += Input::WasPerformedThisFrame(action) ? "performed " : "";
        state += Input::IsPressed(action) ? "held " : "";
        state += Input::WasReleasedThisFrame(action) ? "released " : "";
        return state;
    }

    std::string Pointers()
    {
        const char* const kinds[] = {"moved", "pressed", "released", "cancelled", "scrolled"};
        std::string told;
        for (const PointerEvent& event : Input::GetPointerEvents())
            told += fmt::format("{} {}.{} at {},{}; ", kinds[event.kind], event.pointer, event.button, event.place.x,
                                event.place.y);
        return told;
    }
};

TEST_F(Playing, EachDeviceMovesActions)
{
    struct Case
    {
        std::vector<SDL_Event> events;
        const char* action;
        glm::vec2 value;
        InputDevice device;
        const char* prompt;
    };
    const auto [keyboard, gamepad, touch] =
        std::tuple(InputDevice::KeyboardAndMouse, InputDevice::Gamepad, InputDevice::Touch);
    const Case cases[] = {
        {{Key(SDL_SCANCODE_E)}, "Interact", {1, 0}, keyboard, "E"},
        {{Key(SDL_SCANCODE_SPACE)}, "Submit", {1, 0}, keyboard, "Enter"},
        {{Key(SDL_SCANCODE_S), Key(SDL_SCANCODE_LEFT)}, "Movement", {-0.7071f, -0.7071f}, keyboard, "W"},
        {{Key(SDL_SCANCODE_W), Key(SDL_SCANCODE_S)}, "Movement", {0, 0}, keyboard, "W"},
        {{MouseButton(SDL_BUTTON_RIGHT)}, "Pickup", {1, 0}, keyboard, "RMB"},
        {{MouseMotion(3, -2), MouseMotion(1, 0)}, "Mouse Look", {4, 2}, keyboard, "Mouse"},
        {{Wheel(-1)}, "Item Change", {-1, 0}, keyboard, "Wheel"},
        {{PadButton(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER)}, "Item Change", {-1, 0}, gamepad, "LB"},
        {{PadAxis(SDL_CONTROLLER_AXIS_TRIGGERLEFT, 1)}, "Investigate Zoom", {-1, 0}, gamepad, "LT"},
        {{PadAxis(SDL_CONTROLLER_AXIS_LEFTY, -0.575f)}, "Movement", {0, 0.5f}, gamepad, "Left Stick"},
        {{PadAxis(SDL_CONTROLLER_AXIS_RIGHTX, 0.19f)}, "Controller Look", {0, 0}, keyboard, ""},
        {{Finger(SDL_FINGERDOWN, 7, 0, 0)}, "Fire", {0, 0}, touch, ""}};
    for (const Case& which : cases)
    {
        SCOPED_TRACE(fmt::format("{} {}", which.action, &which - cases));
        for (const SDL_Event& event : which.events)
            Input::Take(event);
        PlayFrame();
        EXPECT_NEAR(glm::distance(Input::GetDirection(which.action), which.value), 0, 1e-3);
        EXPECT_EQ(Input::GetLastDevice(), which.device);
        EXPECT_EQ(Bindings::GetPrompt(which.action), which.prompt);
        Loop::EndRun();
    }
}

TEST_F(Playing, ATapWithinOneFrameIsSeen)
{
    Do({Key(SDL_SCANCODE_E), Key(SDL_SCANCODE_E, false)});
    EXPECT_EQ(StateOf("Interact"), "pressed performed released ");
    PlayFrame();
    EXPECT_EQ(StateOf("Interact"), "");
}

TEST_F(Playing, EachStepOfTheWheelCountsInItsFrame)
{
    Do({Wheel(1)});
    EXPECT_EQ(StateOf("Item Change"), "pressed performed held ");
    Do({Wheel(1)});
    EXPECT_EQ(StateOf("Item Change"), "pressed performed held released ");
    Do({PadButton(SDL_CONTROLLER_BUTTON_LEFTSHOULDER)});
    EXPECT_EQ(Input::GetValue("Item Change"), 1);
    PlayFrame();
    EXPECT_EQ(Input::GetValue("Item Change"), 0);
}

TEST_F(Playing, AnActionIsHeldByAnyOfItsKeys)
{
    Do({Key(SDL_SCANCODE_SPACE)});
    Do({Key(SDL_SCANCODE_RETURN)});
    EXPECT_EQ(StateOf("Submit"), "performed held ");
    Do({Key(SDL_SCANCODE_SPACE, false)});
    EXPECT_EQ(StateOf("Submit"), "held ");
}

TEST_F(Playing, AnActionThatIsResetWaitsForTheNextPress)
{
    Do({Key(SDL_SCANCODE_ESCAPE)});
    Input::Reset("Cancel");
    EXPECT_EQ(StateOf("Cancel"), "");
    EXPECT_EQ(StateOf("Menu"), "pressed performed held ");
    PlayFrame();
    EXPECT_EQ(StateOf("Cancel"), "");
    Do({Key(SDL_SCANCODE_ESCAPE, false), Key(SDL_SCANCODE_ESCAPE)});
    EXPECT_EQ(StateOf("Cancel"), "pressed performed held ");
}

TEST_F(Playing, ButtonsOnTheScreenPressToo)
{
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

TEST_F(Playing, PromptsFollowTheDevice)
{
    auto* picture = World::AddObject("prompt")->AddComponent<PromptPicture>();
    Input::deviceChanged.Add(picture, &PromptPicture::Change);
    Do({PadButton(SDL_CONTROLLER_BUTTON_A)});
    Do({PadButton(SDL_CONTROLLER_BUTTON_A, false), Key(SDL_SCANCODE_W)});
    EXPECT_EQ(picture->shown, "gamepad keyboard ");
    Do({PadButton(SDL_CONTROLLER_BUTTON_A)});
    Do({SDL_Event{.type = SDL_CONTROLLERDEVICEREMOVED}});
    EXPECT_EQ(StateOf("Jump"), "released ");
    EXPECT_EQ(picture->shown, "gamepad keyboard gamepad keyboard ");
}

TEST_F(Playing, NoKeyStaysPressedWhenTheWindowLosesItsFocus)
{
    Do({Key(SDL_SCANCODE_W), MouseButton(SDL_BUTTON_LEFT)});
    Do({Focus(SDL_WINDOWEVENT_FOCUS_LOST)});
    EXPECT_EQ(StateOf("Movement"), "released ");
    EXPECT_EQ(Pointers(), "cancelled 0.0 at 100,1000; ");
}

TEST_F(Playing, AClickBringsBackTheMouseThatLooksAround)
{
    Input::CaptureMouse(true);
    Do({MouseMotion(1, 0), MouseButton(SDL_BUTTON_LEFT)});
    EXPECT_EQ(StateOf("Fire"), "pressed performed held ");
    EXPECT_EQ(Pointers(), "");
    Do({Focus(SDL_WINDOWEVENT_FOCUS_LOST), Focus(SDL_WINDOWEVENT_FOCUS_GAINED), MouseMotion(1, 0)});
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(0));
    Do({MouseButton(SDL_BUTTON_LEFT)});
    EXPECT_EQ(StateOf("Fire"), "");
    Do({MouseButton(SDL_BUTTON_LEFT, false), MouseMotion(1, 0)});
    EXPECT_EQ(Input::GetDirection("Mouse Look"), glm::vec2(1, 0));
}

TEST_F(Playing, ScreensSeeTheMouseAndEachFinger)
{
    Input::SetScreenSize({1000, 500}, 2);
    Do({MouseButton(SDL_BUTTON_RIGHT), Finger(SDL_FINGERDOWN, 40, 0.5f, 0), Finger(SDL_FINGERDOWN, 0, 0, 0.5f),
        Finger(SDL_FINGERUP, 40, 0.5f, 0.25f)});
    EXPECT_EQ(Pointers(), "pressed 0.1 at 200,340; pressed 1.0 at 500,500; pressed 2.0 at 0,250; "
                          "released 1.0 at 500,375; ");
    Input::CaptureMouse(true);
    Do({MouseButton(SDL_BUTTON_RIGHT, false), MouseButton(SDL_BUTTON_LEFT)});
    EXPECT_EQ(Pointers(), "released 0.1 at 200,340; ");
    Input::CaptureMouse(false);
    Do({MouseButton(SDL_BUTTON_LEFT, false)});
    EXPECT_EQ(Pointers(), "");
}

TEST_F(Playing, ShortcutsRestWhileTyping)
{
    Do({Key(SDL_SCANCODE_M), Typed("m")});
    EXPECT_EQ(Input::GetTyped(), std::vector<std::string>());
    Input::SetTyping(true);
    Do({Key(SDL_SCANCODE_J), Typed("j"), Typed("é"), Key(SDL_SCANCODE_BACKSPACE), Key(SDL_SCANCODE_RETURN)});
    EXPECT_EQ(Input::GetTyped(), (std::vector<std::string>{"j", "é", "Backspace"}));
    EXPECT_EQ(StateOf("Map Screen") + StateOf("Quest Journal"), "");
    EXPECT_EQ(StateOf("Submit"), "pressed performed held ");
    Input::SetTyping(false);
    SDL_Event stillDown = Key(SDL_SCANCODE_RETURN);
    stillDown.key.repeat = 1;
    Do({stillDown});
    EXPECT_EQ(StateOf("Submit"), "");
    Do({Key(SDL_SCANCODE_J)});
    EXPECT_EQ(StateOf("Quest Journal"), "pressed performed held ");
}

TEST_F(Playing, KeysCanBeChangedAndKept)
{
    Do({Key(SDL_SCANCODE_B)});
    EXPECT_EQ(Input::GetPressedControl(), "Keyboard/B");
    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    Bindings::Change("Crouch", "Keyboard/Left Ctrl", "Mouse/Forward");
    const std::string saved = Bindings::Save();
    EXPECT_EQ(saved, R"({"bindings":[)"
                     R"({"action":"Crouch","id":"Keyboard/Left Ctrl","path":"Mouse/Forward",)"
                     R"("interactions":"","processors":""},)"
                     R"({"action":"Jump","id":"Keyboard/Space","path":"Keyboard/B",)"
                     R"("interactions":"","processors":""}]})");
    Loop::EndRun();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");
    Bindings::Load(saved);
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "B");
    Do({Key(SDL_SCANCODE_B), Key(SDL_SCANCODE_LCTRL)});
    EXPECT_EQ(StateOf("Jump") + StateOf("Crouch"), "pressed performed held ");
}

TEST_F(Playing, AChangedKeyThatDoesNotExistIsLeftOut)
{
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
    const std::string file = "tests/data/BrokenInput.json: ";
    EXPECT_EQ(FaultsOf([] { ReadActions("tests/data/BrokenInput.json"); }),
              (std::vector{file + "Jump/0 finds no key, button or stick \"Keyboard/Spcae\"",
                           file + "Jump/1 has no field \"wya\"", file + "Crouch must be a list"}));
}
}  // namespace
