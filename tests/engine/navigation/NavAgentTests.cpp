/*
 * Lets agents walk over a small floor and checks where they are after a given time. A test places
 * obstacles and walkers, sets a destination, plays seconds or single frames, and then reads
 * position, velocity and HasArrived. Most expected numbers follow from a walking speed of 1.4 m/s
 * and frames of a fiftieth of a second, so a change of either moves many limits. Obstacles, other
 * agents, a physical player and code that moves the agent itself are tried in turn.
 */
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/StandsInTheWay.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Walker.h"
#include "engine/tween/Tween.h"
#include "tests/engine/navigation/FloorTest.h"

#include <glm/glm.hpp>

using glm::vec3;

namespace
{
// Distance on the ground alone. The middle of a chair is 0.25 m above the floor, which would
// otherwise add to each measurement.
float AwayFromAbove(vec3 a, vec3 b) { return glm::distance(glm::vec2(a.x, a.z), glm::vec2(b.x, b.z)); }

class NavAgentTest : public FloorTest
{
protected:
    // The place is set before the agent is added, so the agent never exists at another spot.
    static NavAgent* AddWalker(float x, float z)
    {
        SceneObject* walker = World::AddObject("walker");
        walker->SetPosition({x, FloorHeight, z});
        return walker->AddComponent<NavAgent>();
    }
};

// The chair appears only after a second, when a path has been chosen and is being walked, so the
// agent has to change a path it already follows.
TEST_F(NavAgentTest, LeadsAroundAChairThatIsPlacedInTheWay)
{
    NavAgent* walker = AddWalker(-4, 0);
    const vec3 destination(4, FloorHeight, 0);
    walker->SetDestination(destination);
    Play(1);
    EXPECT_NEAR(walker->GetVelocity().x, 1.4f, 0.01f);
    // At 90 degrees it looks along positive x, the way it walks.
    EXPECT_NEAR(walker->object->GetAngles().y, 90, 1);

    const SceneObject* chair = AddChair(0, 0);
    float nearest = 10;
    // 300 frames are 6 s. About 6.6 m are left after the first second, which take 4.7 s at 1.4
    // m/s, so there is time for the detour.
    for (int frame = 0; frame < 300 && !walker->HasArrived(); ++frame)
    {
        PlayFrame();
        nearest = std::min(nearest, AwayFromAbove(walker->object->GetPosition(), chair->GetPosition()));
        EXPECT_FLOAT_EQ(walker->object->GetPosition().y, FloorHeight);
    }
    // The chair reaches 0.2 m from its middle to each side, so 0.38 keeps the walker's middle at
    // least 0.18 m off the side it passes.
    EXPECT_GT(nearest, 0.38f);
    EXPECT_LT(glm::distance(walker->object->GetPosition(), destination), 0.05f);
}

TEST_F(NavAgentTest, StepsOutOfFurnitureThatIsPutOnIt)
{
    NavAgent* walker = AddWalker(-2, 0);
    walker->SetDestination({2, FloorHeight, 0});
    Play(1);
    // The chair is 0.4 m wide and its middle is 0.1 m off in both directions, so the walker's
    // middle is now inside it.
    AddChair(walker->object->GetPosition().x + 0.1f, 0.1f);
    for (int frame = 0; frame < 200; ++frame)
    {
        PlayFrame();
        // Getting free has to happen at walking pace: a jump out of the chair would show as a
        // higher speed.
        EXPECT_LT(glm::length(walker->GetVelocity()), 1.41f);
    }
    EXPECT_TRUE(walker->HasArrived());
}

// The agent's own object is a solid box on the furniture layer, which would block the very spot it
// stands on if it counted as an obstacle for itself.
TEST_F(NavAgentTest, IsNotInItsOwnWay)
{
    SceneObject* const walker = AddChair(-2, 0);  // others walk round it
    auto* const agent = walker->AddComponent<NavAgent>();
    agent->SetDestination({2, FloorHeight, 0});
    for (int frame = 0; frame < 200; ++frame)
    {
        const vec3 before = walker->GetPosition();
        PlayFrame();
        // One frame at 1.4 m/s covers 0.028 m, so anything above 0.03 is a jump. The first frame
        // is measured too, when the agent would be thrown out of its own box.
        ASSERT_LT(AwayFromAbove(walker->GetPosition(), before), 0.03f) << frame;
    }
    EXPECT_TRUE(agent->HasArrived());
}

// The destination is the middle of a chair, where nobody can stand, with a second chair on one
// side and a table on the other. Arriving therefore means reaching the nearest free floor, here
// within 0.56 m of the middle.
TEST_F(NavAgentTest, ReachesAChairAsNearAsOneSitsDown)
{
    const SceneObject* chair = AddChair(2.57f, 0.03f);
    AddChair(3, 0.05f);
    AddSolid({2.57f, 0.4f, 0.8f}, {1.2f, 0.7f, 0.8f}, Furniture);  // a table
    NavAgent* walker = AddWalker(-2, 3);
    walker->SetDestination(chair->GetPosition());
    Play(8);
    EXPECT_TRUE(walker->HasArrived());
    EXPECT_LT(AwayFromAbove(walker->object->GetPosition(), chair->GetPosition()), 0.56f);
}

TEST_F(NavAgentTest, ApproachesWhatCannotBeReached)
{
    // The wall is as long as the floor is wide, so it leaves no way round and cuts the floor in
    // two.
    AddSolid({3, 0.5f, 0}, {0.2f, 2, 12});  // a wall
    NavAgent* walker = AddWalker(0, 0);
    walker->SetDestination({5, FloorHeight, 2});
    Play(5);
    EXPECT_TRUE(walker->HasArrived());
    // The near face of the wall is at x = 2.9, so the walker ends a quarter of a metre in front of
    // it, level with the destination.
    EXPECT_LT(glm::distance(walker->object->GetPosition(), vec3(2.65f, FloorHeight, 2)), 0.1f);
    EXPECT_FALSE(Navigation::GetPathLength({0, FloorHeight, 0}, {5, FloorHeight, 2}));

    // Far below and beyond the floor, which ends at z = 6. The walker goes to the edge on that
    // side and stays about 0.3 m inside it.
    walker->SetDestination({0, -5000, 300});
    Play(6);
    EXPECT_NEAR(walker->object->GetPosition().z, 5.7f, 0.1f);
    // A destination that is not a number must neither move the walker nor make its position one.
    walker->SetDestination(vec3(std::nanf("")));
    PlayFrame();
    EXPECT_NEAR(walker->object->GetPosition().z, 5.7f, 0.1f);
}

TEST_F(NavAgentTest, SwitchedOffLetsOthersMoveItAndSwitchedOnStepsBackOntoTheFloor)
{
    AddChair(2, 0);
    NavAgent* walker = AddWalker(1, 0);
    walker->SetDestination({5, FloorHeight, 0});
    PlayFrame();
    walker->SetEnabled(false);
    const vec3 seat(2, 0.6f, 0);
    MoveTo(walker->object, seat, {.seconds = 0.2f});
    Play(1);
    // Exact equality shows that the agent, while off, did not correct the position by even a
    // little, although the seat is inside a chair and above the floor.
    EXPECT_EQ(walker->object->GetPosition(), seat);

    walker->SetEnabled(true);
    PlayFrame();
    const vec3 beside = walker->object->GetPosition();
    EXPECT_FLOAT_EQ(beside.y, FloorHeight);
    EXPECT_LT(AwayFromAbove(beside, seat), 0.56f);
    Play(1);
    EXPECT_EQ(walker->object->GetPosition(), beside);  // the old destination is forgotten
}

// The floor across the fence is the nearer one: it begins about half a metre from the seat, while
// on the walker's own side the chairs and the table block the way for more than a metre. Simply
// taking the nearest free floor would put the walker behind the fence.
TEST_F(NavAgentTest, GetsUpOnTheSideWhereItSatDown)
{
    AddSolid({0, 0.5f, 0}, {12, 1, 0.05f});  // a fence, with a row of chairs and a table
    // Chairs 0.4 m wide stand 0.4 m apart, so they form one row from x = -1.4 to 1.4 without a
    // gap.
    for (int i = -3; i <= 3; ++i)
        AddChair(i * 0.4f, 0.25f);
    AddSolid({0, 0.4f, 1}, {2.8f, 0.7f, 1}, Furniture);
    NavAgent* walker = AddWalker(3, 2);
    // This frame is played while the walker still stands at z = 2, so it has been on that side
    // before it is switched off.
    PlayFrame();
    walker->SetEnabled(false);
    walker->object->SetPosition({0, 0.6f, 0.25f});
    PlayFrame();
    walker->SetEnabled(true);
    PlayFrame();
    EXPECT_GT(walker->object->GetPosition().z, 0);
}

TEST_F(NavAgentTest, GoesOnFromWhereItIsPut)
{
    NavAgent* walker = AddWalker(0, 0);
    walker->SetEnabled(false);
    // Warp takes effect at once, even while the agent is off, and no frame is needed before the
    // position is read.
    walker->Warp({-5, FloorHeight, 0});
    EXPECT_EQ(walker->object->GetPosition(), vec3(-5, FloorHeight, 0));
    walker->SetEnabled(true);
    walker->SetDestination({-5, FloorHeight, 4});
    Play(1);
    // Unlike Warp, this moves the object without telling the agent. The destination stays in
    // force: after another second it has walked from x = 3 some 1.4 m back towards -5, along z =
    // 4.
    walker->object->SetPosition({3, FloorHeight, 4});
    Play(1);
    EXPECT_NEAR(walker->object->GetPosition().x, 1.65f, 0.1f);
    EXPECT_NEAR(walker->object->GetPosition().z, 4, 0.01f);
}

TEST_F(NavAgentTest, TwoPassEachOtherInANarrowCorridor)
{
    // The inner faces are at z = 0.6 and -0.6, which leaves 1.2 m for two who start on the same
    // line.
    AddSolid({0, 0.5f, 0.65f}, {8, 2, 0.1f});
    AddSolid({0, 0.5f, -0.65f}, {8, 2, 0.1f});
    NavAgent* one = AddWalker(-3, 0);
    NavAgent* other = AddWalker(3, 0);
    one->SetDestination({3, FloorHeight, 0});
    other->SetDestination({-3, FloorHeight, 0});
    float nearest = 10;
    for (int frame = 0; frame < 250; ++frame)
    {
        PlayFrame();
        nearest = std::min(nearest, glm::distance(one->object->GetPosition(), other->object->GetPosition()));
    }
    EXPECT_TRUE(one->HasArrived());
    EXPECT_TRUE(other->HasArrived());
    EXPECT_GT(nearest, 0.35f);
}

TEST_F(NavAgentTest, WalksRoundWhoeverOnlyStandsThere)
{
    NavAgent* standing = AddWalker(0, 0);
    // Switched off, it will not step aside itself, so the whole detour is left to the walker.
    standing->SetEnabled(false);
    standing->object->AddComponent<StandsInTheWay>();
    NavAgent* walker = AddWalker(-2, 0);
    walker->SetDestination({2, FloorHeight, 0});
    float nearest = 10;
    for (int frame = 0; frame < 200; ++frame)
    {
        PlayFrame();
        nearest = std::min(nearest, AwayFromAbove(walker->object->GetPosition(), standing->object->GetPosition()));
    }
    EXPECT_TRUE(walker->HasArrived());
    EXPECT_GT(nearest, 0.35f);
}

TEST_F(NavAgentTest, ArrivesEvenWhereSomebodyStands)
{
    AddWalker(3, 0);
    NavAgent* walker = AddWalker(0, 0);
    walker->SetDestination({3, FloorHeight, 0});
    Play(4);
    // The 3 m take little more than 2 s, so after 4 s it stands before the other one and has not
    // given up yet. By 8 s it must count as arrived, or whoever waits for it would wait for ever.
    EXPECT_FALSE(walker->HasArrived());  // first it waits
    Play(4);
    EXPECT_TRUE(walker->HasArrived());
}

TEST_F(NavAgentTest, ArrivesWhereItWasSentAndNotBefore)
{
    // Whole-number division gives the row: chair 6 is in column 2 of row 1, at x = 0.4 and z =
    // -0.3. The chairs form 3 rows of 4, with gaps of 0.3 m.
    for (int i = 0; i < 12; ++i)
        AddChair(i % 4 * 0.7f - 1, i / 4 * 0.7f - 1);
    NavAgent* walker = AddWalker(-2, 0);
    // Each trip begins where the last one ended, so the agent gets into many different spots among
    // the chairs.
    for (int trip = 0; trip < 300; ++trip)
    {
        const vec3 destination = Navigation::FindRandom(walker->object->GetPosition(), 1.5f).value();
        walker->SetDestination(destination);
        // HasArrived must turn false as soon as a destination is set. If it still spoke of the
        // last trip, the loop would end before the first step and the distance below would be too
        // large.
        for (int frame = 0; frame < 500 && !walker->HasArrived(); ++frame)
            PlayFrame();
        EXPECT_LT(glm::distance(walker->object->GetPosition(), destination), 0.06f) << trip;
    }
}

TEST_F(NavAgentTest, DoesNotPushThePlayerAside)
{
    SceneObject* player = World::AddObject("player");
    player->AddComponent<CapsuleCollider>()->SetRadius(0.25f);
    player->AddComponent<Body>();
    player->AddComponent<Walker>();
    // The player starts 1 m above the floor and gets half a second to land, so that his place is
    // recorded only once he stands.
    player->SetPosition({0, FloorHeight + 1, 0});
    Play(0.5f);
    const vec3 place = player->GetPosition();
    NavAgent* agent = AddWalker(-2, 0);
    agent->object->layer = 9;  // a person, not scenery
    agent->object->AddComponent<CapsuleCollider>()->SetRadius(0.2f);
    agent->SetDestination({2, FloorHeight, 0});
    Play(5);
    EXPECT_TRUE(agent->HasArrived());
    EXPECT_LT(AwayFromAbove(player->GetPosition(), place), 0.05f);
}

// The two walk towards each other on one line. The one with the higher number turns aside, and
// with equal numbers both do. With avoidsOthers off the first one keeps straight on whatever its
// number, but the other still goes by that number: it makes way for 10 and not for 90.
TEST_F(NavAgentTest, GivesWayToThoseWithTheSameNumberOrALowerOne)
{
    struct Case
    {
        int priority;  // the other one has 50
        bool avoidsOthers;
        bool turnsAside, makesTheOtherTurnAside;
    };
    const Case cases[] = {{50, true, true, true},
                          {10, true, false, true},
                          {90, true, true, false},
                          {10, false, false, true},
                          {90, false, false, false}};
    for (const Case& expected : cases)
    {
        SCOPED_TRACE(expected.priority);
        NavAgent* one = AddWalker(-2, 0);
        NavAgent* other = AddWalker(2, 0);
        one->avoidancePriority = expected.priority;
        one->avoidsOthers = expected.avoidsOthers;
        one->SetDestination({2, FloorHeight, 0});
        other->SetDestination({-2, FloorHeight, 0});
        // They start 4 m apart and meet after about 1.4 s, so at 1.5 s they are side by side and a
        // step aside still shows in z.
        Play(1.5f);
        EXPECT_EQ(std::abs(one->object->GetPosition().z) > 0.05f, expected.turnsAside);
        EXPECT_EQ(std::abs(other->object->GetPosition().z) > 0.05f, expected.makesTheOtherTurnAside);
        World::Destroy(one->object);
        World::Destroy(other->object);
        PlayFrame();
    }
}

TEST_F(NavAgentTest, StopsAtItsDistance)
{
    NavAgent* walker = AddWalker(0, 0);
    walker->stoppingDistance = 0.5f;
    walker->SetDestination({3, FloorHeight, 0});
    EXPECT_FALSE(walker->HasArrived());
    Play(1);
    // The remaining distance is measured to the destination, not to the stopping place: 3 m less
    // about 1.3 walked is 1.7, whereas to the stopping place it would be 1.2.
    EXPECT_NEAR(walker->GetRemainingDistance(), 1.7f, 0.1f);
    EXPECT_FALSE(walker->HasArrived());
    Play(1);
    EXPECT_TRUE(walker->HasArrived());
    EXPECT_NEAR(walker->object->GetPosition().x, 2.5f, 0.02f);
    EXPECT_EQ(walker->GetVelocity(), vec3(0));
}

TEST_F(NavAgentTest, StandsStillWhileTimeDoes)
{
    NavAgent* walker = AddWalker(0, 0);
    walker->SetDestination({5, FloorHeight, 0});
    Play(1);
    Time::scale = 0;
    const vec3 here = walker->object->GetPosition();
    // Frames still run here, but at a scale of 0 none of them may move the walker, not even by a
    // rounding error.
    Play(1);
    EXPECT_EQ(walker->object->GetPosition(), here);
}

TEST_F(NavAgentTest, BeginsInTheFirstFrameOfANewScene)
{
    // The first walker and its frame put navigation to use on the old floor, so the test also
    // shows that nothing stale is kept when the scene changes.
    AddWalker(0, 0);
    PlayFrame();
    AddSolid({20, 0.5f, 0}, {12, 1, 12});
    World::sceneLoaded.Raise("Street");
    NavAgent* walker = AddWalker(25, 5);
    PlayFrame();
    // The new floor's upper side is at y = 1 and the walker was put at 0.13, so a single frame has
    // to know the new floor and lift the walker onto it.
    EXPECT_FLOAT_EQ(walker->object->GetPosition().y, 1);
}

TEST_F(NavAgentTest, AHundredSetOffAtOnceAfterMovingDestinations)
{
    struct Follower
    {
        NavAgent* agent;
        vec3 start;
    };
    std::vector<Follower> followers;
    for (int i = 0; i < 100; ++i)
    {
        NavAgent* agent = AddWalker(i % 10 - 4.5f, i / 10 * 0.5f - 5);
        followers.push_back({agent, agent->object->GetPosition()});
    }
    // Every agent gets a new destination in each frame, 2 cm further on than the last. If finding
    // a path took several frames and began anew each time, nobody would get going. In these 2 s
    // they could walk 2.8 m, and 1.8 is asked for.
    for (int frame = 0; frame < 100; ++frame)
    {
        for (const Follower& follower : followers)
            follower.agent->SetDestination(follower.start + vec3(0, 0, 3 + frame * 0.02f));
        PlayFrame();
    }
    for (const Follower& follower : followers)
        EXPECT_GT(follower.agent->object->GetPosition().z, follower.start.z + 1.8f);
}
}  // namespace
