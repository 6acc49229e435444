/*
 * Plays the pirate's treasure hunt in the village: won, lost on time, given up, left by changing
 * the scene, and with furniture in the way. Begin pays the pirate and leads into a running hunt,
 * where fishing and stories are not offered. Each ending is then checked with ExpectNothingLeft,
 * which wants both offered again, no treasure left and empty hands. The last test examines the
 * hiding places themselves, on which the others depend when they walk to a treasure.
 */
#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/GameHost.h"
#include "game/npcs/OnTriggerEnterNPCQuest.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
/// Once the toy shop is open, a pirate waits in the village.
class TreasureHunt : public PlayedGame
{
protected:
    // Sets the tickets to 2000 each time, which Begin needs to work out the price.
    void ComeIn()
    {
        LoadScene("Village");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        GameManager::Instance()->SetCurrency(CurrencyType::Ticket, 2000);
    }

    static bool IsFishingOffered() { return World::FindObject("Jetty/Place")->GetComponent<Collider>()->IsRunning(); }
    static bool IsStoryOffered()
    {
        return std::ranges::any_of(World::FindAll<OnTriggerEnterNPCQuest>(), &OnTriggerEnterNPCQuest::IsOffered);
    }
    static SceneObject& Host() { return *World::FindObject("host-harta"); }
    static float GetTickets() { return GameManager::Instance()->GetCurrency(CurrencyType::Ticket); }
    // Prizes go into the bag, so its size is their number as long as nothing else is put there.
    static std::size_t CountPrizes() { return InventoryManager::Instance()->globalBag.SaveListItem().size(); }
    // The list shows one moment only. Handing in a treasure changes it, so the winning test asks
    // for a new one after each.
    static std::vector<SceneObject*> FindTreasures()
    {
        std::vector<SceneObject*> treasures;
        for (const auto* thing : PlacedObjectStorage::Instance()->object->GetComponentsInChildren<PickablesScript>())
            if (thing->itemToPlace->itemID == "item-treasure")
                treasures.push_back(thing->object);
        return treasures;
    }

    void Ask()
    {
        StandAt(Host().ToWorld({0, 0, 1.5f}), Host().GetPosition() + vec3(0, 1.2f, 0));
        Use(Host().GetPosition() + vec3(0, 1.2f, 0), "Talk");
        Play(0.5f);
    }
    // Presses at most six times and not at all if the piece is already there. The check at the end
    // reports a conversation that never gets to it.
    void ListenUntil(const std::string& piece)
    {
        for (int lines = 0; lines < 6 && !player.Sees(piece); ++lines)
        {
            player.Press("Return");
            Play(0.5f);
        }
        EXPECT_TRUE(player.Sees(piece));
    }
    void Begin()
    {
        // The quest has to be over before the scene is loaded, since the pirate is not there while
        // the toy shop is closed.
        OfflineDataManager::Instance()->questDataList.push_back({"mainan-10", 1, true});
        ComeIn();
        Ask();
        ListenUntil("Aye aye, Captain!");
        player.Press("1");
        ListenUntil("How to play");
        for (int page = 0; page < 2; ++page)
        {
            EXPECT_TRUE(player.Sees("How to play"));
            player.Press("Return");
            Play(0.5f);
        }
        Play(3);
        Play(6);
        EXPECT_TRUE(player.Hears("Treasure BGM"));
        EXPECT_FALSE(IsFishingOffered() || IsStoryOffered());
        EXPECT_EQ(GetTickets(), 2000 - Host().GetComponent<GameHost>()->playCost);
        // The number of treasures follows from the price: of 2000 tickets, 1500 left means 500
        // paid and 3 treasures, 1000 left means 5, and any other rest means 7.
        EXPECT_EQ(FindTreasures().size(), GetTickets() == 1500 ? 3 : GetTickets() == 1000 ? 5 : 7);
    }
    void Take(const SceneObject& treasure)
    {
        const vec3 place = treasure.GetPosition();
        // Dereferenced without a check, so there has to be walkable ground within 2 of the
        // treasure. HidesTreasuresWhereSheCanTakeThem asks for it within 1.2 of each hiding place.
        GoTo(*Navigation::FindNearest(place, 2));
        LookAt(place + vec3(0, 0.1f, 0));
        Play(0.1f);
        player.Press("Mouse/Right");
        Play(0.4f);
        EXPECT_TRUE(HoldsSomething()) << place.x << ' ' << place.z;
    }
    void ExpectNothingLeft()
    {
        EXPECT_TRUE(IsFishingOffered() && IsStoryOffered());
        EXPECT_TRUE(FindTreasures().empty());
        EXPECT_FALSE(HoldsSomething());
        EXPECT_FALSE(player.Hears("Treasure BGM"));
    }
    // After the last words the bag button has to return, and half a second of walking has to move
    // her, which shows that the controls are hers again.
    void Listen(const std::string& words)
    {
        Play(7);
        EXPECT_TRUE(player.Sees(words));
        ListenUntil("Bag");
        const vec3 before = PlayerScript::Instance()->object->GetPosition();
        player.Hold("S");
        Play(0.5f);
        player.LetGo("S");
        EXPECT_GT(glm::distance(PlayerScript::Instance()->object->GetPosition(), before), 0.3f);
    }
};

