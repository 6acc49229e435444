/*
 * Moves the player over small courses built for each case and checks speed, smoothness, landings,
 * pushes and kicks. Where a test has several cases, each builds its solids, adds a player, plays
 * and then calls Clear, so that nothing is carried into the next. Speeds are compared with her own
 * walkSpeed and heights with the lowest point of her capsule.
 */
#include "engine/physics/Body.h"
#include "tests/game/player/body/PlayerTest.h"

using glm::vec3;

namespace
{
using OnFoot = PlayerTest;

TEST_F(OnFoot, HasASpeedForEachWay)
{
    struct Case
    {
        std::vector<std::string> keys;
        vec3 velocity;  // of one who walks at 1 m/s
    };
    // Two keys together make her no faster: 0.7071 each way gives a length of 1.
    const Case cases[] = {
        {{"W"}, {0, 0, 1}},     {{"W", "D"}, {0.7071f, 0, 0.7071f}}, {{"A"}, {-0.8f, 0, 0}},
        {{"S"}, {0, 0, -0.6f}}, {{"Left Alt", "W"}, {0, 0, 0.55f}},  {{"Left Ctrl", "W"}, {0, 0, 0.55f}}};
    for (const auto& [held, velocity] : cases)
    {
        SCOPED_TRACE(held.front() + " " + held.back());
        AddFloor();
        AddPlayer();
        for (const std::string& key : held)
            keys.Hold(key);
        Play(1);
        EXPECT_LT(glm::distance(she->velocity, velocity * she->walkSpeed), 0.02f);

        for (const std::string& key : held)
            keys.LetGo(key);
        Play(0.2f);
        EXPECT_LT(glm::length(she->velocity), 0.01f);
        Clear();
    }
}

TEST_F(OnFoot, IsSmoothOverTilesAlongWallsAndOnStairs)
{
    const auto addTiles = [this]
    {
        // Three columns and 20 rows with their tops at y = 0. The division is one of whole
        // numbers, so tile 7 is in column 1 and row 2, at x = 0.1 and z = 1.
        for (int i = 0; i < 60; ++i)
            AddBox("tile", {i % 3 * 0.5f - 0.4f, -0.5f, i / 3 * 0.5f}, {0.5f, 1, 0.5f});
    };
    const auto addWall = [this]
    {
        AddFloor();
        // The blocks form one flat side at x = 0.35, with a joint every half metre on which she
        // could catch.
        for (int i = 0; i < 20; ++i)
            AddBox("wall", {0.6f, 1, i * 0.5f}, {0.5f, 2, 0.5f});
    };
    const auto addStairs = [this]
    {
        AddFloor();
        for (int i = 0; i < 10; ++i)
        {
            // Up and down again: i = 1 gives 0.18 m, i = 5 the top of 0.9 m and i = 9 again 0.18
            // m.
            const float height = 0.18f * (5 - std::abs(i - 5));
            AddBox("step", {0, height / 2, 1 + i * 0.3f}, {2, height, 0.3f});
        }
    };
    struct Case
    {
        std::string name;
        std::function<void()> build;
        float yaw;
        float rise, change;  // the most that height and speed may differ from step to step
    };
    const Case cases[] = {{"tiles", addTiles, 3, 0.001f, 0.01f},
                          {"wall", addWall, 20, 0.001f, 0.2f},
                          {"stairs", addStairs, 0, 0.065f, 1}};
    for (const auto& [name, build, yaw, rise, change] : cases)
    {
        SCOPED_TRACE(name);
        build();
        AddPlayer();
        Look(0, yaw);
        keys.Hold("W");
        // She gets up to speed first, as the bounds are meant for steady walking.
        Play(0.4f);
        float height = GetFeet().y, speed = she->velocity.z;
        for (int step = 0; step < 80; ++step)
        {
            PlayFrame();
            EXPECT_TRUE(she->grounded);
            EXPECT_NEAR(std::exchange(height, GetFeet().y), height, rise);
            EXPECT_NEAR(std::exchange(speed, she->velocity.z), speed, change);
        }
        // Somebody who got stuck would be even in height and speed too, so the distance has to be
        // checked as well.
        EXPECT_GT(GetFeet().z, 1.7f * she->walkSpeed);
        Clear();
    }
}

TEST_F(OnFoot, TellsOfLandingsAndOfWhatHurts)
{
    struct Case
    {
        float height;
        int landings, damage;
    };
    // A landing is told of from somewhere between 1.9 and 2.2 m, and it hurts from somewhere
    // between 5.4 and 5.7 m.
    for (const auto& [height, landings, damage] :
         {Case{1.9f, 0, 0}, Case{2.2f, 1, 0}, Case{5.4f, 1, 0}, Case{5.7f, 1, 11}})
    {
        SCOPED_TRACE(height);
        AddFloor();
        AddPlayer();
        int landed = 0, hurt = 0;
        // Listening starts after AddPlayer, whose half second lets her settle on the floor, so
        // only the fall below is counted. Both counters live for one round, and Clear ends the run
        // before they go.
        she->OnLand.Add(she, [&] { ++landed; });
        she->OnFallDamage.Add(she, [&](int points) { hurt += points; });
        player->Teleport({0, height + 0.785f, 0});
        Play(2);
        EXPECT_EQ(landed, landings);
        EXPECT_EQ(hurt, damage);
        Clear();
    }
}

TEST_F(OnFoot, GoesWithWhatCarriesHerAndWithWhatPushesHer)
{
    AddFloor();
    SceneObject* raft = AddBox("raft", {0, 0.1f, 0}, {3, 0.2f, 3});
    auto* body = raft->AddComponent<Body>();
    body->SetKinematic(true);
    AddPlayer({0, 0.2f, 0});
    for (int step = 1; step <= 100; ++step)
    {
        // In 100 steps of 0.02 m the raft goes 2 m. No key is held, so whatever way she makes
        // comes from the raft.
        body->MoveTo({step * 0.02f, 0.1f, 0});
        PlayFrame();
    }
    EXPECT_NEAR(GetFeet().x, 2, 0.1f);

    auto* own = player->object->GetComponent<Body>();
    // At 4 m/s she would be 0.8 m ahead after 0.2 s, so the 0.5 m asked for below leaves room for
    // some braking.
    own->Push({0, 6, 4}, PushKind::VelocityChange);
    Play(0.2f);
    EXPECT_GT(GetFeet().y, 0.8f);
    EXPECT_GT(GetFeet().z, 0.5f);
    Play(2);
    EXPECT_TRUE(she->grounded);
    EXPECT_LT(glm::length(she->velocity), 0.01f);
}

TEST_F(OnFoot, KicksABallInsteadOfSteppingOnIt)
{
    AddFloor();
    AddPlayer();
    SceneObject* ball = World::Instantiate(*World::GetTemplate("Ball"), {.position = vec3(0, 0, 0.6f)});
    keys.Hold("W");
    // Each pass checks before it plays a frame. Even a short climb onto the ball would lift her
    // feet above 2 cm.
    for (int step = 0; step < 50; ++step, PlayFrame())
        EXPECT_LT(GetFeet().y, 0.02f);
    EXPECT_GT(ball->GetPosition().z, GetFeet().z + 0.2f);
}
}  // namespace
