/*
 * Lets three strollers live beside two chairs and samples them while game time runs. The fixture
 * builds the floor, chairs and people, and the tests then disturb them with a quest giver, a talk,
 * badly placed chairs or the loss of a chair. Most checks go through CountSitting, which reads the
 * state of each person anew. What people do is not fixed to a second, so the tests watch for long
 * stretches or wait until somebody sits.
 */
#include "engine/people/PersonView.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"
#include "tests/GameTest.h"

#include <algorithm>

namespace
{
/// A floor with two chairs, for people who have a break.
class Strollers : public GameTest
{
protected:
    Strollers()
    {
        // The box is 1 m thick and its middle lies 0.5 m down, which puts the walking surface at y
        // = 0.
        World::AddObject("Floor")->AddComponent<BoxCollider>()->SetSize({12, 1, 12}, {0, -0.5f, 0});
        for (const float x : {-2.0f, 2.0f})
            World::Instantiate(*World::GetTemplate("Chair"), {.position = glm::vec3(x, 0, 0)});
        for (const float x : {-1.0f, 0.0f, 1.0f})
            people.push_back(World::Instantiate(*World::GetTemplate("Stroller"), {.position = glm::vec3(x, 0, 3)})
                                 ->GetComponent<NpcMovement>());
    }

    int CountSitting() const
    {
        int sitting = 0;
        for (const NpcMovement* person : people)
            sitting += person->GetState() == NpcMovement::State::Sits;
        return sitting;
    }

    static std::vector<SceneObject*> GetChairs()
    {
        std::vector<SceneObject*> chairs;
        for (const Seat* seat : World::FindAll<Seat>())
            chairs.push_back(seat->object);
        return chairs;
    }

