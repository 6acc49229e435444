/*
 * Checks which things the player can use, when their prompts show and which key or tap uses them.
 * The fixture puts a still player among boxes. AddThing makes a box that writes its name into a
 * shared diary when used, LookTo turns the player and gives prompts time to fade, and WhatWasUsed
 * reads the diary and empties it. Later tests cover hovering, landing on the ground after a
 * teleport, and F1, which hides the display.
 */
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/core/PlayerHold.h"
#include "game/interaction/GenericHoverableScript.h"
#include "game/interaction/GenericInteractEventScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/view/SmoothLook.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

using glm::vec3;

namespace
{
/// A player whose eyes are at (0, 0, 0), and things to use around her.
class Interaction : public PlayedGame
{
protected:
    Interaction()
    {
        // The prompts need the input mode and the button manager, which are added here beside the
        // player.
        World::AddObject("Mode")->AddComponent<GameInputManager>();
        World::Instantiate(*World::GetTemplate("Managers/InteractionButtonManager"));
        PlayFrame();
    }

    SceneObject* AddBox(const std::string& name, vec3 place, int layer)
    {
        SceneObject* const box = World::AddObject(name);
        box->layer = layer;
        box->SetPosition(place);
        // Boxes on layer 0 are solid and block the view. Those on other layers are triggers.
        box->AddComponent<BoxCollider>()->isTrigger = layer != 0;
        return box;
    }

    /// Its prompt is the game's text for the use of a bell, a cat, a bench, a poster or a plan-board.
    GenericInteractEventScript* AddThing(const std::string& name, vec3 place, int layer = Layer::Prompt)
    {
        auto* const thing = AddBox(name, place, layer)->AddComponent<GenericInteractEventScript>();
        thing->interactionNameStringID = name + "-use";
        thing->onInteract.Add(thing, [this, name] { used += name + ' '; });
        return thing;
    }

    // The yaw is in degrees: 0 looks along +z, 90 along +x, 180 along -z and 270 along -x.
    void LookTo(float yaw, float seconds = 0.2f)  // in which prompts fade in and out
    {
        look->SetRotation(0, yaw);
        Play(seconds);
    }

    // Empties the diary as it reads it, so each check sees just the uses since the last one.
    std::string WhatWasUsed() { return std::exchange(used, {}); }

    // Members are set in this order and before the constructor's body. The player has to be added
    // first, as the next two lines look up parts of her.
    SceneObject* const body = AddStillPlayer()->object;
    SmoothLook* const look = World::Find<SmoothLook>();
    PlayerScript* const self = PlayerScript::Instance();

private:
    std::string used;
};

TEST_F(Interaction, APromptBelongsToWhatThePlayerLooksAt)
{
    // One case for each direction. The bell keeps its prompt after use, so two presses ring it
    // twice. The poster does not, so the second press does nothing. The cat is behind a wall, and
    // the bench is too far off at 5.
    AddThing("bell", {0, 0, 2})->clearInteractionOnInteract = false;
    AddThing("poster", {2, 0, 0});
    AddBox("wall", {0, 0, -2}, 0);
    AddThing("cat", {0, 0, -3.5f});
    AddThing("bench", {-5, 0, 0});

    LookTo(0);
    EXPECT_TRUE(player.Sees("Ring the bell"));
    player.Press("E");
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "bell bell ");

    LookTo(90);
    EXPECT_FALSE(player.Sees("Ring the bell"));
    player.Press("E");
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "poster ");
    EXPECT_FALSE(player.Sees("Read the poster"));  // until she looks at it again
    for (const float yaw : {180, 270})
    {
        LookTo(yaw);
        player.Press("E");
    }
    EXPECT_EQ(WhatWasUsed(), "");
    LookTo(90);
    EXPECT_TRUE(player.Sees("Read the poster"));

    World::FindObject("poster")->SetActive(false);
    // She still looks the same way, so the prompt has to go because its thing has.
    PlayFrame();
    EXPECT_FALSE(player.Sees("Read the poster"));
}

