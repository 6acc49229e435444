/*
 * Sends people along ways and checks where they walk, stop, cheer and vanish. CrowdWay builds a
 * small way where chance is ruled out: Send() takes somebody from the pool and sets her on it, and
 * Stops() watches her. CrowdedTown plays real scenes instead and holds every person to the same
 * rules, second by second. In both, people are switched off when they leave and are used again, so
 * an object may stand for several people in turn.
 */
#include "engine/animation/Animator.h"
#include "engine/data/Describe.h"
#include "engine/people/PersonView.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Scenery.h"
#include "engine/render/Camera.h"
#include "game/core/Layer.h"
#include "game/core/ObjectPoolManager.h"
#include "game/npcs/NpcMovement.h"
#include "game/quests/dialogue/CutsceneCamera.h"
#include "game/save/OfflineDataManager.h"
#include "game/world/Contagious.h"
#include "game/world/Pedestrian.h"
#include "game/world/Waypoint.h"
#include "tests/GameTest.h"

#include <set>

using glm::vec3;
using Ombrith::Waypoint;

namespace
{
std::set<const Pedestrian*> GetPeople()
{
    // The running list may hold nulls. They are dropped here, so callers can use each pointer
    // without asking.
    std::set<const Pedestrian*> people(Pedestrian::GetRunning().begin(), Pedestrian::GetRunning().end());
    people.erase(nullptr);
    return people;
}

/// A way of 20 metres, with a place to stop in the middle.
class CrowdWay : public GameTest
{
protected:
    CrowdWay()
    {
        // The floor is 1 thick and its middle lies at -0.5, so people walk at height 0. It reaches
        // from -5 to 25, past both ends of the way.
        World::AddObject("Floor")->AddComponent<BoxCollider>()->SetSize({30, 1, 10}, {10, -0.5f, 0});
        World::AddObject("Pools")->AddComponent<ObjectPoolManager>()->RegisterPool(
            {.Name = "Townsperson", .Template = World::GetTemplate("crowd/Townsperson")});
        SceneObject* const way = World::AddObject("Way");
        for (const float x : {0.0f, 20.0f})
            World::Instantiate(*World::GetTemplate("crowd/Waypoint"), {.parent = way, .position = vec3(x, 0, 0)});
        begin = way->GetChildren().front()->GetComponent<Waypoint>();

        stop = World::Instantiate(*World::GetTemplate("crowd/StopPoint"), {.position = vec3(10, 0, 1)})
                   ->GetComponent<Waypoint>();
        // A chance of 100 and equal limits for the duration leave nothing to luck: whoever may
        // stop does so, for 10 seconds.
        FromJson(*stop, R"({"pedestrianStopChance": 100, "pedestrianStopRandomDur": {"x": 10, "y": 10}})");
    }

    NpcMovement& Send()
    {
        SceneObject* const sent = ObjectPoolManager::Instance()->SpawnFromPool("Townsperson", /*isActive*/ true);
        sent->GetComponent<Pedestrian>()->Come(*begin);
        return *sent->GetComponent<NpcMovement>();
    }

    /// For so many seconds, or until she has left.
    bool Stops(const NpcMovement& person, float seconds)
    {
        bool hasStopped = false;
        for (float second = 0; second < seconds && person.object->IsActive(); ++second)
        {
            // She is looked at once a second, so a shorter stop could be missed; one of 10 seconds
            // cannot.
            Play(1);
            hasStopped |= person.GetState() == NpcMovement::State::Stands;
        }
        return hasStopped;
    }

