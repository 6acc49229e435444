/*
 * Asks the physics queries about small scenes: rays, balls and capsules that are cast, solids
 * found in a ball, a capsule or a trigger, closest points, and the list of scenery with its news.
 * Most checks follow a change at once, with no frame between, so a query has to take up moved,
 * switched and new colliders itself. Boxes are one metre wide unless scaled, so their faces lie
 * 0.5 from their position, and the expected distances follow from that.
 */
#include "engine/models/ModelView.h"
#include "engine/physics/BallCollider.h"
#include "engine/physics/Body.h"
#include "engine/physics/ModelCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Scenery.h"
#include "tests/engine/physics/PhysicsTest.h"

namespace
{
class QueryTest : public PhysicsTest
{
protected:
    static std::string LookEast(LayerMask layers = allLayers, Triggers triggers = Triggers::Ignored)
    {
        // The ray runs along y = 0 for 10 m, so a box is hit only while its height spans zero.
        const std::optional<Hit> hit = Physics::CastRay({0, 0, 0}, {1, 0, 0}, 10, layers, triggers);
        return hit ? hit->object->name : "nothing";
    }
};

TEST_F(QueryTest, SeesAtOnceWhatHasBeenMadeMovedOrSwitched)
{
    Time::scale = 0;
    for (const bool hasBody : {false, true})
    {
        SceneObject* room = World::AddObject("room");
        SceneObject* box = AddBox("box", {5, 0, 0});
        if (hasBody)
            box->AddComponent<Body>();
        EXPECT_EQ(LookEast(), "box");
        // The box now spans y from 2.5 to 3.5, above the ray.
        box->SetPosition({5, 3, 0});
        EXPECT_EQ(LookEast(), "nothing");
        // Getting a parent leaves the box at y = 3 in the world, so lowering the room by 3 brings
        // it back to the ray. The collider has to follow a move of its parent too.
        box->SetParent(room);
        room->SetPosition({0, -3, 0});
        EXPECT_EQ(LookEast(), "box");
        // At a tenth of its size the box spans y from 0.15 to 0.25 and the ray passes below it. At
        // full size it spans -0.3 to 0.7 and is hit again, so a change of scale alone must reach
        // the collider.
        box->SetLocalScale(glm::vec3(0.1f));
        box->SetPosition({5, 0.2f, 0});
        EXPECT_EQ(LookEast(), "nothing");
        box->SetLocalScale(glm::vec3(1));
        EXPECT_EQ(LookEast(), "box");
        box->GetComponent<Collider>()->SetEnabled(false);
        EXPECT_EQ(LookEast(), "nothing");
        World::Destroy(room);
        PlayFrame();
    }
}

TEST_F(QueryTest, SeesTheLayersAndTriggersThatItAsksFor)
{
    AddBox("curtain", {2, 0, 0})->GetComponent<Collider>()->isTrigger = true;
    AddBox("window", {4, 0, 0})->layer = 7;
    // The shop itself is out of reach at x = 20. It is there to give the wall, its child, a body.
    SceneObject* shop = AddBox("shop", {20, 0, 0});
    shop->AddComponent<Body>()->SetKinematic(true);
    SceneObject* wall = AddBox("wall", {6, 0, 0});
    wall->SetParent(shop);
    EXPECT_EQ(LookEast(), "window");
    // The window is on layer 7 and the curtain is a trigger, so the ray passes both and ends at
    // the wall on layer 0.
    EXPECT_EQ(LookEast(Layers({0, 12})), "wall");
    EXPECT_EQ(LookEast(Layers({0, 7}), Triggers::Seen), "curtain");
    EXPECT_EQ(LookEast(Layers({12})), "nothing");

    // The direction has length 2, yet distances come out in metres: the near face of the wall is
    // at 6 - 0.5 = 5.5. The curtain is left out as a trigger, so the window and the wall remain,
    // the nearer one first.
    const std::vector<Hit> all = Physics::CastRayThrough({0, 0, 0}, {2, 0, 0}, 10);
    ASSERT_EQ(all.size(), 2);
    EXPECT_EQ(all[1].object, wall);
    // The object is the one with the collider, while bodyObject is the parent that carries the
    // body.
    EXPECT_EQ(all[1].bodyObject, shop);
    EXPECT_NEAR(all[1].distance, 5.5f, 0.001f);
    EXPECT_NEAR(all[1].point.x, 5.5f, 0.001f);
    EXPECT_NEAR(all[1].normal.x, -1, 0.001f);
}

TEST_F(QueryTest, FindsWhatIsInTheWayOfABallAndAroundIt)
{
    SceneObject* box = AddBox("box", {5, 0, 0});
    // The middle of the ball passes 0.1 above the top of the box. With radius 0.2 it touches the
    // edge at x = 4.5 when it is sqrt(0.04 - 0.01) = 0.17 before it, so after about 4.33 m.
    const std::optional<Hit> hit = Physics::CastBall({0, 0.6f, 0}, 0.2f, {1, 0, 0}, 10);
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit->distance, 4.35f, 0.05f);  // it meets the edge
    // The lowest point of the ball is at 0.6, above the top at 0.5. The capsule below has its ends
    // as far out, but its middle part meets the box.
    EXPECT_FALSE(Physics::CastBall({0, 0.8f, 0}, 0.2f, {1, 0, 0}, 10));
    EXPECT_TRUE(Physics::CastCapsule({{0, 0.8f, 0}, {0, -0.8f, 0}, 0.2f}, {1, 0, 0}, 10));
    EXPECT_FALSE(Physics::CastBall({5, 0, 0}, 0.2f, {1, 0, 0}, 10));  // begins inside