    // One more person than there are chairs, so that somebody has to go without.
    std::vector<NpcMovement*> people;
};

TEST_F(Strollers, PeopleSitDownWalkOnAndNeverShareAChair)
{
    int mostSitting = 0;
    int timesSat = 0;
    for (int seconds = 0; seconds < 300; ++seconds)
    {
        const int before = CountSitting();
        Play(1);
        // The comparison adds 0 or 1, so this counts seconds in which the number of sitters rose.
        // Two people who sit down within the same second count once.
        timesSat += CountSitting() > before;
        mostSitting = std::max(mostSitting, CountSitting());
    }
    // Exactly 2 says two things: both chairs were in use at once, and the third person never
    // joined in.
    EXPECT_EQ(mostSitting, 2);
    EXPECT_GT(timesSat, 3);  // they stand up again
}

TEST_F(Strollers, NobodyStaysBesideWhoeverCallsThePlayer)
{
    Play(20);
    // The caller stands 0.8 m from the chair at x = 2. Whoever sat there would be well within the
    // 1.8 m measured below.
    SceneObject& caller =
        *World::Instantiate(*World::GetTemplate("errands/Giver"), {.position = glm::vec3(2, 0, 0.8f)});
    Play(0.1f);
    caller.GetComponent<NPCQuestUtility>()->canvas->SetQuestAvailable();
    Play(6);  // to finish what they do
    float secondsNear = 0;
    for (int seconds = 0; seconds < 200; ++seconds)
    {
        Play(1);
        // Each person who has arrived within 1.8 m adds one per second. Somebody who merely walks
        // past has not arrived and adds nothing.
        for (const NpcMovement* person : people)
            secondsNear +=
                person->HasArrived() && glm::distance(person->object->GetPosition(), caller.GetPosition()) < 1.8f;
    }
    EXPECT_LT(secondsNear, 5);
}

TEST_F(Strollers, NobodyIsInThePictureOfATalkOrAppearsBeforeHerEyesAfterwards)
{
    // The half turn makes the eyes look back along z, from 4.5 towards the people at 3 and the
    // chairs at 0. The talk gets the same place, so its picture and her view agree.
    const Placing place{.position = glm::vec3(0, 1, 4.5f), .rotation = RotationOf({0, 180, 0})};
    SceneObject* const eyes = World::AddObject("Eyes");
    eyes->SetPosition(*place.position);
    eyes->SetRotation(*place.rotation);
    eyes->AddComponent<Camera>();
    SceneObject* const talk = World::Instantiate(*World::GetTemplate("CutsceneView"), place);
    const auto isShown = [](const NpcMovement* person)
    { return person->object->GetComponent<PersonView>()->IsEnabled(); };
    const auto isSeen = [&](const NpcMovement* person)
    { return isShown(person) && Camera::IsInView(person->object->GetPosition()); };
    int hidden = 0;
    for (int time = 0; time < 40; ++time)
    {
        Play(5);
        talk->SetActive(true);
        Play(0.1f);
        std::vector<NpcMovement*> away = people;
        // Those still shown are dropped, which leaves the people whom the talk has hidden.
        std::erase_if(away, isShown);
        hidden += static_cast<int>(away.size());
        talk->SetActive(false);
        Play(0.1f);
        // Right after the talk the hidden ones may be shown again only outside her view. A second
        // later all must be back, wherever they are.
        EXPECT_EQ(std::ranges::count_if(away, isSeen), 0);
        Play(1);
        EXPECT_TRUE(std::ranges::all_of(people, isShown));
    }
    // Without this the test would also pass if no talk ever hid anybody.
    EXPECT_GT(hidden, 5);
}

TEST_F(Strollers, NobodySitsOnAChairThatDoesNotStandWell)
{
    const struct
    {
        const char* how;
        float height, lean;
    } cases[] = {{"on its side", 0.1f, 90}, {"leaning", 0, 30}, {"on a table", 0.55f, 0}};
    // The chairs keep the pose of the last case until the next one sets height and lean anew. The
    // third stands upright, so only its height of 0.55 m can rule it out.
    for (const auto& [how, height, lean] : cases)
    {
        SCOPED_TRACE(how);
        for (SceneObject* chair : GetChairs())
        {
            chair->SetPosition({chair->GetPosition().x, height, 0});
            chair->SetAngles({0, 0, lean});
        }
        for (int seconds = 0; seconds < 60; ++seconds)
        {
            Play(1);
            ASSERT_EQ(CountSitting(), 0);
        }
    }
}

TEST_F(Strollers, WhoseChairFallsOverGetsUp)
{
    while (CountSitting() == 0)
        Play(1);
    // All chairs are tipped, so it does not matter which of them is taken.
    for (SceneObject* chair : GetChairs())
        chair->SetAngles({90, 0, 0});
    Play(0.5f);
    EXPECT_EQ(CountSitting(), 0);
}

TEST_F(Strollers, WhoLosesTheChairGetsUp)
{
    while (CountSitting() == 0)
        Play(1);
    for (SceneObject* chair : GetChairs())
        chair->SetActive(false);
    Play(0.5f);
    EXPECT_EQ(CountSitting(), 0);
    // The places are noted once everybody is up. Whoever stayed stuck where the chair was would
    // not be 0.1 m away after 40 seconds.
    std::vector<glm::vec3> places;
    for (const NpcMovement* person : people)
        places.push_back(person->object->GetPosition());
    Play(40);
    for (std::size_t i = 0; i < people.size(); ++i)
        EXPECT_GT(glm::distance(people[i]->object->GetPosition(), places[i]), 0.1f);
}

TEST_F(Strollers, WhoLeavesFreesTheChair)
{
    for (int seconds = 0; seconds < 120 && CountSitting() == 0; ++seconds)
        Play(1);
    ASSERT_GT(CountSitting(), 0);
    // The people go without standing up first, so the seats have to become free by another way
    // than the usual one. Nothing may follow the pointers in people after this.
    for (const NpcMovement* person : people)
        World::Destroy(person->object);
    PlayFrame();
    for (const Seat* seat : World::FindAll<Seat>())
        EXPECT_TRUE(seat->IsFree());
}
}  // namespace
