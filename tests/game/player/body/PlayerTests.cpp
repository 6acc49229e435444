/*
 * Checks who may move the player and where she ends up: locks on her control, teleports, the
 * height of her eyes and falls out of the world. Control is shared by all through static calls,
 * while places are read from the player's object, capsule and view.
 */
#include "tests/game/player/body/PlayerTest.h"

using glm::vec3;

namespace
{
TEST_F(PlayerTest, MovesOnlyWithoutLocks)
{
    AddFloor();
    AddPlayer();
    keys.Hold("W");
    Play(0.5f);
    Player::SetControl(false);
    Player::SetControl(false);
    // Locks are counted: two taken and one given back leave one, so she stays put although W is
    // still held.
    Player::SetControl(true);
    const vec3 place = GetFeet();
    Play(1);
    EXPECT_LT(glm::distance(GetFeet(), place), 0.06f);
    Player::SetControl(true);
    Player::SetControl(true);  // one too many does no harm
    // Had the surplus call counted below zero, this one would only bring the count back to zero
    // and she could still move.
    Player::SetControl(false);
    EXPECT_FALSE(Player::CanControl());
    Player::SetControl(true);
    Play(1);
    EXPECT_GT(GetFeet().z, place.z + 2);
}

TEST_F(PlayerTest, GetsControlAlsoIfSheWasSwitchedOffMeanwhile)
{
    AddFloor();
    // AddPlayer would wait until she has control, and this test needs the moment before.
    player = World::Instantiate(*World::GetTemplate("Player"))->GetComponent<Player>();
    Play(0.1f);
    EXPECT_FALSE(Player::CanControl());
    EXPECT_FALSE(player->smoothLook->smooth);
    player->object->SetActive(false);
    Play(2);
    EXPECT_TRUE(Player::CanControl());
    EXPECT_TRUE(player->smoothLook->smooth);
}

TEST_F(PlayerTest, IsPutElsewhereWhileTheGameStandsStill)
{
    AddFloor();
    AddPlayer();
    Time::scale = 0;
    const vec3 there(5, 0.785f, 3);
    player->Teleport(there, RotationOf({30, 90, 0}));
    PlayFrame();
    EXPECT_EQ(player->object->GetPosition(), there);
    EXPECT_NEAR(player->smoothLook->object->GetAngles().y, 90, 0.01f);
    Time::scale = 1;
    // Once time runs again, nothing may pull her back to where she stood before.
    Play(0.5f);
    EXPECT_LT(glm::distance(player->object->GetPosition(), there), 0.01f);
}

TEST_F(PlayerTest, LooksOutOfHerHeadAtEverySize)
{
    for (const float scale : {0.7f, 1.4f})
    {
        AddFloor();
        AddPlayer();
        player->object->SetLocalScale(vec3(scale));
        // The first distance is for standing. The key at the end of that pass makes her crouch for
        // the second. At a scale of 0.7 the eyes are 0.7 * 0.135 = 0.0945 m below the top.
        for (const float below : {0.135f, 0.125f})  // the top of her head
        {
            Play(1);
            const float top = she->capsule->GetBounds().high.y;
            EXPECT_NEAR(player->smoothLook->object->GetPosition().y, top - below * scale, 0.01f);
            keys.Press("Left Ctrl");
        }
        Clear();
    }
}

TEST_F(PlayerTest, ComesBackToTheGroundWhenSheFallsOutOfTheWorld)
{
    AddBox("island", {0, -0.5f, 0}, {4, 1, 4});
    AddPlayer();
    Play(1);
    keys.Hold("W");
    Play(1);
    keys.LetGo("W");
    // The island ends at z = 2, and she has walked over its edge.
    EXPECT_LT(GetFeet().y, 0);
    Play(3);
    EXPECT_TRUE(she->grounded);
    EXPECT_NEAR(GetFeet().y, 0, 0.02f);
}
}  // namespace
