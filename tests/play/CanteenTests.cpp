/*
 * Watches the people of the canteen frame by frame for jumps, for standing still while they should
 * walk and for walking through furniture, and checks that equal chance leads to equal places.
 * FindFurnitureAt answers what fixed thing a walker is in; the first test asks it for each walker
 * in each frame.
 */
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/core/Layer.h"
#include "game/npcs/NpcMovement.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
using Canteen = PlayedGame;

/// What stands where somebody is, without what lies on the floor or hangs above.
std::string FindFurnitureAt(vec3 feet)
{
    // With its radius the body reaches from about 0.35 to 1.1 above the feet. Colliders with a
    // body of their own are passed over, and an empty name means that the place is free.
    const Physics::Capsule body{feet + vec3(0, 0.45f, 0), feet + vec3(0, 1, 0), 0.1f};
    for (const Collider* collider : Physics::FindInCapsule(body, solidLayers))
        if (!collider->GetBody())
            return collider->object->name;
    return "";
}

TEST_F(Canteen, PeopleSpendTheirBreakInIt)
{
    struct Guest
    {
        NpcMovement* movement;
        vec3 place;
        float heldUp = 0;
        bool hasSat = false;
    };
    LoadScene("Canteen");
    PlayFrame();
    std::vector<Guest> guests;
    for (NpcMovement* movement : World::FindAll<NpcMovement>())
        guests.push_back({movement, movement->object->GetPosition()});

    for (int frame = 0; frame < 150 / Time::PhysicsStep; ++frame)
    {
        PlayFrame();
        for (Guest& guest : guests)
        {
            const vec3 place = guest.movement->object->GetPosition();
            // The exchange hands out the place of the last frame and stores the new one, so this
            // is the way of one frame. A long one is a jump.
            const float way = glm::distance(std::exchange(guest.place, place), place);
            const std::string who = guest.movement->object->name + " after " + std::to_string(frame) + " frames";
            ASSERT_LT(way, 0.06f) << who;
            guest.hasSat |= guest.movement->GetState() == NpcMovement::State::Sits;
            const bool isUp = guest.movement->object->GetComponent<NavAgent>()->IsEnabled();
            if (guest.movement->GetState() != NpcMovement::State::Walks || !isUp)
                continue;
            // Less than 0.002 in a frame counts as standing still, and one faster frame sets the
            // time back to 0. While somebody sits, the time is left as it is.
            guest.heldUp = way < 0.002f ? guest.heldUp + Time::PhysicsStep : 0;
            ASSERT_LT(guest.heldUp, 5) << who;
            ASSERT_EQ(FindFurnitureAt(place), "") << who;
        }
    }
    EXPECT_GT(std::ranges::count(guests, true, &Guest::hasSat), 4);
    const vec3 ball = World::FindObject("Ball")->GetPosition();
    EXPECT_LT(std::abs(ball.x) + std::abs(ball.z), 12);
    // From -0.01 to 0.23, so the ball is on the floor and has not fallen through it.
    EXPECT_NEAR(ball.y, 0.11f, 0.12f);
}

TEST_F(Canteen, GoesTheSameWayWithTheSameChance)
{
    const auto play = [this]
    {
        // Seeded before the scene loads, so that choices made while loading are the same too.
        Chance::Seed(1);
        LoadScene("Canteen");
        Play(50);  // before the game saves
        std::vector<vec3> places;
        for (const NpcMovement* movement : World::FindAll<NpcMovement>())
            places.push_back(movement->object->GetPosition());
        Loop::EndRun();
        return places;
    };
    const auto places = play();
    EXPECT_EQ(play(), places);
}
}  // namespace
