/*
 * Checks the things that a player can carry. One test puts each saveable item down by hand in a
 * room of its own, far from the canteen, then quits, loads again and compares where the items
 * stand. The rooms are plain colliders that belong to no save, so they have to be built again
 * before time runs on. The other two tests call the placing and picking-up methods directly and
 * watch the canteen's rating and the messages on screen.
 */
#include "engine/physics/BoxCollider.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

#include <filesystem>
#include <map>
#include <utility>

using glm::vec3;

namespace
{
constexpr float height = 3, width = 5;

/// Floor, wall and ceiling around that place.
void AddRoom(vec3 middle)
{
    // The slabs are 1 thick and their middles lie half a unit outside, so the inner faces are at y
    // = 0, y = 3 and z = +2.5.
    for (const vec3 away : {vec3(0, -0.5f, 0), {0, height + 0.5f, 0}, {0, height / 2, width / 2 + 0.5f}})
    {
        SceneObject* const slab = World::AddObject("Slab");
        slab->SetPosition(middle + away);
        slab->AddComponent<BoxCollider>()->SetSize({width, away.z == 0 ? 1 : height, away.z == 0 ? width : 1});
    }
}

std::map<std::string, vec3> FindAll()
{
    // The rooms start at z = 60, so z > 50 leaves out whatever the canteen itself contains. Places
    // are kept by item ID, so of two equal things only the last would count.
    std::map<std::string, vec3> places;
    for (const PickablesScript* thing : World::FindAll<PickablesScript>())
        if (const vec3 place = thing->object->GetPosition(); place.z > 50)
            places[thing->itemToPlace->itemID] = place;
    return places;
}

using ThingsToCarry = PlayedGame;

TEST_F(ThingsToCarry, AreFoundAgainWhereThePlayerHasPutThem)
{
    LoadScene("Canteen");
    Play(0.5f);
    std::map<std::string, vec3> expected;
    constexpr vec3 firstRoom(-120, 0, 60);  // beside the canteen
    vec3 room = firstRoom;
    for (const auto& file : std::filesystem::directory_iterator("data/items"))
    {
        const BuildItem& item = *DataManager::GetBuildItemData(file.path().stem().string());
        // Skipping before the room moves on leaves no gap in the row, which the rebuilding loop
        // after the restart relies on.
        if (item.dontSaveObject)
            continue;
        SCOPED_TRACE(item.itemID);
        AddRoom(room);
        PlayerScript::Instance()->TeleportPlayer(room - vec3(0, 0, 1), {0, 0, 0}, true, true);
        Hold(item.itemID);

        // Wall things are aimed at the wall's inner face, ceiling things at the underside of the
        // ceiling, and the rest at the floor 1.5 in front of the player.
        const vec3 place = room
                           + (item.isWallObject      ? vec3(0, 1.4f, width / 2)
                              : item.isCeilingObject ? vec3(0, height, 0.5f)
                                                     : vec3(0, 0, 0.5f));
        LookAt(place);
        player.Press("Mouse/Right");
        Play(0.5f);
        EXPECT_FALSE(PlayerScript::Instance()->pickupScript->GetCurrHeldItem());
        expected[item.itemID] = place;
        room.x += width;
    }

    const auto expectAll = [&]
    {
        const auto found = FindAll();
        // A thing that is missing counts as 1000 away, so it fails with its ID instead of throwing
        // in at().
        for (const auto& [id, place] : expected)
            EXPECT_LT(found.contains(id) ? glm::distance(found.at(id), place) : 1000, 0.1f) << id;
    };
    // Checking before the restart as well tells a failed placing from a failed save.
    expectAll();
    QuitAndStartAgain();
    LoadScene("Canteen");
    // After three items room.x is -105, which gives rooms at -120, -115 and -110 again.
    for (vec3 again = firstRoom; again.x < room.x; again.x += width)
        AddRoom(again);  // or everything would fall
    Play(0.5f);
    expectAll();
}

TEST_F(ThingsToCarry, MakeTheCanteenMorePopularWhileTheyStandThere)
{
    LoadScene("Canteen");
    Play(0.5f);
    PopularityRankManager& canteen = *PopularityRankManager::Instance();
    const float rating = canteen.CustomerAddRating();
    for (const auto& [name, factor] : {std::pair("PotPlant", 3.1f / 3), {"LuckyCat", 1.1f}, {"Trophy", 1.2f}})
    {
        SCOPED_TRACE(name);
        const SceneObject& original = *World::GetTemplate("items/" + std::string(name));
        auto& thing = *World::Instantiate(original)->GetComponent<PickablesScript>();
        // A thing counts from being placed or from being loaded as placed. Picking it up has to
        // restore the plain rating each time, since the next round and the next item are measured
        // against it.
        for (const auto& put : {&PickablesScript::Placed, &PickablesScript::LoadedAsPlacedItem})
        {
            (thing.*put)();
            EXPECT_FLOAT_EQ(canteen.CustomerAddRating(), rating * factor);
            thing.OnItemPickedUp();
            EXPECT_FLOAT_EQ(canteen.CustomerAddRating(), rating);
        }
    }
}

TEST_F(ThingsToCarry, TellWhenTheyBringLuckAndWhenTheyTakeItAway)
{
    LoadScene("Canteen");
    Play(0.5f);
    auto& cat = *World::Instantiate(*World::GetTemplate("items/LuckyCat"))->GetComponent<PickablesScript>();
    cat.Placed();
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Popularity grows faster"));
    Play(4);
    cat.OnItemPickedUp();
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Popularity bonus gone"));
}
}  // namespace