    // The near face is 0.5 away from the middle of the ball, so a radius just above that finds the
    // box and one just below does not.
    EXPECT_EQ(Physics::FindInBall({4, 0, 0}, 0.51f).size(), 1);
    EXPECT_EQ(Physics::FindInBall({4, 0, 0}, 0.49f).size(), 0);
    EXPECT_EQ(Physics::FindInCapsule({{4, 0, 0}, {5, 0, 0}, 0.1f}).size(), 1);
    const glm::vec3 closest = box->GetComponent<Collider>()->GetClosestPoint({3, 0.2f, 0});
    EXPECT_LT(glm::distance(closest, glm::vec3(4.5f, 0.2f, 0)), 0.001f);
    // The box spans x from 4.5 to 5.5, and a point inside is its own closest point.
    EXPECT_EQ(box->GetComponent<Collider>()->GetClosestPoint({5.1f, 0, 0}), glm::vec3(5.1f, 0, 0));
}

TEST_F(QueryTest, ARayIgnoresWhatItBeginsInside)
{
    AddBox("box", {0, 0, 0});
    World::AddObject("ball")->AddComponent<BallCollider>();
    SceneObject* table = World::AddObject("table");
    table->AddComponent<ModelView>()->SetModel("table");
    table->AddComponent<ModelCollider>();
    table->SetPosition({10, 0, 0});
    const std::optional<Hit> top = Physics::CastRay({10, 5, 0}, {0, -1, 0}, 10);
    ASSERT_TRUE(top);
    // The second start lies 5 mm below the table's top, which the ray from above has found. Going
    // up from there, the ray meets the triangles of the top from behind and must not report them.
    for (const glm::vec3 inside : {glm::vec3(0, 0, 0), top->point - glm::vec3(0, 0.005f, 0)})
        EXPECT_FALSE(Physics::CastRay(inside, {0, 1, 0}, 10));
}

