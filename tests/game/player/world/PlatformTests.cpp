/*
 * Checks two kinds of platform: those that move or turn by the game's clock, and those that push
 * the player when she enters. For the first, the tests wait for a moment of the clock and compare
 * the place with the expected one. For the second, Enter() takes the player out and in again and
 * returns the speed she gained. Her gravity is off, so that speed comes from the platform alone.
 */
#include "game/player/world/AddForcePlatform.h"
#include "game/player/world/MovingPlatform.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "tests/game/player/StillPlayer.h"

#include <cmath>

namespace
{
class Platforms : public PhysicsTest
{
protected:
    /// All platforms follow the clock of the game, which other tests have moved.
    void PlayUntilClockIs(double seconds, double round)
    {
        // Stops within 0.01 of the wanted moment of a round. With seconds 1 and round 4, a clock
        // of 8.995 gives 12.005, which leaves 0.005 and ends the wait; 9.5 leaves 0.51 and goes
        // on. Adding the round keeps the value above zero when the clock is still below the wanted
        // second.
        while (std::fmod(Time::Now() - seconds + round + 0.01, round) > 0.02)
            PlayFrame();
    }
};

TEST_F(Platforms, GoToAndFroAndRestAtTheEnds)
{
    SceneObject* raft = AddBox("raft", {1, 2, 3});
    raft->AddComponent<Body>();
    auto* platform = raft->AddComponent<MovingPlatform>();
    platform->speed = 2;
    platform->moveOffset = {4, 0, 0};

    struct Case
    {
        double seconds;
        float share;
    };
    // At speed 2 the 4 units take 2 seconds each way, so a round is 4. The share is (1 - cos(pi *
    // seconds / 2)) / 2, slow at both ends: after 0.5 seconds 0.1464, which puts the raft at 1 + 4
    // * 0.1464 = 1.586.
    constexpr Case cases[] = {{0.5, 0.1464f}, {1, 0.5f}, {2, 1}, {3, 0.5f}, {3.5, 0.1464f}, {4, 0}};
    PlayUntilClockIs(0, 4);
    for (const auto& [seconds, share] : cases)
    {
        SCOPED_TRACE(seconds);
        PlayUntilClockIs(seconds, 4);
        EXPECT_NEAR(raft->GetPosition().x, 1 + 4 * share, 0.04f);
        EXPECT_EQ(glm::vec2(raft->GetPosition().y, raft->GetPosition().z), glm::vec2(2, 3));
    }
}

TEST_F(Platforms, TurnWithoutGoingAnywhere)
{
    SceneObject* carousel = AddBox("carousel", {1, 2, 3});
    carousel->AddComponent<Body>();
    auto* platform = carousel->AddComponent<MovingPlatform>();
    // Without speed there is no time for the way, so the offset must not move it at all, while it
    // turns 90 * 1.5 = 135 degrees.
    platform->moveOffset = {4, 0, 0};  // but no speed
    platform->rotate = {0, 90, 0};
    Play(1.5f);
    EXPECT_NEAR(carousel->GetAngles().y, 135, 0.1f);
    EXPECT_EQ(carousel->GetPosition(), glm::vec3(1, 2, 3));
}

class PlatformPushes : public PhysicsTest
{
protected:
    PlatformPushes()
    {
        SceneObject* mat = AddBox("mat", {0, 0, 0});
        // Turns the mat's own +z to the world's +x, to show that the force is meant in the
        // platform's directions.
        mat->SetAngles({0, 90, 0});
        mat->GetComponent<Collider>()->isTrigger = true;
        platform = mat->AddComponent<AddForcePlatform>();
        platform->mode = PushKind::VelocityChange;
        platform->force = {0, 0, 0.5f};  // so to +x
        platform->OnAddForce.Add(platform, [this] { ++told; });
        player.SetKinematic(false);
        player.SetGravity(false);
    }

    /// What the platform adds to her speed until she has been inside for so long.
    glm::vec3 Enter(glm::vec3 velocity, float seconds)
    {
        player.object->SetPosition({0, 0, 5});
        // Lets the platform notice that she is outside; otherwise coming back would not be a new
        // entry.
        PlayFrame();
        player.object->SetPosition({0, 0, 0});
        player.SetVelocity(velocity);
        Play(seconds);
        return player.GetVelocity() - velocity;
    }

    AddForcePlatform* platform;
    Body& player = *AddStillPlayer()->object->GetComponent<Body>();
    int told = 0;
};

TEST_F(PlatformPushes, ComeOnceWithEachEntry)
{
    EXPECT_NEAR(Enter({0, 0, 0}, 0.3f).x, 0.5f, 0.001f);
    EXPECT_EQ(told, 1);
    EXPECT_NEAR(Enter({0, 0, 0}, 0.02f).x, 0.5f, 0.001f);
    EXPECT_EQ(told, 2);

    SceneObject* ball = AddBox("ball", {0, 0, 0}, glm::vec3(0.1f));
    ball->AddComponent<Body>()->SetGravity(false);
    Play(0.1f);
    EXPECT_EQ(told, 2);  // they are for the player only
}

TEST_F(PlatformPushes, GrowWhileSheStaysInside)
{
    platform->mode = PushKind::Acceleration;
    platform->continuous = true;
    platform->smoothSpeed = 5;
    const float early = Enter({0, 0, 0}, 0.1f).x, late = Enter({0, 0, 0}, 0.4f).x;
    // The push grows to its full strength in 1 / 5 = 0.2 seconds. After 0.1 it has reached half,
    // on average a quarter: 0.5 * 0.1 * 0.25 = 0.0125. After 0.4 the growing part counts as 0.1
    // seconds and the rest as 0.2, which makes 0.15.
    EXPECT_NEAR(early, 0.5f * 0.1f * 0.25f, 0.01f);
    EXPECT_NEAR(late, 0.5f * (0.1f + 0.2f), 0.01f);
    // One for each of the two entries: a lasting push is also told of just once.
    EXPECT_EQ(told, 2);
}

TEST_F(PlatformPushes, MayHelpOnlyWhoGoesTheirWay)
{
    struct Case
    {
        glm::vec3 velocity;
        bool isPushed;
    };
    // The angle to +x decides: (1, 0, 1) is 45 degrees off and is helped, (0.5, 0, 1) is 63 off
    // and is not. Who stands still has no direction that could be wrong.
    const Case cases[] = {
        {{0, 0, 0}, true}, {{1, 0, 0}, true}, {{0.5f, 0, 1}, false}, {{1, 0, 1}, true}, {{-1, 0, 0}, false}};
    platform->matchDirection = true;
    platform->matchMaxAngle = 60;
    for (const bool isContinuous : {false, true})
        for (const auto& [velocity, isPushed] : cases)
        {
            SCOPED_TRACE(velocity.x);
            platform->continuous = isContinuous;
            EXPECT_EQ(Enter(velocity, 0.06f).x > 0, isPushed);
        }
}
}  // namespace
