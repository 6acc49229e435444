/*
 * Plays scenes with moving bodies and compares the outcome with what mechanics predicts, within
 * small margins. Objects get colliders and a Body, are pushed, dropped or carried, and are read
 * again after some seconds. Two small components, Lift and Raft, move kinematic bodies from within
 * the physics step, and Witness records collisions. Tests that run several scenes clear up between
 * them with Destroy or Loop::EndRun.
 */
#include "engine/physics/BallCollider.h"
#include "engine/physics/Body.h"
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Physics.h"
#include "tests/engine/physics/PhysicsTest.h"

#include <cmath>

namespace
{
class BodyTest : public PhysicsTest
{
protected:
    Body* AddBall(glm::vec3 position)
    {
        SceneObject* ball = World::AddObject("ball");
        ball->SetPosition(position);
        ball->AddComponent<BallCollider>()->SetRadius(0.12f);
        return ball->AddComponent<Body>();
    }
};

TEST_F(BodyTest, ABallFallsRollsAndComesToRest)
{
    SceneObject* floor = AddFloor();
    Body* ball = AddBall({0, 2, 0});
    ball->SetVelocity({1, 0, 0});
    Play(0.5f);
    // Free fall from 2 m: half of 9.81 times 0.5 squared is 1.23 m, so the ball is at about 0.77.
    EXPECT_NEAR(ball->object->GetPosition().y, 2 - 0.5f * 9.81f * 0.25f, 0.06f);
    Play(2);
    EXPECT_NEAR(ball->object->GetPosition().y, 0.12f, 0.005f);
    // The point of the ball that touches the floor. Its speed joins the ball's motion and its
    // spin, which cancel each other out when it rolls.
    const glm::vec3 below = ball->object->GetPosition() - glm::vec3(0, 0.12f, 0);
    EXPECT_NEAR(ball->GetVelocityAt(below).x, 0, 0.02f);  // rolls without slipping
    EXPECT_GT(ball->GetVelocity().x, 0.3f);
    Play(20);
    EXPECT_TRUE(ball->IsAsleep());
    EXPECT_NEAR(ball->object->GetPosition().y, 0.12f, 0.005f);

    // The ball is asleep by now, so taking away its floor has to wake it, or it would hang in the
    // air.
    World::Destroy(floor);
    Play(0.5f);
    EXPECT_LT(ball->object->GetPosition().y, -0.5f);
}

// The places must be equal to the last bit. A difference in the order in which bodies or contacts
// are handled would soon show in a heap of 30.
TEST_F(BodyTest, TwoRunsAreExactlyTheSame)
{
    const auto run = [this]
    {
        AddFloor();
        std::vector<Body*> things;
        for (int i = 0; i < 30; ++i)
        {
            const glm::vec3 place(Chance::Number(-0.5f, 0.5f), 1 + i * 0.3f, Chance::Number(-0.5f, 0.5f));
            things.push_back(i % 2 ? AddBall(place) : AddBox("box", place, glm::vec3(0.3f))->AddComponent<Body>());
        }
        Play(4);
        std::vector<glm::vec3> places;
        for (const Body* thing : things)
            places.push_back(thing->object->GetPosition());
        // The places are copied out as values first, so nothing after this touches the bodies of
        // the finished run.
        Loop::EndRun();
        return places;
    };
    const std::vector<glm::vec3> first = run();
    // The second run has to draw the same random places as the first, which holds as long as the
    // test itself begins with seed 1.
    Chance::Seed(1);
    EXPECT_EQ(run(), first);
}

TEST_F(BodyTest, PushesActAsTheirKindSays)
{
    struct Case
    {
        PushKind kind;
        float speed;  // of two kilograms after a push of ten in one step
    };
    // A step lasts 0.02 s. A force of 10 on 2 kg gives 10 / 2 * 0.02 = 0.1, an acceleration 10 *
    // 0.02 = 0.2 whatever the mass, an impulse 10 / 2 = 5, and a change of velocity the full 10.
    const Case cases[] = {{PushKind::Force, 0.1f},
                          {PushKind::Acceleration, 0.2f},
                          {PushKind::Impulse, 5},
                          {PushKind::VelocityChange, 10}};
    for (const auto& [kind, speed] : cases)
    {
        SCOPED_TRACE(static_cast<int>(kind));
        Body* ball = AddBall({0, 0, 0});
        ball->SetGravity(false);
        ball->SetMass(2);
        ball->Push({10, 0, 0}, kind);
        PlayFrame();
        EXPECT_NEAR(ball->GetVelocity().x, speed, 0.0001f);
        World::Destroy(ball->object);
        PlayFrame();
    }
}

TEST_F(BodyTest, SeveralCollidersMoveAsOne)
{
    AddFloor();
    SceneObject* barbell = AddBox("barbell", {0, 2, 0}, glm::vec3(0.2f));
    SceneObject* other = AddBox("other", {1, 2, 0}, glm::vec3(0.2f));
    // Only the parent gets a Body. The child keeps its place in the world and its collider becomes
    // part of that body.
    other->SetParent(barbell);
    barbell->AddComponent<Body>();
    Play(2);
    EXPECT_NEAR(barbell->GetPosition().y, 0.1f, 0.01f);
    EXPECT_NEAR(other->GetPosition().y, 0.1f, 0.01f);
    const std::optional<Hit> hit = Physics::CastRay(other->GetPosition() + glm::vec3(0, 1, 0), {0, -1, 0}, 2);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->object, other);
    // A hit names both: the object whose collider was struck and the one whose body it belongs to.
    EXPECT_EQ(hit->bodyObject, barbell);

