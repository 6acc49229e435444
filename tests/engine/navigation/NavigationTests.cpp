/*
 * Asks Navigation directly, without any agent, about path lengths, free ways, the nearest place to
 * stand and random places. The tests build walls, furniture and steps on the shared floor and ask
 * at once. No frame is played in between, so an answer has to reflect the solids as they are at
 * that moment.
 */
#include "engine/navigation/Navigation.h"
#include "tests/engine/navigation/FloorTest.h"

#include <glm/glm.hpp>

using glm::vec3;

namespace
{
using NavigationTest = FloorTest;

TEST_F(NavigationTest, FollowsFurnitureThatComesAndGoes)
{
    // The two walls end at z = 1 and z = -1, so the door between them is 2 m wide and the straight
    // way of 6 m leads through it.
    AddSolid({0, 1, 3.5f}, {0.2f, 2, 5});  // a wall with a door
    AddSolid({0, 1, -3.5f}, {0.2f, 2, 5});
    const vec3 here(-3, FloorHeight, 0), there(3, FloorHeight, 0);
    EXPECT_NEAR(Navigation::GetPathLength(here, there).value(), 6, 0.01f);
    EXPECT_TRUE(Navigation::IsWayFree(here, there));

    // Being 1.5 m deep, the cupboard leaves 0.25 m on each side of the door, too little to pass.
    SceneObject* cupboard = AddSolid({0, 1, 0}, {0.5f, 2, 1.5f}, Furniture);
    EXPECT_FALSE(Navigation::GetPathLength(here, there));
    EXPECT_FALSE(Navigation::IsWayFree(here, there));
    cupboard->SetPosition({-2, 1, 0});
    // Now it stands on the straight line but in the open, so there is a way again, only longer
    // than 6 m.
    EXPECT_GT(Navigation::GetPathLength(here, there).value(), 6.1f);
    cupboard->SetActive(false);
    EXPECT_NEAR(Navigation::GetPathLength(here, there).value(), 6, 0.01f);
}

TEST_F(NavigationTest, LeadsOnlyWhereOneCanStand)
{
    AddSolid({-4, 1.5f, 0}, {3, 3, 4});                      // a house without rooms
    AddSolid({0, 0.6f, 0}, {2, 1, 0.8f});                    // a counter
    AddSolid({3.5f, 0.6f, 0}, {4, 1, 4}, Furniture);         // many tables side by side
    AddSolid({0, FloorHeight + 0.1f, 4.5f}, {12, 0.2f, 3});  // a step
    struct Case
    {
        vec3 asked, nearest;
    };
    // A place beside a solid is expected a quarter of a metre from its side: the counter ends at z
    // = 0.4, so 0.65 is right. The third and fourth points lie just above a counter and a table,
    // whose tops must not be offered although they are nearer than the floor.
    const Case cases[] = {{{-2, 1, 5}, {-2, FloorHeight + 0.2f, 5}},
                          {{-4.2f, 0, 1.6f}, {-4.2f, FloorHeight, 2.25f}},
                          {{0, 1.2f, 0.1f}, {0, FloorHeight, 0.65f}},
                          {{3.6f, 1.2f, -1.5f}, {3.6f, FloorHeight, -2.25f}}};
    for (const auto& [asked, nearest] : cases)
    {
        SCOPED_TRACE(asked.x);
        const vec3 found = Navigation::FindNearest(asked, 5).value();
        EXPECT_LT(glm::distance(found, nearest), 0.15f);
        EXPECT_FLOAT_EQ(found.y, nearest.y);
    }
    // The highest solid ends at 3 m, so nothing lies within 5 m of this point and the result is
    // empty.
    EXPECT_FALSE(Navigation::FindNearest({0, 20, 0}, 5));
    EXPECT_TRUE(Navigation::GetPathLength({0, FloorHeight, -3}, {0, FloorHeight + 0.2f, 5}));  // up the step
}

// The wall divides the whole floor. From x = -2 a radius of 4 m reaches to x = 2 on the far side,
// so places chosen by distance alone would soon fail among 50 tries.
TEST_F(NavigationTest, FindsRandomPlacesThatOneCanWalkTo)
{
    AddSolid({0, 1, 0}, {0.2f, 2, 12});
    const vec3 here(-2, FloorHeight, 0);
    for (int i = 0; i < 50; ++i)
    {
        const vec3 place = Navigation::FindRandom(here, 4).value();
        EXPECT_LT(place.x, 0);
        EXPECT_LT(glm::distance(place, here), 4.1f);
    }
}
}  // namespace
