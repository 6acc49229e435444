#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "game/core/Deed.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The player buys what the canteen needs, and gets rid of the rest. Nobody is in her way.
class Supplies : public PlayedGame
{
protected:
    Supplies()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
    }

    /// She stands that far south of a thing and looks at it.
    void GoTo(const std::string& name, float distance, float height)
    {
        const vec3 thing = World::FindObject(name)->GetPosition();
        StandAt(thing + vec3(0, 1, -distance), thing + vec3(0, height, 0));
    }

    void Drop(const std::string& id, vec3 place)
    {
        const SceneObject& original = *DataManager::GetBuildItemData(id)->GetTemplate();
        SceneObject* const things = PlacedObjectStorage::Instance()->object;
        World::Instantiate(original, {.parent = things, .position = place})->GetComponent<PickablesScript>()->Placed();
    }
    float GetMoney() const { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(Supplies, AreBoughtFromTheShelfOnceWithEachPress)
{
    const BuildItem& stock = *DataManager::GetBuildItemData("item-stock-gorengan");
    const float price = stock.itemPrice.GetBuyPrice();
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, price * 2.5f);
    PlayerScript::Instance()->TeleportPlayer({8.3f, 0.8f, -0.6f}, {}, false, false);
    LookAt(World::FindObject("Shop/Refills/Fritters")->GetPosition() + vec3(0, 0.1f, 0));
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Box of Fritters"));
    for (int presses = 0; presses < 4; ++presses)
        player.Press("E");
    Play(0.5f);
    EXPECT_EQ(InventoryManager::Instance()->globalBag.GetItemStock(stock.itemID), 2);
    EXPECT_FLOAT_EQ(GetMoney(), price / 2);
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
}

TEST_F(Supplies, NeverHideWhatStandsBesideThem)
{
    PlayerScript::Instance()->TeleportPlayer({8.3f, 0.8f, -0.7f}, {}, false, false);
    for (const auto& [offer, name] : {std::pair("Fritters", "Box of Fritters"),
                                      {"Drinks", "Crate of Drinks"},
                                      {"Noodles", "Box of Noodles"},
                                      {"Crisps", "Box of Crisps"},
                                      {"Market cakes", "Basket of Market Cakes"},
                                      {"Juice", "Crate of Fruit"}})
    {
        LookAt(World::FindObject("Shop/Refills/" + std::string(offer))->GetPosition() + vec3(0, 0.1f, 0));
        Play(0.2f);
        EXPECT_TRUE(player.Sees(name)) << name;
    }
}

TEST_F(Supplies, AreSoldFromTheHand)
{
    const float amount = Purchase::GetSaleAmount(DataManager::GetBuildItemData("item-chair")->itemPrice);
    Hold("item-chair");
    GoTo("Scrap basket", 1.5f, 0.8f);
    player.Press("E");
    player.Press("E");  // too fast to be told anything
    Play(0.3f);
    EXPECT_FALSE(HoldsSomething());
    EXPECT_FLOAT_EQ(GetMoney(), amount);
    EXPECT_FALSE(player.Sees("Hold something first. Air is free."));
    Play(0.6f);
    player.Press("E");
    Play(0.3f);
    EXPECT_TRUE(player.Sees("Hold something first. Air is free."));
    EXPECT_FLOAT_EQ(GetMoney(), amount);
}

TEST_F(Supplies, StayIfAQuestNeedsThem)
{
    Hold("item-cat");
    GoTo("Scrap basket", 1.6f, 0.5f);
    player.Press("E");
    Play(0.3f);
    EXPECT_TRUE(player.Sees("Nobody buys this"));
    EXPECT_TRUE(HoldsSomething());
    player.Press("G");
    Play(1);
    EXPECT_FALSE(HoldsSomething());
    EXPECT_FALSE(World::FindObject("Things/Cat")->AwaitsDestruction());
    EXPECT_FLOAT_EQ(GetMoney(), 0);
}

TEST_F(Supplies, AreExplainedByTheirSeller)
{
    PlayerScript::Instance()->TeleportPlayer({8.6f, 0.8f, -2}, {}, false, false);
    LookAt(World::FindObject("Shop/Seller")->GetPosition() + vec3(0, 1.1f, 0));
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Ask Pak Grosi"));
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("How to play"));
}

TEST_F(Supplies, ThatAreThrownIntoTheBasketArePaidForOnce)
{
    const float amount = Purchase::GetSaleAmount(DataManager::GetBuildItemData("item-ball")->itemPrice);
    Hold("item-ball");
    auto* const another =
        PlayerScript::Instance()->pickupScript->GetCurrHeldItem()->object->AddComponent<BoxCollider>();
    another->SetSize(vec3(0.1f));
    another->SetEnabled(false);  // like all of what she holds
    GoTo("Scrap basket", 0.6f, 0.6f);
    Play(1);
    EXPECT_FLOAT_EQ(GetMoney(), 0);  // she only stands there with it
    GoTo("Scrap basket", 1.6f, 0.5f);
    player.Press("G");
    Play(2);
    EXPECT_FLOAT_EQ(GetMoney(), amount);
}

TEST_F(Supplies, ThatArePlacedBesideTheBinStayThere)
{
    Hold("item-chair");
    const Ref<PickablesScript> chair = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    GoTo("Bin", 1.6f, 0.3f);
    player.Press("Mouse/Right");
    Play(1);
    EXPECT_FALSE(HoldsSomething());
    EXPECT_TRUE(chair);
}