TEST_F(Interaction, WhoeverThePlayerHasWalkedRightUpToCanBeUsed)
{
    // The box is 1 wide and reaches from -0.1 to 0.9, so she looks from inside it, with solid fur
    // from 0.3 on. The cat must be found all the same, but not once she has turned away.
    AddThing("cat", {0, 0, 0.4f});  // round her eyes, too
    AddBox("fur", {0, 0, 0.8f}, 0);
    LookTo(0);
    EXPECT_TRUE(player.Sees("Stroke the cat"));
    LookTo(180);
    EXPECT_FALSE(player.Sees("Stroke the cat"));
}

TEST_F(Interaction, ThePlayerChoosesAmongThePlacesThatSheStandsIn)
{
    // Five zones lie in one place, and four prompts fit at a time: the poster is the fourth and
    // shows, the plan-board is the fifth and does not.
    for (const char* name : {"bell", "cat", "bench", "poster", "plan-board"})
        AddThing(name, {20, 0, 0}, Layer::Zone)->clearInteractionOnInteract = false;
    body->SetPosition({20, -0.64f, 0});
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Read the poster"));
    EXPECT_FALSE(player.Sees("Study the plan"));

    // On the keyboard E uses the chosen thing and X steps to the next one.
    player.Press("E");
    player.Press("X");
    player.Press("E");
    player.Press("X");
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "bell cat bench ");

    // The bench was the chosen one. With it gone the choice falls to the poster, and a step down
    // from there leads round to the bell. On the gamepad X uses and the D-pad steps.
    World::FindObject("bench")->SetActive(false);
    player.Press("Gamepad/X");
    EXPECT_TRUE(player.Sees("↓"));
    player.Press("Gamepad/D-pad Down");
    player.Press("Gamepad/X");
    EXPECT_EQ(WhatWasUsed(), "poster bell ");

    AddBox("wall", {20, 0, 2}, 0);
    Play(0.2f);
    EXPECT_FALSE(player.Sees("Ring the bell"));  // the wall is all that she sees
    body->SetPosition({0, 0, 0});
    Play(0.2f);
    EXPECT_FALSE(player.Sees("Ring the bell"));
}

TEST_F(Interaction, FingersTapEachPrompt)
{
    Platform::isPhone = true;
    for (const char* name : {"bell", "cat"})
        AddThing(name, {0, 0, 0}, 8);
    Play(0.2f);
    // The second thing is tapped first, so the tap itself has to choose and not the order of the
    // prompts.
    player.TapOn("Stroke the cat");
    EXPECT_EQ(WhatWasUsed(), "cat ");
    player.TapOn("Ring the bell");
    EXPECT_EQ(WhatWasUsed(), "bell ");
}

TEST_F(Interaction, SomebodyWhoWalksAboutCanBeUsed)
{
    SceneObject* const walker = AddBox("walker", {0, 0, 2}, 9);
    walker->AddComponent<Body>()->SetKinematic(true);
    // The cat is carried by an object with a body and a box of its own, and the press has to reach
    // the cat nonetheless.
    AddThing("cat", {0, 0, 1.5f})->object->SetParent(walker);
    LookTo(0);
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "cat ");
}

TEST_F(Interaction, PromptsRestWhileThePlayerCannotAct)
{
    AddThing("bell", {0, 0, 2});
    LookTo(0);
    PlayerHold hold;
    hold.Set(true);
    PlayFrame();
    EXPECT_FALSE(player.Sees("Ring the bell"));
    player.Press("E");
    // Let go before the cutscene begins, so that each hindrance is tested alone.
    hold.Set(false);
    GameInputManager::Instance()->SetInTimelineCutscene(true);
    PlayFrame();
    EXPECT_FALSE(player.Sees("Ring the bell"));
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "");
    GameInputManager::Instance()->SetInTimelineCutscene(false);
    PlayFrame();
    // One bell in the diary shows that the earlier presses were dropped and not kept for later.
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "bell ");
}

