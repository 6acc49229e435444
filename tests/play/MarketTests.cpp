/*
 * Plays the market in the city: what it sells at which level, whether its seller can be seen while
 * he talks, and whether the little town keeps the right time in its sky. The tests write level,
 * money and hour straight into the managers, then stand before a thing and use it as a player
 * would. Places are worked out from the objects in the scene, so the stalls may move without
 * changing the numbers here. The tables of cases run within one test, and later rows rely on
 * earlier ones having finished their purchase or talk.
 */
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/interaction/OnTriggerBuyBuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "tests/PlayerHands.h"

#include <cmath>
#include <glm/glm.hpp>
#include <utility>

using glm::vec3;

namespace
{
/// Somebody has more money than wishes, and goes to the market in the city.
using Market = PlayedGame;

TEST_F(Market, SellsMoreWithEachLevelOfTheCanteen)
{
    LoadScene("City");
    ArriveIn("City");
    const struct
    {
        // The ware is the object in the scene, the name is what the prompt calls it.
        const char *ware, *name;
        int level;
        float price;
    } cases[] = {{"Stone cat", "Stone Cat", 3, 5'000},
                 {"Noodle stone", "Noodle Agate", 3, 10'000},
                 {"Sleeping star", "Sleeping Star", 3, 20'000},
                 {"Jar with a lodger", "Jar to Let", 6, 35'000},
                 {"Choir of jars", "Choir of Jars", 6, 60'000},
                 {"Dragon jar", "Dragon Jar", 6, 120'000},
                 {"Grandma's telephone", "Grandma's Telephone", 10, 200'000},
                 {"Shadow theatre", "Theatre of the Last Satay", 12, 500'000},
                 {"Little town", "The Whole Town", 15, 1'200'000}};
    // A reference into the manager, so that assigning to it changes the level the game itself
    // sees.
    int& level = PopularityRankManager::Instance()->currPopularityLevel;
    GameManager& purse = *GameManager::Instance();
    for (const auto& [ware, name, neededLevel, price] : cases)
    {
        SCOPED_TRACE(ware);
        const SceneObject& offer = *World::FindObject(ware);
        // Both points are in the offer's own axes: the look goes 0.15 above its origin, and her
        // feet stand 1.3 in front, whichever way the stall is turned.
        const vec3 thing = offer.ToWorld({0, 0.15f, 0});
        const std::string item = offer.GetComponent<OnTriggerBuyBuildItem>()->item->itemID;
        const auto hasIt = [&item] { return InventoryManager::Instance()->globalBag.HasItem(item); };
        StandAt(offer.ToWorld({0, 0, 1.3f}), thing);
        // Exactly the price, so that 0 at the end shows it was paid in full.
        purse.SetCurrency(CurrencyType::Lp, price);

        // One level short but with enough money, so that the level is what stands in the way: the
        // stone cat is refused at 2 and sold at 3.
        level = neededLevel - 1;
        Use(thing, name);
        Play(0.8f);
        EXPECT_TRUE(player.Sees("You can't buy this yet"));
        EXPECT_FALSE(hasIt());

        level = neededLevel;
        TakePicture("for-sale");
        // Using the ware now opens a question, and nothing may be in the bag before she has
        // answered it.
        Use(thing, name);
        Play(0.3f);
        EXPECT_FALSE(hasIt()) << "a slip would cost her all that";
        TakePicture("question");
        player.ClickOn("Buy it");
        Play(2);
        EXPECT_TRUE(hasIt());
        EXPECT_FLOAT_EQ(purse.GetCurrency(CurrencyType::Lp), 0);
    }
}

/// Also from between the counters, where jars and a radio stand.
TEST_F(Market, HasASellerWhoIsSeenWhereverOneTalksToHim)
{
    LoadScene("City");
    ArriveIn("City");
    const SceneObject& seller = *World::FindObject("tukang-antik");
    const vec3 face = seller.GetPosition() + vec3(0, 1.05f, 0);
    for (const float degrees : {30.0f, 60.0f, 285.0f})
    {
        SCOPED_TRACE(degrees);
        // Angles start at the world's z axis and turn towards x: 90 degrees would be {1, 0, 0}
        // from him, and 285 is about {-0.97, 0, 0.26}.
        const float angle = glm::radians(degrees);
        const vec3 beside = seller.GetPosition() + vec3(std::sin(angle), 0, std::cos(angle));
        // The circle can run through a counter, so she gets the nearest place to walk on within 1,
        // or the point itself if there is none.
        StandAt(Navigation::FindNearest(beside, 1).value_or(beside), face);
        player.Press("E");
        Play(1);
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        // Read a second after the talk has begun, when the camera has had time to take its place.
        const vec3 eye = Camera::GetActive()->object->GetPosition();
        constexpr float breadth = 0.2f;
        // Two checks: nothing may sit right at the camera, and a ball of the same breadth must get
        // from his face to the camera without touching anything.
        EXPECT_TRUE(Physics::FindInBall(eye, breadth, Layers({Layer::Prompt, Layer::Pickable})).empty());
        EXPECT_FALSE(Physics::CastBall(face, breadth, eye - face, glm::distance(eye, face),
                                       Layers({Layer::Default, Layer::Prompt, Layer::Pickable})));
        // The talk has to end before she is placed at the next angle.
        HearOut();
    }
}

TEST_F(Market, SellsATownWhoseSkyIsRightWhereverSheCarriesIt)
{
    LoadScene("City");
    Play(0.5f);
    Hold("item-antique-town");
    for (const char* scene : {"Canteen", "City"})
    {
        SCOPED_TRACE(scene);
        LoadScene(scene);
        Play(0.5f);
        // Fetched after each load, since she carries the town from scene to scene and an older
        // reference need not hold.
        const PickablesScript& town = *PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
        // The height is that of an upward arrow turned with the sky: 1 at noon, 0 at 18 and -1 at
        // midnight. 23.9 stays within the day; at 15 degrees an hour it is 1.5 degrees off, far
        // less than the 0.1 allowed.
        for (const auto& [hour, height] : {std::pair(12.0f, 1.0f), {18.0f, 0.0f}, {23.9f, -1.0f}})
        {
            DayNightManager::Instance()->Load(hour);
            Play(0.2f);
            // The rotation is relative to the town, so it does not matter how she holds it.
            const vec3 sun = town.object->FindChild("Sky")->GetLocalRotation() * vec3(0, 1, 0);
            EXPECT_NEAR(sun.y, height, 0.1f);
        }
    }
}
}  // namespace