    // Moves a collider within a body that has come to rest. The boxes are now joined at 45
    // degrees, so the body tips until both lie on an edge, and half the diagonal of a 0.2 m box is
    // 0.14.
    other->SetLocalPosition({1, 1, 0});
    Play(2);
    EXPECT_NEAR(other->GetPosition().y, 0.14f, 0.01f);  // it has tipped over, onto an edge
    other->SetActive(false);
    // No step is played in between, so switching off has to take the collider out of queries at
    // once.
    EXPECT_EQ(Physics::FindInBall(other->GetPosition(), 0.05f).size(), 0);
}

/// Goes to and fro.
struct Lift : Component
{
    // Follows a cosine, so it starts without a jolt: at 0 s it is at start, and after about 3.14 s
    // at start + way. With a way of 4 m the speed is 2 * sin(seconds).
    void OnPhysicsStep() override
    {
        seconds += Time::PhysicsStep;
        object->GetComponent<Body>()->MoveTo(start + way * (1 - std::cos(seconds)) * 0.5f);
    }
    glm::vec3 start{0}, way{0};
    float seconds = 0;
};

// The platform accelerates by at most 2 m/s², far less than gravity, so the cup need not lift off
// on the way down. Sideways, friction has to carry it along.
TEST_F(BodyTest, APlatformTakesAlongWhatStandsOnIt)
{
    for (const glm::vec3 way : {glm::vec3(4, 0, 0), glm::vec3(0, 4, 0)})
    {
        SceneObject* platform = AddBox("platform", {0, 0, 0}, {2, 1, 2});
        platform->AddComponent<Body>()->SetKinematic(true);
        platform->AddComponent<Lift>()->way = way;
        SceneObject* cup = AddBox("cup", {0.5f, 0.6f, 0}, glm::vec3(0.2f));
        cup->AddComponent<Body>();
        for (int second = 0; second < 6; ++second)
        {
            Play(1);
            const glm::vec3 place = cup->GetPosition() - platform->GetPosition();
            EXPECT_NEAR(glm::distance(place, glm::vec3(0.5f, 0.6f, 0)), 0, 0.03f) << second;
        }
        EXPECT_NEAR(glm::length(platform->GetComponent<Body>()->GetVelocity()), 2 * std::abs(std::sin(6.0f)), 0.03f);
        Loop::EndRun();
    }
}