TEST_F(Interaction, WhoeverHasHurriedThroughATalkDoesNotBeginItAgain)
{
    AddThing("cat", {0, 0, 1});
    LookTo(0);
    GameInputManager::Instance()->SetInDialogueCutscene(true);
    Play(1);
    GameInputManager::Instance()->SetInDialogueCutscene(false);
    // Presses right after the talk and 0.2 seconds later must do nothing, while one another 0.5
    // seconds later counts. So whoever still taps through the last lines does not start the talk
    // anew.
    player.Press("E");
    Play(0.2f);
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "");
    Play(0.5f);
    player.Press("E");
    EXPECT_EQ(WhatWasUsed(), "cat ");
}

TEST_F(Interaction, AThingNoticesWhenThePlayerLooksAtIt)
{
    const struct
    {
        float delay;
        std::vector<float> looks;  // seconds of looking there, away, there ...
        const char* noticed;
    } cases[] = {
        {0, {0.1f, 0.1f, 0.1f, 0.1f}, "here gone here gone "},
        {0.3f, {0.1f, 0.1f, 0.1f}, "here "},
        {0.3f, {0.1f, 0.2f, 0.1f, 0.2f}, "here "},  // the delay begins anew
        {0.3f, {0.1f, 0.4f, 0.1f}, "here gone here "},
    };
    for (const auto& [delay, looks, noticed] : cases)
    {
        SCOPED_TRACE(noticed);
        std::string diary;
        auto* const chair = AddBox("chair", {0, 0, 2}, 12)->AddComponent<GenericHoverableScript>();
        chair->unhoveredExecuteDelay = delay;
        chair->OnHovered.Add(chair, [&] { diary += "here "; });
        chair->OnUnhovered.Add(chair, [&] { diary += "gone "; });
        float yaw = 0;
        for (const float seconds : looks)
        {
            LookTo(yaw, seconds);
            // Swaps between 0, where the chair is, and 90, where nothing is.
            yaw = 90 - yaw;
        }
        // Read before the chair is destroyed, so that nothing which its end might set off can get
        // into the diary.
        EXPECT_EQ(diary, noticed);
        World::Destroy(chair->object);
        PlayFrame();
    }
}

TEST_F(Interaction, ThePlayerIsPutOnTheGroundBelow)
{
    AddBox("floor", {50, -0.5f, 0}, 0);  // its top is at 0
    // On the ground her position is 0.775 above the floor, times her scale: half the size gives
    // 0.3875. Without snapping she stays at 3, and from 6 the floor is too far below, so she stays
    // there as well.
    const struct
    {
        float height;
        bool snapToGround;
        float scale, lands;
    } cases[] = {{3, true, 1, 0.775f}, {3, true, 0.5f, 0.3875f}, {3, false, 1, 3}, {6, true, 1, 6}};
    for (const auto& [height, snapToGround, scale, lands] : cases)
    {
        // The scale comes first, because the height at which she lands depends on it.
        self->SetPlayerScale(scale);
        self->TeleportPlayer({50, height, 0}, {10, 90, 0}, /*applyRotation*/ true, snapToGround);
        PlayFrame();
        EXPECT_FLOAT_EQ(body->GetPosition().y, lands);
        EXPECT_NEAR(look->object->GetAngles().y, 90, 0.01f);
    }
}

TEST_F(Interaction, F1HidesThePromptsUntilItIsPressedAgain)
{
    AddThing("bell", {0, 0, 2});
    LookTo(0);
    // The first press hides the prompt and the second brings it back.
    for (const bool isShown : {false, true})
    {
        player.Press("F1");
        PlayFrame();
        EXPECT_EQ(player.Sees("Ring the bell"), isShown);
    }
}

TEST_F(Interaction, F1HidesTheDisplayInTheNextSceneToo)
{
    LoadScene("School");
    PlayFrame();
    // Makes sure that the money is on show at first, or its absence later would prove nothing.
    EXPECT_TRUE(player.Sees("Money"));
    player.Press("F1");
    LoadScene("Street");
    PlayFrame();
    EXPECT_FALSE(player.Sees("Money"));
    // The choice has outlasted the change of scene, so a single press here must show the display
    // again.
    player.Press("F1");
    PlayFrame();
    EXPECT_TRUE(player.Sees("Money"));
}
}  // namespace