TEST_F(TreasureHunt, IsWonByWhoeverBringsEverything)
{
    Begin();
    player.Hold("Left Shift");
    // Without HasFailure, a treasure that cannot be taken would stay at the front of the list and
    // the loop would never end.
    for (std::vector<SceneObject*> left = FindTreasures(); !left.empty() && !HasFailure(); left = FindTreasures())
    {
        Take(*left.front());
        GoTo(Host().ToWorld({0, 0, 1.2f}));
        Use(Host().GetPosition() + vec3(0, 1, 0), "Give it");
        Play(0.3f);
    }
    player.LetGo("Left Shift");
    EXPECT_TRUE(player.Sees("Finished!"));
    Listen("All of them! Here's your prize. Now turn round, I have to hide everything again.");
    ExpectNothingLeft();
    EXPECT_GE(CountPrizes(), 1);
    EXPECT_LE(CountPrizes(), 4);

    // The piano is kinematic so that it stays where it is and the pirate has to find a way around
    // it.
    World::Instantiate(*World::GetTemplate("items/Piano"),
                       {.parent = PlacedObjectStorage::Instance()->object, .position = PlaceOf("Treasure hunt/Heap 2")})
        ->GetComponent<Body>()
        ->SetKinematic(true);  // on his way
    const vec3 post = Host().GetPosition();
    // As long as she has not turned round, he must not move at all.
    Play(1);
    EXPECT_EQ(Host().GetPosition(), post);
    LookAt(PlayerScript::Instance()->object->GetPosition() + vec3(5, 0, 0));
    Play(0.5f);
    LookAt(post);
    // Half a second out of her sight is enough for him to be more than 2 away; he then gets 20
    // seconds to hide everything and return to his post.
    EXPECT_GT(glm::distance(Host().GetPosition(), post), 2);
    Play(20);
    EXPECT_LT(glm::distance(Host().GetPosition(), post), 0.1f);
    EXPECT_TRUE(World::FindObject("host-harta/Talk")->IsActive());
}

TEST_F(TreasureHunt, IsLostWhenTheTimeIsOver)
{
    Begin();
    // She still holds a treasure when the time runs out, so the end also has to empty her hands.
    Take(*FindTreasures().front());
    // Looks once per second and gives up after 95, so a clock that never ends fails in the next
    // line instead of hanging.
    for (int seconds = 0; seconds < 95 && !player.Sees("Time's up!"); ++seconds)
        Play(1);
    EXPECT_TRUE(player.Sees("Time's up!"));
    Listen("Time's up! The rest is still out there. … Where did I put it? Arrr…");
    ExpectNothingLeft();
    EXPECT_EQ(CountPrizes(), 0);

    // One ticket short of the price of 500, so he refuses and tells her where to earn some.
    GameManager::Instance()->SetCurrency(CurrencyType::Ticket, 499);
    Ask();
    Play(3);
    player.Press("Return");
    Play(3);
    EXPECT_TRUE(player.Sees("The toys in the toy shop earn some. They don't even need a map."));
}

