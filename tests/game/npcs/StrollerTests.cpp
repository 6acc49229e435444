#include "engine/physics/BoxCollider.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"
#include "tests/GameTest.h"

namespace
{
/// A floor with two chairs, for people who have a break.
class Break : public GameTest
{
protected:
    Break()
    {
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

    std::vector<NpcMovement*> people;
};

TEST_F(Break, PeopleSitDownWalkOnAndNeverShareAChair)
{
    int mostSitting = 0;
    int timesSat = 0;
    for (int seconds = 0; seconds < 300; ++seconds)
    {
        const int before = CountSitting();
        Play(1);
        timesSat += CountSitting() > before;
        mostSitting = std::max(mostSitting, CountSitting());
    }
    EXPECT_EQ(mostSitting, 2);
    EXPECT_GT(timesSat, 3);  // they stand up again
}

TEST_F(Break, NobodySitsOnAChairThatLiesOnItsSide)
{
    for (const Seat* seat : World::FindAll<Seat>())
        seat->object->SetAngles({0, 0, 90});
    for (int seconds = 0; seconds < 120; ++seconds)
    {
        Play(1);
        ASSERT_EQ(CountSitting(), 0);
    }
}

TEST_F(Break, WhoLosesTheChairGetsUp)
{
    while (CountSitting() == 0)
        Play(1);
    for (const Seat* seat : World::FindAll<Seat>())
        seat->object->SetActive(false);
    Play(0.5f);
    EXPECT_EQ(CountSitting(), 0);
    std::vector<glm::vec3> places;
    for (const NpcMovement* person : people)
        places.push_back(person->object->GetPosition());
    Play(40);
    for (std::size_t i = 0; i < people.size(); ++i)
        EXPECT_GT(glm::distance(people[i]->object->GetPosition(), places[i]), 0.1f);
}

TEST_F(Break, WhoLeavesFreesTheChair)
{
    for (int seconds = 0; seconds < 120 && CountSitting() == 0; ++seconds)
        Play(1);
    ASSERT_GT(CountSitting(), 0);
    for (const NpcMovement* person : people)
        World::Destroy(person->object);
    PlayFrame();
    for (const Seat* seat : World::FindAll<Seat>())
        EXPECT_TRUE(seat->IsFree());
}
}  // namespace
