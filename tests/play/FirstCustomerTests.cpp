/*
 * Follows the first customers at the fritter stand, from the wait for the "Serve" prompt to
 * payment, refilling or a wait in vain. The fixture opens the canteen and puts the player behind
 * the stand; each test then calls WaitFor before it acts, or fills the stand from the bag. The
 * tests share the stand pointer, which is valid once the scene has loaded.
 */
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/Layer.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
/// The player stands behind her first stand, and the canteen has just opened.
class FirstCustomer : public PlayedGame
{
protected:
    FirstCustomer()
    {
        LoadScene("Canteen");
        Play(0.5f);
        stand = StandManager::Instance()->GetStand("stand-gorengan");
        CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
        // The offset is in the stand's own axes, one unit behind it, so it holds however the stand
        // is turned.
        PlayerScript::Instance()->TeleportPlayer(stand->object->ToWorld({0, 1, -1}), {}, false, /*snapToGround*/ true);
        Play(0.3f);
        LookAt(stand->object->ToWorld({0, 1, 0}));
    }

    void WaitFor(const std::string& prompt)
    {
        // Looks once a second and stops at the first sight, so a prompt that is already there
        // costs no time.
        for (int second = 0; second < 60 && !player.Sees(prompt); ++second)
            Play(1);
        // A failed ASSERT returns from this helper alone; the calling test is marked as failed but
        // runs on.
        ASSERT_TRUE(player.Sees(prompt));
    }

    StandScript* stand;
};

TEST_F(FirstCustomer, ComesWithinAMinuteAndPays)
{
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    WaitFor("Serve");
    player.Press("E");
    // Stops at the very frame in which the money arrives. The rating checked below must therefore
    // be saved no later than the money.
    for (int frame = 0; frame < 150 && save.money == 0; ++frame)
        PlayFrame();
    EXPECT_GT(save.money, 0);
    EXPECT_GT(save.brellineTotalRating, 0);  // also if the power fails now
}

TEST_F(FirstCustomer, IsSeenWithAnOrderWhereverThePlayerLooksWhileServing)
{
    WaitFor("Serve");
    const Camera& eyes = *Camera::GetActive();
    const auto getDistance = [&](const CustomerScript* customer)
    { return glm::distance(customer->object->GetPosition(), eyes.object->GetPosition()); };
    // Takes the customer nearest to the camera. There must be at least one, which the "Serve"
    // prompt vouches for.
    const SceneObject& customer = *std::ranges::min(World::FindAll<CustomerScript>(), {}, getDistance)->object;
    for (const float cheek : {-0.15f, 0.15f})
    {
        // Aims at both sides of the face, 0.15 from its middle. The ray is as long as the way
        // there, so nothing behind the customer counts.
        const vec3 from = eyes.object->GetPosition(), way = customer.ToWorld({cheek, 0.9f, 0}) - from;
        EXPECT_FALSE(Physics::CastRay(from, way, glm::length(way), solidLayers));
    }
    for (const float height : {1.3f, 1.1f, 0.9f})
    {
        SCOPED_TRACE(height);
        LookAt(stand->object->ToWorld({0, height, 0}));
        Play(0.5f);
        // Worked out anew for each height, because the camera has turned and the order moves in
        // the picture.
        const vec3 order = eyes.ToPicture(customer.FindChild("Wishes")->GetPosition());
        EXPECT_TRUE(player.Sees("Serve"));
        EXPECT_GT(order.x, 0.4f);  // beside what the display shows on the left
        EXPECT_LT(order.x, 0.8f);
        EXPECT_LT(order.y, 0.9f);
    }
}

TEST_F(FirstCustomer, WaitsUntilTheStandIsFilledUnlessItIsFull)
{
    WaitFor("Serve");
    // Takes away 40, the amount that one box brings back below.
    stand->AddStock(-40);
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Not enough Fritters"));
    EXPECT_TRUE(player.Sees("Serve"));  // somebody still waits
    Hold("item-stock-gorengan");
    // With a box in hand and room in the stand, E fills instead of serving.
    EXPECT_FALSE(player.Sees("Serve"));
    player.Press("E");
    Play(0.5f);
    EXPECT_EQ(stand->stockAmount, 40);
    EXPECT_FALSE(HoldsSomething());

    Hold("item-stock-gorengan");
    // The stand is full now, so the same box no longer hides the prompt; E serves and the box
    // stays in hand.
    EXPECT_TRUE(player.Sees("Serve"));
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(HoldsSomething());
}

TEST_F(FirstCustomer, WhoWaitsInVainMakesTheHeartsMatter)
{
    WaitFor("Serve");
    // The explanation comes in the first round and must stay away in the second.
    for (const bool isNew : {true, false})
    {
        Play(85);
        EXPECT_EQ(player.Sees("How to play"), isNew);
        player.Press("Right");
        player.Press("Return");
    }
}

TEST_F(FirstCustomer, GetsFoodFromTheBagWithFivePresses)
{
    const struct
    {
        const char* device;
        std::vector<const char*> presses;
    } ways[] = {
        {"keyboard", {"Tab", "Return", "Return", "Tab", "E"}},
        {"gamepad", {"Gamepad/View", "Gamepad/A", "Gamepad/A", "Gamepad/View", "Gamepad/X"}},
    };
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // The chair lies in a slot before the food, so simply taking the bag's first thing would bring
    // the wrong one.
    bag.SetItem(0, DataManager::GetBuildItemData("item-chair"), "", ItemSource::System);
    for (const auto& [device, presses] : ways)
    {
        SCOPED_TRACE(device);
        // Put back in each round, because filling the stand uses it up.
        bag.SetItem(40, DataManager::GetBuildItemData("item-stock-gorengan"), "", ItemSource::System);
        stand->AddStock(-40);
        for (const char* press : presses)
        {
            player.Press(press);
            Play(0.5f);
        }
        EXPECT_EQ(stand->stockAmount, 40);
        EXPECT_FALSE(HoldsSomething());
    }
}
}  // namespace