TEST_F(TreasureHunt, LeavesNothingBehindWhenSheGivesUpOrGoes)
{
    Begin();
    // Read after the price is paid, so the comparison at the end shows that giving up brings no
    // tickets back.
    const float paid = GetTickets();
    Take(*FindTreasures().front());
    const vec3 flag = PlaceOf("White flag");
    StandAt(flag + vec3(-1.1f, 0, 0.3f), flag + vec3(0, 0.6f, 0));
    Use(flag + vec3(0, 0.6f, 0), "Wave the white flag");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Stop the hunt?"));
    player.ClickOn("OK");
    Listen("Time's up! The rest is still out there. … Where did I put it? Arrr…");
    ExpectNothingLeft();
    EXPECT_EQ(GetTickets(), paid);
    EXPECT_EQ(CountPrizes(), 0);
}

TEST_F(TreasureHunt, EndsWithItsScene)
{
    Begin();
    Take(*FindTreasures().front());
    // The place on the jetty where fishing would otherwise be offered.
    StandAt({13, 0.2f, -8.75f}, {13.5f, 0, -5.5f});
    EXPECT_FALSE(player.Sees("Go fishing"));  // one game at a time
    // Leaves in the middle of the hunt. Her hands have to be empty on arrival, and coming back
    // must not find anything of the old hunt.
    SceneLoadManager::Instance()->LoadScene("Street");
    ArriveIn("Street");
    EXPECT_FALSE(HoldsSomething());
    EXPECT_TRUE(player.Sees("Bag"));
    ComeIn();
    ExpectNothingLeft();
}

/// She has furnished the village before the pirate came.
TEST_F(TreasureHunt, LeavesRoomForHerFurniture)
{
    OfflineDataManager::Instance()->questDataList.push_back({"mainan-10", 1, true});
    // The scene is loaded once just to read where the pirate and the hiding places are. Begin
    // loads it again, this time with the saved tables.
    ComeIn();
    // The first table stands exactly on the pirate's own post, the others on hiding places.
    std::vector<ItemGroundedWithPropertiesSaveData> tables{{{{"item-table"}, Host().GetPosition(), vec3(0)}, ""}};
    for (const auto& place : World::FindObject("Hiding places")->GetChildren())
        if (tables.size() < 15)
            tables.push_back({{{"item-table"}, place->GetPosition(), vec3(0)}, ""});
    OfflineDataManager::Instance()->SaveListItemGround("Village", tables);
    Begin();
    const auto expectRoom = [](const SceneObject& where)
    {
        // No placed thing other than the object itself may be within 0.3 of it.
        for (const auto* thing : PlacedObjectStorage::Instance()->GetThings())
            EXPECT_TRUE(thing->object == &where
                        || glm::distance(thing->object->GetPosition(), where.GetPosition()) > 0.3f)
                << where.name;
    };
    expectRoom(Host());
    for (const SceneObject* treasure : FindTreasures())
        expectRoom(*treasure);
    // Room must not be made by throwing away her furniture: all tables have to be there besides
    // the treasures.
    EXPECT_EQ(PlacedObjectStorage::Instance()->GetThings().size(), tables.size() + FindTreasures().size());
}

TEST_F(TreasureHunt, HidesTreasuresWhereSheCanTakeThem)
{
    ComeIn();
    EXPECT_FALSE(Host().IsActive());  // the toy shop is closed
    const vec3 start = World::FindObject("Treasure hunt/Start")->GetPosition();
    const auto& places = World::FindObject("Hiding places")->GetChildren();
    EXPECT_GE(places.size(), 16);
    for (const auto& place : places)
    {
        SCOPED_TRACE(place->name);
        const vec3 bottom = place->GetPosition();
        // The ray starts 0.3 above the place and goes 1 down, so it finds the floor even if the
        // place is slightly sunk into it.
        const auto floor = Physics::CastRay(bottom + vec3(0, 0.3f, 0), {0, -1, 0}, 1, fixedLayers);
        ASSERT_TRUE(floor);
        EXPECT_NEAR(floor->point.y, bottom.y, 0.04f);
        // The ball reaches from 0.08 to 0.32 above the place, so the floor itself does not count
        // but anything standing there does.
        EXPECT_TRUE(Physics::FindInBall(bottom + vec3(0, 0.2f, 0), 0.12f, solidLayers).empty());
        const auto beside = Navigation::FindNearest(bottom, 1.2f);
        ASSERT_TRUE(beside);
        // An empty result would mean that no path leads there from the start of the hunt.
        EXPECT_TRUE(Navigation::GetPathLength(start, *beside));
    }
}
}  // namespace
