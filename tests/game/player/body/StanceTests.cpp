/*
 * Drives jumping, sprinting, crouching, dashing and leaning by keys and reads the results from
 * PlayerMovement. The tests turn on timing: Press and Play let frames pass, so the same key can
 * work or be refused depending on how long ago she landed, left the ground or dashed. Cases that
 * need a fresh player end with Clear.
 */
#include "engine/data/Describe.h"
#include "engine/render/Camera.h"
#include "tests/game/player/body/PlayerTest.h"

using glm::vec3;

namespace
{
using Stance = PlayerTest;

TEST_F(Stance, JumpsFromTheGroundAfterAShortRest)
{
    AddFloor();
    AddPlayer();
    float highest = 0;
    int jumps = 0;
    she->OnJump.Add(she, [&] { ++jumps; });
    keys.Press("Space");
    for (int step = 0; step < 15; ++step, PlayFrame())
        highest = std::max(highest, GetFeet().y);
    EXPECT_NEAR(highest, 0.47f, 0.03f);
    // She is still in the air here, so this press must not count as a second jump.
    keys.Press("Space");
    EXPECT_EQ(jumps, 1);

    while (!she->grounded)
        PlayFrame();
    // She has only just touched the ground. The press is refused and also not kept for later, as
    // the count is still 1 before the next press.
    keys.Press("Space");
    EXPECT_EQ(jumps, 1);
    Play(0.1f);
    keys.Press("Space");
    EXPECT_EQ(jumps, 2);
}

TEST_F(Stance, JumpsAlsoAMomentPastAnEdge)
{
    // The time in which she may still jump ends somewhere between these two waits.
    for (const auto& [seconds, jumps] : {std::pair(0.06f, true), {0.14f, false}})
    {
        // This box serves as the ground. Its top is at y = 0 and it ends at z = 1.
        AddBox("wall", {0, -0.5f, 0}, {4, 1, 2});
        AddPlayer();
        keys.Hold("W");
        while (she->grounded)
            PlayFrame();
        Play(seconds);
        keys.Press("Space");
        EXPECT_EQ(she->jumping, jumps);
        Clear();
    }
}

TEST_F(Stance, TheSprintButtonHasThreeWaysToWork)
{
    struct Case
    {
        const char* mode;
        float pressed;
        bool sprintsMeanwhile, sprintsAfter, sprintsAfterNext;
    };
    // "Both" goes by how long the key is down: 0.2 s works as in "Toggle" and 1 s as in "Hold".
    // After the long press sprinting is off, so the next tap turns it on, while in "Toggle" the
    // next tap turns it off.
    const Case cases[] = {{"Hold", 0.2f, true, false, false},  {"Hold", 1, true, false, false},
                          {"Toggle", 0.2f, true, true, false}, {"Toggle", 1, true, true, false},
                          {"Both", 0.2f, true, true, false},   {"Both", 1, true, false, true}};
    for (const Case& expected : cases)
    {
        SCOPED_TRACE(std::string(expected.mode) + " " + std::to_string(expected.pressed));
        AddFloor();
        AddPlayer();
        FromJson(*she, "{\"stance\": {\"sprintMode\": \"" + std::string(expected.mode) + "\"}}");
        keys.Hold("W");
        keys.Hold("Left Shift");
        Play(expected.pressed);
        EXPECT_EQ(she->sprintActive, expected.sprintsMeanwhile);
        keys.LetGo("Left Shift");
        Play(0.5f);
        EXPECT_EQ(she->sprintActive, expected.sprintsAfter);
        EXPECT_NEAR(she->velocity.z, she->sprintActive ? she->sprintSpeed : she->walkSpeed, 0.01f);
        keys.Press("Left Shift");
        EXPECT_EQ(she->sprintActive, expected.sprintsAfterNext);
        keys.LetGo("W");
        // In no mode does she sprint backwards, even with the key down.
        keys.Hold("S");
        keys.Hold("Left Shift");
        EXPECT_FALSE(she->sprintActive);
        Clear();
    }
}

/// On a slow machine the key is up again before the game sees it.
TEST_F(Stance, SprintsAfterATapWithinOneFrame)
{
    AddFloor();
    AddPlayer();
    keys.Hold("W");
    // These hands were given no way to play frames, unlike keys, so the key goes down and up
    // before the next frame.
    PlayerHands().Press("Left Shift");
    Play(0.5f);
    EXPECT_TRUE(she->sprintActive);
}

TEST_F(Stance, StaysLowWhereThereIsNoRoom)
{
    AddFloor();
    AddBox("ceiling", {0, 1.7f, 2}, {4, 1, 2});  // from 1.2 m upwards
    AddPlayer();
    keys.Hold("W");
    Play(1);
    // The ceiling begins at z = 1, and standing she is stopped in front of it.
    EXPECT_LT(GetFeet().z, 0.9f);

    keys.Press("Left Ctrl");
    EXPECT_TRUE(she->crouched);
    Play(1);
    EXPECT_GT(GetFeet().z, 1.2f);
    keys.LetGo("W");
    keys.Press("Left Ctrl");
    // The key that made her crouch cannot raise her here, as there is no room for her full height.
    EXPECT_TRUE(she->crouched);

    keys.Press("Space");  // stands up anyway, as far as she can
    Play(1);
    EXPECT_FALSE(she->crouched);
    EXPECT_NEAR(GetFeet().y, 0.01f, 0.01f);
    EXPECT_LT(she->midPos, she->standingCamHeight);

    keys.Hold("W");
    // Two seconds of walking bring her out from under the ceiling, where she gets her full height
    // back without another key.
    Play(2);
    keys.LetGo("W");
    Play(0.5f);
    EXPECT_EQ(she->midPos, she->standingCamHeight);
    EXPECT_NEAR(player->object->GetPosition().y, she->standingCapsuleHeight / 2, 0.02f);
}

TEST_F(Stance, DashesAheadAndThenHasToRest)
{
    AddFloor();
    AddPlayer();
    keys.Hold("W");
    Play(0.5f);
    const auto getWay = [this]
    {
        const float begin = GetFeet().z;
        keys.Press("V");
        Play(0.5f);
        return GetFeet().z - begin;
    };
    // The first dash must add at least 0.8 m to plain walking. The factors 0.54 and 0.56 are the
    // half second of getWay plus a little for the press itself.
    const float way = getWay();
    EXPECT_GT(way, 0.54f * she->walkSpeed + 0.8f);
    EXPECT_GT(World::Find<Camera>()->fieldOfView, 55);  // the world rushes past
    // The second try comes too early and gives no more than walking. After another second the dash
    // is as long as the first.
    EXPECT_NEAR(getWay(), 0.56f * she->walkSpeed, 0.1f);
    Play(1);
    EXPECT_NEAR(getWay(), way, 0.1f);

    Play(1);
    keys.Press("V");
    // A dash that is cut off by switching her off must not go on when she comes back.
    player->object->SetActive(false);
    PlayFrame();
    player->object->SetActive(true);
    Play(0.3f);
    EXPECT_NEAR(she->velocity.z, she->walkSpeed, 0.01f);
}

TEST_F(Stance, LeansWhereNothingIsInTheWay)
{
    AddFloor();
    AddBox("wall", {-0.8f, 1, 0}, {1, 2, 1});
    AddPlayer();
    keys.Hold("Z");
    Play(0.5f);
    // The wall's near side is at x = -0.3, so she cannot lean that way at all, while the other
    // side is free.
    EXPECT_EQ(she->leanPos, 0);
    keys.LetGo("Z");
    keys.Hold("C");
    Play(0.5f);
    EXPECT_GT(she->leanPos, 0.3f);
    // C is still held, so it is the walking that straightens her up.
    keys.Hold("W");
    Play(0.5f);
    EXPECT_NEAR(she->leanPos, 0, 0.01f);
}
}  // namespace
