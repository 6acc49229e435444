#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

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
        PlayerScript::Instance()->TeleportPlayer(stand->object->ToWorld({0, 1, -1}), {}, false, /*snapToGround*/ true);
        Play(0.3f);
        LookAt(stand->object->ToWorld({0, 1, 0}));
    }

    void WaitFor(const std::string& prompt)
    {
        for (int second = 0; second < 60 && !player.Sees(prompt); ++second)
            Play(1);
        ASSERT_TRUE(player.Sees(prompt));
    }

    StandScript* stand;
};

TEST_F(FirstCustomer, ComesWithinAMinuteAndPays)
{
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    WaitFor("Serve");
    player.Press("E");
    for (int frame = 0; frame < 150 && save.money == 0; ++frame)
        PlayFrame();
    EXPECT_GT(save.money, 0);
    EXPECT_GT(save.brellineTotalRating, 0);  // also if the power fails now
}

TEST_F(FirstCustomer, WaitsUntilTheStandIsFilledUnlessItIsFull)
{
    WaitFor("Serve");
    stand->AddStock(-40);
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Not enough Fritters"));
    EXPECT_TRUE(player.Sees("Serve"));  // somebody still waits
    Hold("item-stock-gorengan");
    EXPECT_FALSE(player.Sees("Serve"));
    player.Press("E");
    Play(0.5f);
    EXPECT_EQ(stand->stockAmount, 20);
    EXPECT_FALSE(HoldsSomething());

    stand->AddStock(20);
    Hold("item-stock-gorengan");
    EXPECT_TRUE(player.Sees("Serve"));
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(HoldsSomething());
}
}  // namespace