TEST_F(QueryTest, AModelTellsItsTriangle)
{
    SceneObject* table = World::AddObject("table");
    table->AddComponent<ModelView>()->SetModel("table");
    table->AddComponent<ModelCollider>();
    table->SetPosition({3, 0, 1});
    table->SetAngles({0, 30, 0});
    const std::optional<Hit> hit = Physics::CastRay({3.1f, 5, 1.05f}, {0, -1, 0}, 10);
    ASSERT_TRUE(hit);
    EXPECT_GT(hit->normal.y, 0.99f);

    const Mesh& mesh = Looks::Models().Make("table", {}, ModelUse::Touched).model->solid[1];
    ASSERT_LT(hit->triangle, mesh.TriangleCount());
    // The hit's triangle has its three corners at successive places from triangle * 3. The
    // remainder lets corner(3) be corner(0) again, which closes the last side.
    const auto corner = [&](int i)
    { return table->ToWorld(mesh.vertices[mesh.triangles[hit->triangle * 3 + i % 3]].position); };
    const auto side = [&](int i)
    {
        const glm::vec3 from = corner(i), to = corner(i + 1);
        // Seen from above, the sign tells on which side of this edge the hit lies. It is inside
        // the triangle when no side gives a negative number.
        return glm::cross(to - from, hit->point - from).y;
    };
    EXPECT_TRUE(side(0) >= 0 && side(1) >= 0 && side(2) >= 0);
}

TEST_F(QueryTest, ATriggerTellsWhatReachesIntoIt)
{
    SceneObject* const room = AddBox("room", {0, 0, 0});
    room->GetComponent<Collider>()->isTrigger = true;
    const auto find = [&](float x, LayerMask layers = allLayers)
    {
        room->SetPosition({x, 0, 0});
        std::string found;
        for (const Collider* solid : Physics::FindInTrigger(*room->GetComponent<Collider>(), layers))
            found += solid->object->name + ' ';
        return found;
    };
    // The top of the floor is at -1 + 0.5 = -0.5, exactly where the room ends. Touching is not
    // reaching in, so the floor is never found.
    AddFloor()->SetPosition({0, -1, 0});  // on which it stands
    AddBox("cupboard", {2, 0, 0})->layer = 12;
    EXPECT_EQ(find(0), "");
    // The room ends at 1.5, where the cupboard begins. At 1.1 it reaches 0.1 into it.
    EXPECT_EQ(find(1), "");  // it leans there
    EXPECT_EQ(find(1.1f), "cupboard ");
    EXPECT_EQ(find(1.1f, Layers({0})), "");
}

struct Baker : Component
{
    void Note(Bounds bounds) { changes.push_back(bounds); }
    std::vector<Bounds> changes;
};

TEST_F(QueryTest, SceneryTellsWhereItChanges)
{
    Baker* baker = World::AddObject("baker")->AddComponent<Baker>();
    Scenery::changed.Add(baker, &Baker::Note);
    SceneObject* chair = AddBox("chair", {3, 0, 0});
    chair->AddComponent<Body>()->SetKinematic(true);
    Body* raft = AddBox("raft", {-3, 0, 0})->AddComponent<Body>();
    raft->SetKinematic(true);
    raft->isSmooth = true;  // it never stands still
    AddBox("person", {0, 0, 0})->layer = 9;
    AddBox("ball", {0, 5, 0})->AddComponent<Body>();
    AddBox("zone", {0, 0, 0})->GetComponent<Collider>()->isTrigger = true;
    // Only the chair counts as scenery. The raft is smooth, the person is on layer 9, the ball
    // moves freely and the zone is a trigger.
    EXPECT_EQ(Scenery::GetAll(), std::vector<const Collider*>{chair->GetComponent<Collider>()});
    EXPECT_EQ(baker->changes.size(), 1);
    chair->SetPosition({10, 0, 0});
    PlayFrame();
    // A move is told as two changes, first the place that was left, from x = 2.5, and then the new
    // one, up to 10.5.
    ASSERT_EQ(baker->changes.size(), 3);
    EXPECT_NEAR(baker->changes[1].low.x, 2.5f, 0.05f);
    EXPECT_NEAR(baker->changes[2].high.x, 10.5f, 0.05f);
    chair->layer = 6;  // it is picked up
    PlayFrame();
    // Leaving the scenery is one change, as there is no new place.
    EXPECT_EQ(baker->changes.size(), 4);
    EXPECT_TRUE(Scenery::GetAll().empty());
}
}  // namespace
