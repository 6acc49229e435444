/*
 * Checks how a walking person moves over slopes, steps, stairs and corners, and how it jumps and
 * crouches. Each test builds its ground from boxes, sets a speed with Walk or Jump, lets time pass
 * and compares the height of the feet with the height of the ground at that place. Tests that try
 * several shapes end the run after each, so that the next one begins in an empty world.
 */
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Walker.h"
#include "tests/engine/physics/PhysicsTest.h"

namespace
{
class WalkerTest : public PhysicsTest
{
protected:
    /// 1.8 m high, at the middle of the floor.
    Walker* AddWalker()
    {
        SceneObject* person = World::AddObject("person");
        person->SetPosition({0, 0.9f, 0});
        auto* capsule = person->AddComponent<CapsuleCollider>();
        capsule->SetRadius(0.3f);
        capsule->SetHeight(1.8f);
        person->AddComponent<Body>();
        return person->AddComponent<Walker>();
    }
    // The position is the middle of the capsule, 0.9 above its lower end at full height.
    static float FeetOf(const Walker& walker) { return walker.object->GetPosition().y - 0.9f; }
};

TEST_F(WalkerTest, ClimbsSlopesUpToItsLimit)
{
    struct Case
    {
        float angle;
        bool canClimb;
    };
    for (const auto& [angle, canClimb] : {Case{30, true}, Case{40, true}, Case{50, false}, Case{60, false}})
    {
        SCOPED_TRACE(angle);
        AddFloor();
        const glm::quat turn = RotationOf({0, 0, angle});
        // Placed so that the upper edge of its near end lies at (1, 0, 0) for any angle, and the
        // slope rises out of the floor there.
        AddBox("slope", glm::vec3(1, 0, 0) + turn * glm::vec3(10, -0.5f, 0), {20, 1, 10})->SetRotation(turn);
        Walker* walker = AddWalker();
        walker->Walk({4, 0, 0});
        Play(2);
        const float rise = std::tan(glm::radians(angle));
        // The ground at x is (x - 1) * tan(angle) high. The round end of the capsule keeps the
        // feet a little above it, at 40 degrees by 0.3 / cos(40) - 0.3 = 0.09, which the tolerance
        // allows for.
        EXPECT_NEAR(FeetOf(*walker), canClimb ? (walker->object->GetPosition().x - 1) * rise : 0, 0.15f);
        // Two seconds at 4 m/s are 8 m on flat ground, so a slope that can be climbed may hardly
        // slow the walker.
        EXPECT_EQ(walker->object->GetPosition().x > 7, canClimb);

        walker->Walk({0, 0, 0});
        PlayFrame();
        const glm::vec3 here = walker->object->GetPosition();
        Play(2);
        // Once it stops, it must not creep down the slope.
        EXPECT_LT(glm::distance(walker->object->GetPosition(), here), 0.01f);
        Loop::EndRun();
    }
}

TEST_F(WalkerTest, ClimbsLowStepsWithoutHopping)
{
    for (const float height : {0.05f, 0.15f, 0.28f, 0.4f})
    {
        SCOPED_TRACE(height);
        AddFloor();
        // The step begins at 11 - 10 = 1 and its top is at the given height.
        AddBox("step", {11, height / 2, 0}, {20, height, 10});
        Walker* walker = AddWalker();
        walker->Walk({4, 0, 0});
        float highest = 0;
        for (int step = 0; step < 50; ++step)
        {
            PlayFrame();
            // Looked at after every frame, since a short hop above the step would not show at the
            // end.
            highest = std::max(highest, FeetOf(*walker));
        }
        EXPECT_NEAR(highest, height < 0.3f ? height : 0, 0.04f);
        EXPECT_EQ(walker->object->GetPosition().x > 3, height < 0.3f);
        Loop::EndRun();
    }
}

/// Which may be beside a wall into which it walks as well.
TEST_F(WalkerTest, ClimbsStairsBesideAWall)
{
    AddFloor();
    AddBox("wall", {0, 1, 1.3f}, {60, 2, 1});
    // Each step begins 0.3 further on and is 0.2 higher than the last. The fourth begins at x =
    // 1.9 with its top at 0.8.
    for (int step = 0; step < 4; ++step)
        AddBox("step", {11 + step * 0.3f, step * 0.2f + 0.1f, 0}, {20, 0.2f, 5});
    Walker* walker = AddWalker();
    // Half of the speed goes into the wall, whose face is at z = 0.8. The other half has to carry
    // the walker 1.9 m and more up the stairs in 1.5 s.
    walker->Walk({2.5f, 0, 2.5f});
    Play(1.5f);
    EXPECT_NEAR(FeetOf(*walker), 0.8f, 0.04f);
}

TEST_F(WalkerTest, StandsStillInEveryCorner)
{
    for (const float angle : {60.0f, 90.0f, 120.0f, 150.0f})  // between its walls
        for (const float way : {0.0f, 10.0f})
        {
            SCOPED_TRACE(angle);
            AddFloor();
            for (const float side : {-1.0f, 1.0f})
            {
                // The two walls cross at the origin, each turned by half the angle, and the walker
                // comes from -z into the corner between them.
                const glm::quat turn = RotationOf({0, side * angle / 2, 0});
                AddBox("wall", {0, 1, 0}, {0.1f, 2, 8})->SetRotation(turn);
            }
            Walker* walker = AddWalker();
            walker->object->SetPosition({0, 0.9f, -2.5f});
            walker->Walk(RotationOf({0, way, 0}) * glm::vec3(0, 0, 4.8f));
            Play(3);
            const glm::vec3 here = walker->object->GetPosition();
            // Looks at ten frames one by one, so that trembling to and fro is noticed as well as
            // drifting.
            for (int step = 0; step < 10; ++step, PlayFrame())
                EXPECT_LT(glm::distance(walker->object->GetPosition(), here), 0.001f);
            Loop::EndRun();
        }
}

TEST_F(WalkerTest, JumpsAndCrouches)
{
    AddFloor();
    Walker* walker = AddWalker();
    Play(0.1f);
    EXPECT_TRUE(walker->IsGrounded());
    walker->Jump(4);
    Play(0.3f);
    EXPECT_FALSE(walker->IsGrounded());
    Play(0.1f);
    // After 0.3 + 0.1 s, a jump at 4 m/s has risen 1.6 - 0.78 = 0.82 m.
    EXPECT_NEAR(FeetOf(*walker), 4 * 0.4f - 0.5f * 9.81f * 0.16f, 0.06f);
    Play(1);
    EXPECT_TRUE(walker->IsGrounded());
    walker->object->GetComponent<CapsuleCollider>()->SetHeight(1);
    Play(1);
    // The middle of a capsule 1 m high is at 0.5, where FeetOf, which reckons with 0.9, gives
    // -0.4.
    EXPECT_NEAR(FeetOf(*walker) + 0.4f, 0, 0.02f);
}

TEST_F(WalkerTest, SlidesDownWhatIsTooSteepToStandOnAndSomeWayOn)
{
    AddFloor();
    AddBox("slope", {-0.5f, 0, 0}, {10, 1, 10})->SetAngles({0, 0, -50});  // its foot is at 0.15
    Walker* walker = AddWalker();
    walker->object->SetPosition({-3, 4.5f, 0});
    // As long as it is above the slope it slides, and may not count as standing.
    while (walker->object->GetPosition().x < 0)
    {
        PlayFrame();
        EXPECT_FALSE(walker->IsGrounded());
    }
    Play(2);
    EXPECT_TRUE(walker->IsGrounded());
    // The foot of the slope is at 0.15, so it slides on for about 1.5 m before it comes to rest.
    EXPECT_NEAR(walker->object->GetPosition().x, 1.7f, 0.5f);
    EXPECT_LT(glm::length(walker->object->GetComponent<Body>()->GetVelocity()), 0.01f);
}

TEST_F(WalkerTest, JumpsOutOfAGapBetweenSteepSlopes)
{
    for (const float side : {-1.0f, 1.0f})
        AddBox("slope", {side * 1.3f, 0, 0}, {2, 2, 10})->SetAngles({0, 0, side * 60});
    Walker* walker = AddWalker();
    walker->object->SetPosition({0, 2.5f, 0});
    Play(2);
    // Each side is too steep to stand on by itself, but held between both the walker counts as
    // standing and can jump.
    EXPECT_TRUE(walker->IsGrounded());
    const float caught = FeetOf(*walker);
    walker->Jump(5);
    Play(0.4f);
    // A free jump at 5 m/s would rise 2 - 0.78 = 1.22 m in this time. The slopes may take some of
    // that.
    EXPECT_GT(FeetOf(*walker), caught + 0.8f);
}
}  // namespace