// Covers the ways a value that is not a number can get in: at creation, by a later move and
// through a velocity.
TEST_F(BodyTest, WhatIsPutNowhereDisturbsNobodyAndCanComeBack)
{
    const float nan = std::nanf("");
    AddFloor();
    Body* ball = AddBall({0, 1, 0});
    Body* thrown = AddBall({2, 1, 0});
    SceneObject* box = AddBox("box", {nan, 0, 0});
    Body* lost = AddBall({0, nan, 0});
    Play(0.1f);
    ball->object->SetPosition({0, nan, 0});
    thrown->SetVelocity({nan, 0, 0});
    Play(2);
    // Both balls lie on the floor as if the bad values had never been set.
    for (const Body* body : {ball, thrown})
        EXPECT_NEAR(body->object->GetPosition().y, 0.12f, 0.01f);

    box->SetPosition({5, 0.5f, 0});
    lost->object->SetPosition({5, 2, 0});
    Play(2);
    // The box and the ball work again once they get proper places: the ball, of radius 0.12, lands
    // on the box, whose top is at 1.
    EXPECT_NEAR(lost->object->GetPosition().y, 1.12f, 0.01f);
}

struct Witness : Component, CollisionListener
{
    // Keeps copies, so the collisions can be examined after the call is over.
    void OnCollisionEnter(const Collision& collision) override { collisions.push_back(collision); }
    void OnCollisionExit(Collider&) override { ++exits; }
    std::vector<Collision> collisions;
    int exits = 0;
};

TEST_F(BodyTest, BothSidesHearOfACollision)
{
    SceneObject* wall = AddBox("wall", {2, 0, 0});
    Witness* wallWitness = wall->AddComponent<Witness>();
    Body* ball = AddBall({0, 0, 0});
    Witness* ballWitness = ball->object->AddComponent<Witness>();
    ball->SetGravity(false);
    ball->object->GetComponent<Collider>()->bounce = 0.5f;
    ball->SetVelocity({5, 0, 0});
    Play(1);
    ASSERT_EQ(wallWitness->collisions.size(), 1);
    ASSERT_EQ(ballWitness->collisions.size(), 1);
    const Collision& hit = ballWitness->collisions[0];
    EXPECT_EQ(hit.other->object, wall);
    // The wall's near face is at x = 1.5. The speed reported is the one before the bounce, 5, and
    // a bounce of 0.5 on the ball alone sends it back at half of that.
    EXPECT_NEAR(hit.point.x, 1.5f, 0.1f);
    EXPECT_NEAR(hit.speed, 5, 0.001f);
    EXPECT_NEAR(ball->GetVelocity().x, -2.5f, 0.3f);
    EXPECT_EQ(wallWitness->exits + ballWitness->exits, 2);
}

TEST_F(BodyTest, ASmoothOneMovesEvenlyAtAnyFrameRate)
{
    Body* ball = AddBall({0, 0, 0});
    ball->SetGravity(false);
    ball->isSmooth = true;
    ball->SetVelocity({5, 0, 0});
    Play(0.1f);
    for (int frame = 0; frame < 20; ++frame)
    {
        const float before = ball->object->GetPosition().x;
        // A frame of 0.007 s is shorter than a physics step of 0.02 s, so many frames contain no
        // step at all. The position shown must still advance by 0.035 m in each.
        Loop::RunFrame(0.007f);
        EXPECT_NEAR(ball->object->GetPosition().x - before, 5 * 0.007f, 0.0001f);
        ball->object->SetAngles({0, frame * 10.0f, 0});  // who looks around does not stop it
    }
}

/// Sent 0.1 m a step, for ever.
struct Raft : Component
{
    // 0.1 m in a step of 0.02 s is 5 m/s, the speed the test below expects.
    void OnPhysicsStep() override { object->GetComponent<Body>()->MoveTo({goal += 0.1f, 0, 0}); }
    float goal = 0;
};

TEST_F(BodyTest, ASmoothKinematicOneDoesToo)
{
    SceneObject* raft = AddBox("raft", {0, 0, 0});
    auto* body = raft->AddComponent<Body>();
    body->SetKinematic(true);
    body->isSmooth = true;
    raft->AddComponent<Raft>();
    Play(0.1f);
    for (int frame = 0; frame < 20; ++frame)
    {
        const float before = raft->GetPosition().x;
        Loop::RunFrame(0.007f);
        EXPECT_NEAR(raft->GetPosition().x - before, 5 * 0.007f, 0.0001f);
        // The position shown is smoothed between steps, but the collider must already be where the
        // last step sent it: half a metre to each side of the goal.
        const float goal = raft->GetComponent<Raft>()->goal;  // what it meets is not deceived
        EXPECT_NEAR(raft->GetComponent<Collider>()->GetBounds().low.x, goal - 0.5f, 0.0001f);
    }
}
}  // namespace
