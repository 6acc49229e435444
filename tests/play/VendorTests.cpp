/*
 * Checks that money comes in without the player's work, from vendors in the street and from the
 * canteen while she is elsewhere. Both tests prepare the save before they load a scene, then
 * travel and compare the purse and the saved entries before and after. Vendors keep their earnings
 * until she collects them, whereas the canteen pays straight into her purse.
 */
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

namespace
{
/// The player earns without working, and fetches it.
class Vendors : public PlayedGame
{
protected:
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Arrive();
    }
    // Called on its own when the game itself has changed the scene, through an exit or the load
    // manager.
    void Arrive()
    {
        Play(4);
        if (SceneObject* const people = World::FindObject("People"))
            people->SetActive(false);  // they would stand in the way
    }

    // Hides the Use of the base class: this one takes a name and a point in the space of that
    // object. It only turns the head, so the player must already be near enough.
    void Use(const std::string& thing, vec3 where, const std::string& prompt)
    {
        LookAt(World::FindObject(thing)->ToWorld(where));
        Play(0.2f);
        EXPECT_TRUE(player.Sees(prompt)) << thing;
        player.Press("E");
        Play(0.5f);
    }

    /// What it had is hers now.
    void Collect(const std::string& vendor, float within)
    {
        SCOPED_TRACE(vendor);
        const SceneObject& stall = *World::FindObject("Vendors/" + vendor);
        WalkTo(stall.ToWorld({0, 0, 1.6f}), within);
        const float before = GetMoney();
        Use("Vendors/" + vendor, {0, 1.2f, 0}, "Collect the money");
        // Each vendor starts with 500.5, of which at least 500 must arrive, and no fraction may
        // end up in the purse.
        EXPECT_GE(GetMoney() - before, 500);
        EXPECT_EQ(GetMoney(), std::floor(GetMoney()));
    }

    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static const StandSaveData& GetFritters()
    {
        return FindOrAdd<&StandSaveData::standID>(OfflineDataManager::Instance()->standsDataList, "stand-gorengan");
    }
};

TEST_F(Vendors, EarnForThePlayerWhereverSheIs)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // All four vendors start locked and with the same sum, but a quest is finished for Cendol
    // alone.
    save.questDataList.push_back({"cendol-1", 1, true});
    for (const char* vendor : {"Sate", "FoodVendor1", "Cendol", "Piscok"})
        save.foodVendorList.push_back({.vendorID = vendor, .currMoney = 500.5f, .isUnlocked = false});
    ComeTo("Street");

    WalkTo({0, 0, 16}, 0.3f);
    Collect("FoodVendor1", 0.5f);
    // Comes with the first collection and has to be closed before she can walk on.
    EXPECT_TRUE(player.Sees("This vendor is your partner now, and earns money all by itself."));
    player.Press("Escape");
    Play(0.5f);
    WalkTo({0, 0, 8.6f}, 0.3f);
    Collect("Sate", 0.5f);
    WalkTo({0, 0, -9}, 0.3f);
    LookAt(World::FindObject("Vendors/Piscok")->ToWorld({0, 0.8f, 0}));
    EXPECT_FALSE(player.Sees("Collect the money"));  // its quest is still to come
    WalkTo({0, 0, -16.4f}, 0.3f);
    Collect("Cendol", 0.5f);
    const float money = GetMoney();

    WalkTo({0, 0, -20.5f}, 0.3f);
    Use("Exits/To the City", {0, 1.2f, 0}, "City Centre");
    Arrive();
    Play(10);
    Use("Exits/To the Street", {0, 1.2f, 0}, "Food Street");
    Arrive();
    // The time in the city has filled the jars and not the purse.
    EXPECT_EQ(GetMoney(), money);
    EXPECT_TRUE(World::FindObject("Vendors/Cendol/Open/Jar/Coins 1")->IsActive());
    EXPECT_TRUE(World::FindObject("Vendors/Piscok/Closed")->IsActive());

    // Entry 2 is Cendol, by the order in which the vendors were added above.
    const float earned = save.foodVendorList[2].currMoney;
    EXPECT_GT(earned, 40);
    save.SaveAllData();
    StartAgain();
    ComeTo("Street");
    // Not exactly equal, because it goes on earning while she arrives.
    EXPECT_NEAR(OfflineDataManager::Instance()->foodVendorList[2].currMoney, earned, 20);
    EXPECT_EQ(GetMoney(), money);
}

TEST_F(Vendors, SellFrittersWhileThePlayerIsAway)
{
    OfflineDataManager::Instance()->questDataList.push_back({"gorengan-3", 1, true});  // brought the cook
    ComeTo("Canteen");
    WalkTo({-2.4f, 0, -1.1f}, 0.4f);
    Use("Open sign", {0, -1, 0}, "Open the canteen");
    SceneLoadManager::Instance()->LoadScene("School");
    Arrive();
    // Read after the arrival, so that only the sixty seconds below are measured.
    const int stock = GetFritters().stockAmount;
    const float money = GetMoney(), wage = GetFritters().staffDur;
    EXPECT_GT(stock, 10);
    Play(60);
    const auto tellsOfIt = [](const std::string& text) { return text.starts_with("Canteen earned: Lp "); };
    EXPECT_TRUE(std::ranges::any_of(player.ReadAll(), tellsOfIt));
    EXPECT_GT(GetMoney(), money);

    const int left = GetFritters().stockAmount;
    EXPECT_LT(left, stock);
    SceneLoadManager::Instance()->LoadScene("Canteen");
    // Goes frame by frame, since the four seconds of Arrive would give customers time to buy and
    // change the stock that is compared next.
    while (World::GetSceneName() != "Canteen")
        PlayFrame();
    PlayFrame();
    EXPECT_EQ(GetFritters().stockAmount, left);
    EXPECT_LT(GetFritters().staffDur, wage - 10);
    EXPECT_EQ(StandManager::Instance()->GetStand("stand-gorengan")->stockAmount, left);
}
}  // namespace
