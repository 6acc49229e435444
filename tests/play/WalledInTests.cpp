/*
 * Plays scenes in which walls or furniture block the spot where a character wants to stand, sit or
 * pass, and checks how the game copes. The tests load a scene, put obstacles at named places, let
 * time run and then look at where things ended up. Furniture goes under PlacedObjectStorage, while
 * the walls are plain colliders on the Pickable layer. The order of steps matters: some obstacles
 * must stand before the character arrives, others close round one who is already there.
 */
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/events/EventManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Seat.h"
#include "game/npcs/Stroller.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

using glm::vec3;

namespace
{
/// The player has a free hand with furniture.
class WalledIn : public VisitedGame
{
protected:
    // Encloses a square round the middle. The walls are centred 1.6 out and 0.4 thick, so their
    // inner faces are 1.4 away and their outer ones 1.8. The length of 3.6 is 2 * 1.6 + 0.4, which
    // makes neighbours meet at the corners without a gap.
    static void BuildWallsRound(vec3 middle)
    {
        constexpr float way = 1.6f;
        for (const vec3 side : {vec3(way, 0, 0), vec3(-way, 0, 0), vec3(0, 0, way), vec3(0, 0, -way)})
        {
            SceneObject* const wall = World::AddObject("Wall");
            wall->layer = Layer::Pickable;
            wall->SetPosition(middle + side);
            // A wall moved along z, such as (0, 0, 1.6), has x == 0 and must be long in x; the
            // other two are long in z.
            const bool isAcross = side.x == 0;
            wall->AddComponent<BoxCollider>()->SetSize({isAcross ? 3.6f : 0.4f, 3, isAcross ? 0.4f : 3.6f}, {0, 1, 0});
        }
    }
    // The body is kinematic, so gravity and collisions don't shift the thing: if it moves later,
    // game code has moved it.
    static const SceneObject& PutDown(const char* thing, vec3 place)
    {
        SceneObject& made = *World::Instantiate(*World::GetTemplate(thing),
                                                {.parent = PlacedObjectStorage::Instance()->object, .position = place});
        made.GetComponent<Body>()->SetKinematic(true);
        return made;
    }
    static bool IsHere() { return World::FindObject("murid-hewan"); }
};

TEST_F(WalledIn, WhoeverCannotGetInWaitsOutside)
{
    ComeIn("Canteen", "pet-food");
    for (const char* place : {"Before the counters", "Before the round table"})
        BuildWallsRound(PlaceOf(std::string("Pet food/") + place));
    Await("murid-hewan");
    const SceneObject& there = *World::FindObject("murid-hewan");
    StandAt(there.ToWorld({0, 0, -1.4f}), there.GetPosition());
    Use(there.ToWorld({0, 1, 0}), "Talk");
}

TEST_F(WalledIn, WhoeverFindsATableInTheirPlaceStandsBesideIt)
{
    LoadScene("Canteen");
    Play(0.5f);
    // The tables are placed and saved before ComeIn, so that they are already in the way when the
    // guest looks for a place.
    for (const char* place : {"Before the counters", "Before the round table"})
        World::Instantiate(*World::GetTemplate("items/Table"), {.parent = PlacedObjectStorage::Instance()->object,
                                                                .position = PlaceOf(std::string("Pet food/") + place)});
    OfflineDataManager::Instance()->SaveAllData();
    const auto expectFreePlace = [](const char* when)
    {
        const vec3 place = PlaceOf("murid-hewan");
        // Reaches from 0.3 to 1.1 above the place (0.4 - 0.1 to 1 + 0.1), high enough to miss the
        // floor and low enough to meet furniture.
        const Physics::Capsule body{place + vec3(0, 0.4f, 0), place + vec3(0, 1, 0), 0.1f};
        EXPECT_TRUE(Physics::FindInCapsule(body, Layers({Layer::Pickable})).empty()) << when;
    };
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    expectFreePlace("when he comes");
    OfflineDataManager::Instance()->SaveAllData();
    LoadScene("Canteen");
    Play(1);
    expectFreePlace("when she comes back");
}

TEST_F(WalledIn, WhoeverSitsWhereSomebodyComesToStandGetsUp)
{
    LoadScene("Village");
    Play(0.5f);
    const vec3 place = PlaceOf("Story3/Talik behind a stone");
    SceneObject& chair = *World::Instantiate(*World::GetTemplate("items/Chair"),
                                             {.parent = PlacedObjectStorage::Instance()->object, .position = place});
    chair.GetComponent<Body>()->SetKinematic(true);
    SceneObject& passerBy = *World::Instantiate(*World::GetTemplate("Stroller"), {.position = place + vec3(-1, 0, 0)});
    auto& movement = *passerBy.GetComponent<NpcMovement>();
    passerBy.GetComponent<Stroller>()->RunAndStay(place);
    Seat& seat = *chair.GetComponent<Seat>();
    movement.SitOn(seat);
    PlayUntil([&movement] { return movement.IsSitting(); });

    // While the seat is not for everybody, a Bystander at the same spot must not drive the sitter
    // off. Once the flag is set, one second has to be enough for the sitter to get up and the
    // chair to move more than 0.3.
    seat.isForEverybody = false;
    World::Instantiate(*World::GetTemplate("Bystander"), {.position = place});
    Play(2);
    EXPECT_TRUE(movement.IsSitting()) << "guests eat in peace";
    seat.isForEverybody = true;
    Play(1);
    EXPECT_FALSE(movement.IsSitting());
    EXPECT_GT(glm::distance(chair.GetPosition(), place), 0.3f);
}

TEST_F(WalledIn, ATableThatStandsInSomebodysPlaceMovesAsideWithAllThatIsOnIt)
{
    LoadScene("Village");
    Play(0.5f);
    const vec3 place = PlaceOf("Story3/Talik behind a stone"), tableTop(0, 0.57f, 0);
    const SceneObject& globe = PutDown("items/Globe", place + tableTop);  // is in the way, too
    const SceneObject& table = PutDown("items/Table", place);
    World::Instantiate(*World::GetTemplate("Bystander"), {.position = place});
    Play(2);
    EXPECT_GT(glm::distance(table.GetPosition(), place), 0.3f);
    // The globe started exactly tableTop above the table, so a distance under 0.1 from that offset
    // shows that both made the same move.
    EXPECT_LT(glm::distance(globe.GetPosition(), table.GetPosition() + tableTop), 0.1f);
}

TEST_F(WalledIn, WhatStandsInThePlaceOfACartMovesAsideWhenItComesBack)
{
    OfflineDataManager::Instance()->currTime = 5.9f;
    LoadScene("Canteen");
    Play(0.5f);
    const vec3 place = PlaceOf("Meatballs");
    const SceneObject& table = PutDown("items/Table", place);
    // No EXPECT follows: the test rests on this wait ending, which needs the table to get more
    // than 1 away.
    PlayUntil([&] { return glm::distance(table.GetPosition(), place) > 1; });
}

TEST_F(WalledIn, AThiefWhoCannotGetToTheStandTakesNothing)
{
    OfflineDataManager::Instance()->currTime = 9;
    ComeIn("Canteen", "pencuri");
    const StandScript& stand = *StandManager::Instance()->GetStand("stand-gorengan");
    const int stockBefore = stand.stockAmount;
    const vec3 place = stand.besideQueue->GetPosition();
    BuildWallsRound(place);
    // A Ref, because the wait below ends when the thief is destroyed and has to ask about him
    // after that; a plain pointer would dangle.
    const Ref<SceneObject> thief = World::FindObject("Thief/Thief");
    thief->SetPosition(place + vec3(0, 0, -5));
    PlayUntil([&thief] { return !thief; });
    EXPECT_EQ(stand.stockAmount, stockBefore);
}

TEST_F(WalledIn, WhoeverCannotGetOutGoesWhenNobodyLooks)
{
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    const vec3 place = PlaceOf("murid-hewan");
    BuildWallsRound(place);
    // At 2.5 the player is outside the walls, whose outer faces are at 1.8, and looks at the
    // guest. For 30 seconds that must keep him there; turning towards +z, away from him, lets him
    // go within 10.
    StandAt(place + vec3(0, 0, 2.5f), place);
    EventManager::Instance()->FinishAllEvent();
    Play(30);
    EXPECT_TRUE(IsHere());
    LookAt(place + vec3(0, 0, 20));
    Play(10);
    EXPECT_FALSE(IsHere());
}

TEST_F(WalledIn, WhoeverIsGoneInTheMiddleOfATalkLeavesThePlayerFree)
{
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::Events);
    Greet("murid-hewan");
    // Makes sure the talk really holds the controls; otherwise the last check would pass without
    // proving anything.
    ASSERT_FALSE(GameInputManager::IsPlaying());
    World::Destroy(World::FindObject("murid-hewan"));
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
}
}  // namespace