TEST_F(Supplies, ADecorationInTheBinDecoratesNothing)
{
    const auto getRating = []
    {
        PopularityRankManager& canteen = *PopularityRankManager::Instance();
        const float before = canteen.totalRating;
        canteen.CustomerAddRating();
        return canteen.totalRating - before;
    };
    const float rating = getRating();
    const vec3 bin = World::FindObject("Bin")->GetPosition();
    Drop("item-globe", bin + vec3(0, 0.3f, 1.5f));
    EXPECT_GT(getRating(), rating);
    SceneObject* const globe = World::FindObject("Things/Globe");
    globe->GetComponent<Body>()->SetKinematic(false);
    globe->SetPosition(bin + vec3(0, 0.3f, 0));
    Play(0.2f);
    EXPECT_FALSE(World::FindObject("Things/Globe"));
    EXPECT_FLOAT_EQ(getRating(), rating);
}

TEST_F(Supplies, WhatIsUnlockedStaysSo)
{
    const auto isUnpacked = [] { return World::FindObject("Another bin/Unpacked")->IsActive(); };
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 1000);
    GoTo("Another bin", 1.5f, 0.3f);
    player.Press("E");
    Play(0.3f);
    EXPECT_TRUE(player.Sees("Needs canteen level 2"));
    EXPECT_FALSE(isUnpacked());

    PopularityRankManager::Instance()->currPopularityLevel = 2;
    player.Press("E");
    Play(0.3f);
    EXPECT_FALSE(isUnpacked()) << "it would be for good";
    player.ClickOn("Buy it");
    EXPECT_TRUE(isUnpacked());
    EXPECT_FLOAT_EQ(GetMoney(), 600);
    StartAgain();
    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(isUnpacked());
    EXPECT_FLOAT_EQ(GetMoney(), 600);
}

TEST_F(Supplies, LitterDrivesCustomersAwayUntilItIsInTheBin)
{
    const TrashManager& canteen = *TrashManager::Instance();
    const vec3 bin = World::FindObject("Bin")->GetPosition();
    for (int pieces = 0; pieces < 5; ++pieces)
        Drop("item-trash", bin + vec3(0.4f * static_cast<float>(pieces), 0, 1));
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Litter is piling up"));
    EXPECT_FLOAT_EQ(canteen.GetTrashPercentageExp(), 0.9f);
    player.Press("Return");
    player.Press("Return");  // she has read what that means
    Play(0.5f);

    Entity listener;
    int swept = 0;
    Deeds::done.Add(&listener, [&swept](Deed deed, const std::string&) { swept += deed == Deed::Sweep; });
    GoTo("Crumpled paper", 0.8f, 0.05f);
    player.Press("Mouse/Right");
    Play(0.5f);
    EXPECT_TRUE(HoldsSomething());
    EXPECT_EQ(canteen.GetCurrentTrash(), 4);
    EXPECT_FLOAT_EQ(canteen.GetTrashPercentageExp(), 1);
    GoTo("Bin", 1.5f, 0.4f);
    player.Press("E");
    Play(0.2f);
    EXPECT_FALSE(HoldsSomething());

    Hold("item-trash");
    GoTo("Bin", 1.6f, 0.4f);
    player.Press("G");
    Play(2);
    EXPECT_FALSE(HoldsSomething());
    EXPECT_EQ(canteen.GetCurrentTrash(), 4);
    EXPECT_EQ(swept, 1);  // the other piece has never lain there
}

TEST_F(Supplies, SweepingIsSeenAtOnceHoweverMuchLitterLies)
{
    TrashManager& canteen = *TrashManager::Instance();
    for (int pieces = 0; pieces < 25; ++pieces)
        SpawnTrashScript::Instance()->SpawnTrash();
    for (const int shown : {20, 19, 18})
    {
        EXPECT_EQ(canteen.GetCurrentTrash(), shown);
        canteen.RemoveTrashGameobject(*canteen.GetTrashGameobject());
    }
}

TEST_F(Supplies, ThrownLitterCountsWhereItComesToRest)
{
    const vec3 inside(-3.4f, 0.8f, -7.5f), outside(-3.4f, 0.8f, -12);
    for (const auto& [from, to, pieces] : {std::tuple(inside, outside, 0), {outside, inside, 1}})
    {
        Hold("item-trash");
        PlayerScript::Instance()->TeleportPlayer(from, {}, false, /*snapToGround*/ true);
        Play(0.3f);
        LookAt(to + vec3(0, 0.5f, 0));
        player.Press("G");
        Play(8);
        EXPECT_FALSE(HoldsSomething());
        EXPECT_EQ(TrashManager::Instance()->GetCurrentTrash(), pieces);
    }
}

TEST_F(Supplies, LitterLiesBesideOtherLitter)
{
    std::vector<vec3> places;
    for (int pieces = 0; pieces < 20; ++pieces)
    {
        SpawnTrashScript::Instance()->SpawnTrash();
        PlayFrame();
        const auto& things = PlacedObjectStorage::Instance()->object->GetChildren();
        const vec3 place = things.back()->GetPosition();
        for (const vec3 other : places)
            EXPECT_GT(glm::distance(place, other), 0.15f);
        places.push_back(place);
    }
}

TEST_F(Supplies, CustomersLeaveLitterNowAndThen)
{
    const auto leave = [](int customers)
    {
        for (int customer = 0; customer < customers; ++customer)
            SpawnTrashScript::Instance()->TrySpawnTrash();
        return TrashManager::Instance()->GetCurrentTrash();
    };
    EXPECT_EQ(leave(100), 1);
    Play(179);
    EXPECT_EQ(leave(100), 1);
    Play(2);
    EXPECT_EQ(leave(100), 2);
    LoadScene("School");
    EXPECT_EQ(TrashManager::Instance()->GetCurrentTrash(), 2);  // it still lies there
}
}  // namespace