    Waypoint* begin = nullptr;
    Waypoint* stop = nullptr;
};

TEST_F(CrowdWay, OnePersonAtATimeStops)
{
    const NpcMovement& first = Send();
    Play(2);
    EXPECT_FALSE(stop->IsFree());  // it is kept for her
    const NpcMovement& second = Send();
    EXPECT_FALSE(Stops(second, 40));
    Play(40);
    EXPECT_FALSE(first.object->IsActive());
    EXPECT_TRUE(stop->IsFree());
    // The third person stops again, which shows that the place was given back and not merely
    // reported as free.
    EXPECT_TRUE(Stops(Send(), 40));
}

TEST_F(CrowdWay, WhoVanishesKeepsNoPlace)
{
    NpcMovement& person = Send();
    Play(2);
    // She goes while the place is kept for her, before she has reached it, so returning her to the
    // pool has to release it.
    ObjectPoolManager::Instance()->BackToPool(person.object);
    EXPECT_TRUE(stop->IsFree());
    EXPECT_TRUE(Stops(Send(), 40));  // the same object, on a new way
}

TEST_F(CrowdWay, NobodyStopsBeforeAClosedStall)
{
    // This outweighs the chance of 100 set for the same place.
    stop->isSkipIdlePos = true;
    EXPECT_FALSE(Stops(Send(), 40));
}

TEST_F(CrowdWay, CanGoOnElsewhere)
{
    begin->IsTeleport = true;
    const NpcMovement& person = Send();
    // Nobody walks 20 metres in half a second, so being near the end means that she was moved
    // there.
    Play(0.5f);
    EXPECT_NEAR(person.object->GetPosition().x, 20, 1);
}

TEST_F(CrowdWay, LeadsPastThingsThatMakeWhoeverIsNearCheer)
{
    Animator& passerBy = *Send().object->GetComponent<Animator>();
    Contagious& cheers = *World::AddObject("Cheers")->AddComponent<Contagious>();
    const auto getGestureAfter = [&](float distance)
    {
        // Measured from where she is now, since she walks on between the two calls. The cheer
        // carries 13 metres but not 15.
        cheers.object->SetPosition(passerBy.object->GetPosition() + vec3(distance, 0, 0));
        cheers.Spread("cheer-3");
        Play(2);
        return passerBy.GetState(/*layer of acting.json*/ 2);
    };
    const std::string before = getGestureAfter(15);
    EXPECT_NE(getGestureAfter(13), before);
}

TEST_F(CrowdWay, NobodyWalksIntoThePictureOfATalk)
{
    // Without this she might stand at the stop, and the test could not tell that from waiting for
    // the talk to end.
    stop->isSkipIdlePos = true;
    SceneObject* const view = World::AddObject("View");
    view->AddComponent<Camera>();
    view->AddComponent<CutsceneCamera>();
    view->SetPosition({10, 1.2f, -1.5f});

    const NpcMovement& person = Send();
    Play(30);
    EXPECT_LT(person.object->GetPosition().x, 9);
    EXPECT_TRUE(person.object->GetComponent<PersonView>()->IsEnabled());

    person.object->SetPosition({10, 0, 0});  // as if she had been there when it began
    // Somebody already in the picture is only made invisible; her object stays active, so that she
    // can go on afterwards.
    Play(0.1f);
    EXPECT_FALSE(person.object->GetComponent<PersonView>()->IsEnabled());

    view->SetActive(false);
    Play(0.1f);
    EXPECT_TRUE(person.object->GetComponent<PersonView>()->IsEnabled());
    Play(20);
    EXPECT_FALSE(person.object->IsActive());  // she has gone on
}

struct CrowdedTown : GameTest, testing::WithParamInterface<const char*>
{
};

/// Whether the player has them before her eyes.
bool IsSeen(vec3 feet)
{
    // Her feet must be in view and nothing fixed may stand before her head. The ray ends at the
    // head, so walls behind her do not count.
    const vec3 eyes = Camera::GetActive()->object->GetPosition(), head = feet + vec3(0, 1.2f, 0);
    return Camera::IsInView(feet) && !Physics::CastRay(eyes, head - eyes, glm::distance(head, eyes), fixedLayers);
}

TEST_P(CrowdedTown, FiveMinutesPass)
{
    constexpr int most = 40, patience = 15;  // people; seconds that somebody who walks may be held up
    LoadScene(GetParam());
    std::map<const Pedestrian*, vec3> before;
    std::map<const Pedestrian*, int> heldUp;
    int come = 0, gone = 0, changes = 0;
    Scenery::changed.Add(World::FindObject("Managers"), [&](const Bounds&) { ++changes; });
    for (int second = 0; second < 300; ++second)
    {
        Play(1);
        std::map<const Pedestrian*, vec3> now;
        for (const Pedestrian* person : GetPeople())
        {
            const vec3 place = now[person] = person->object->GetPosition();
            // Those who are there in the first second may be in sight, as the scene begins with
            // them. Later ones must come from where the player cannot see.
            const bool isNew = !before.contains(person);
            come += isNew;
            EXPECT_FALSE(isNew && second > 0 && IsSeen(place)) << "appears at " << place.x << ", " << place.z;
            const auto& movement = *person->object->GetComponent<NpcMovement>();
            EXPECT_FALSE(movement.IsCutOff()) << "finds no way from " << place.x << ", " << place.z;
            const bool walks = movement.GetState() == NpcMovement::State::Walks;
            const bool isHeldUp = walks && !isNew && glm::distance(place, before[person]) < 0.1f;
            // Counts seconds in a row in which she walks but moves less than 0.1 metres. A step, a
            // stop or a new arrival sets it back to 0.
            heldUp[person] = isHeldUp ? heldUp[person] + 1 : 0;
            EXPECT_LT(heldUp[person], patience) << "stands at " << place.x << ", " << place.z;
        }
        for (const auto& [person, placeBefore] : before)
            if (!now.contains(person))
            {
                // She has left the running list, but her object is still read for her last place.
                // This relies on people being kept for later and not destroyed.
                const vec3 place = person->object->GetPosition();
                EXPECT_FALSE(IsSeen(place)) << "vanishes at " << place.x << ", " << place.z;
                ++gone;
            }
        EXPECT_GT(now.size(), 5u);
        EXPECT_LE(now.size(), most);
        before = now;
    }
    EXPECT_GT(gone, 20);
    EXPECT_LT(changes, 3000) << "whoever walks about is taken for furniture, and the floor is always made anew";
    // Counts those waiting in the pool as well. If each newcomer were a new object, the number
    // would grow with everyone who leaves.
    EXPECT_LT(World::FindAll<Pedestrian>(/*alsoInactive*/ true).size(), 2u * most);  // they come again
}

// The scene's name becomes part of the test's name, so it may hold only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, CrowdedTown, testing::Values("Street", "City"), [](const auto& info) { return info.param; });

using CrowdFreeTown = GameTest;

TEST_F(CrowdFreeTown, IsThereForThoseWhoWantItSimple)
{
    LoadScene("Street");
    Play(1);
    EXPECT_FALSE(GetPeople().empty());
    // Set between two loads of the same scene: the first shows that people do come there, and the
    // second that this number alone keeps them away, even after 20 seconds.
    OfflineDataManager::Instance()->npcComplexity = 0;
    LoadScene("Street");
    Play(20);
    EXPECT_TRUE(GetPeople().empty());
}
}  // namespace
