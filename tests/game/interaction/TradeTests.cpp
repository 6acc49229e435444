/*
 * Tests the triggers through which a player gives, pays, buys and takes. Each test puts money or
 * things in place through the managers, calls the trigger directly or by a key, and then checks
 * what has changed hands and what the player is told. Where the callbacks matter, they write into
 * a diary string, so that one comparison covers both which events came and their order. The
 * managers are shared, so tests with several rounds set the money anew or clear notices between
 * them.
 */
#include "engine/data/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/OnTriggerBuyBuildItem.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/interaction/OnTriggerTakeItem.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
/// A player who holds something, and somebody who wants it.
class Trade : public PlayedGame
{
protected:
    Trade()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
    }
};

TEST_F(Trade, OnlyTheRightThingIsTaken)
{
    // An empty list of colors accepts a chair of whatever color, and otherwise one match is
    // enough: red passes for mango or red. The comparison heeds capitals, so "Red" refuses a red
    // chair.
    const struct
    {
        const char *held, *color;
        std::vector<std::string> wantedColors;
        const char* told;
    } cases[] = {
        {"item-chair", "red", {}, "item-chair Chair "},
        {"item-table", "red", {}, "refused "},
        {"item-chair", "red", {"mango", "red"}, "item-chair Chair "},
        {"item-chair", "red", {"Red"}, "refused "},
        {"", "", {}, "refused "},
    };
    for (const auto& [held, color, wantedColors, told] : cases)
    {
        SCOPED_TRACE(testing::Message() << held << ' ' << color << ' ' << wantedColors.size());
        // Each round has its own wish, as its callbacks refer to the diary of that round. That
        // string ends with the round while the wish is not destroyed here, so an old wish must not
        // be triggered later.
        auto* const wish = World::AddObject("Wish")->AddComponent<OnTriggerGiveItem>();
        wish->requiredItems = {DataManager::GetBuildItemData("item-chair")};
        wish->requiredItemProperties = wantedColors;
        std::string diary;
        wish->OnItemGiven.Add(wish, [&](const BuildItem* item) { diary += item->itemID + ' '; });
        wish->OnObjectGiven.Add(wish, [&](const SceneObject* object) { diary += object->name + ' '; });
        wish->OnNotEnoughItems.Add(wish, [&] { diary += "refused "; });

        Hold(held, color);
        // This has to be asked before the giving, which empties her hand and so would change the
        // answer.
        const bool isWanted = wish->IsOffered();
        wish->CheckAndGiveItem();
        EXPECT_EQ(diary, told);
        EXPECT_EQ(isWanted, diary != "refused ");
        // Her hand is empty afterwards if it was so before or if the thing was taken. A refused
        // thing stays with her.
        EXPECT_EQ(HoldsSomething(), *held && !isWanted);
    }
    EXPECT_TRUE(player.Sees("That's not the right thing"));
}

TEST_F(Trade, WhoeverIsBrokeIsToldHowToEarn)
{
    auto* const ride = World::AddObject("Ride")->AddComponent<OnTriggerPayMoney>();
    ride->valueNeeded = 500;
    // 499 is one short of the price and brings the plain refusal, while 20 lies below 100 and
    // brings the hint about earning as well.
    for (const float money : {499.0f, 20.0f})
    {
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, money);
        ride->CheckAndPayMoney();
        Play(1);
        EXPECT_TRUE(player.Sees("Not enough to pay"));
        EXPECT_EQ(player.Sees("Shoot hoops at school and sell your prizes!"), money < 100);
        // Without this the notices of the first round could still be on the screen and answer for
        // the second.
        PopupTextManager::Instance()->ClearNotices();
        Play(1);
    }
}

TEST_F(Trade, WhoeverHasItButDoesNotHoldItIsToldWhereItIs)
{
    const BuildItem* const chair = DataManager::GetBuildItemData("item-chair");
    auto* const wish = World::AddObject("Wish")->AddComponent<OnTriggerGiveItem>();
    wish->requiredItems = {chair};
    InventoryManager& things = *InventoryManager::Instance();
    // The bag comes first, and its chair is not removed before the second round. Then both places
    // hold one, and the answer has to be the one about the hand.
    const std::pair<ItemSlots*, const char*> places[] = {{&things.globalBag, "It is in your bag. Take it in your hand"},
                                                         {&things.hand, "You have it with you. Take it in your hand"}};
    for (const auto& [slots, answer] : places)
    {
        slots->SetItem(1, chair, "", ItemSource::System);
        wish->CheckAndGiveItem();
        PlayFrame();
        EXPECT_TRUE(player.Sees(answer));
        Play(4);  // until that is gone
    }
}

TEST_F(Trade, WhoeverLeavesOneThingInHerHandIsOfferedTheNext)
{
    SceneObject* const judge = World::AddObject("Judge");
    judge->SetPosition({0, 0, 2});
    judge->AddComponent<BoxCollider>()->isTrigger = true;
    judge->layer = Layer::Prompt;
    auto* const wish = judge->AddComponent<OnTriggerGiveItem>();
    wish->interactionNameStringID = "bin-use";
    wish->requiredItems = {DataManager::GetBuildItemData("item-chair"), DataManager::GetBuildItemData("item-ball")};
    // The chair is not to be destroyed at once when it is given, so the prompt has to vanish for
    // another reason than an empty hand.
    wish->immediateDestroyGivenItem = false;
    // The ball lies in slot 1, counted from 0, which is the place she turns to with the key 2
    // below. The prompt must then come back for it.
    InventoryManager::Instance()->hand.SetItem(1, wish->requiredItems.back(), "", ItemSource::System);
    Hold("item-chair");
    player.Press("E");
    EXPECT_FALSE(player.Sees("Throw it away"));
    player.Press("2");
    EXPECT_TRUE(player.Sees("Throw it away"));
}

TEST_F(Trade, AnItemIsPaidForOnlyIfThePlayerGetsIt)
{
    const BuildItem* const plant = DataManager::GetBuildItemData("item-pot-plant");
    const BuildItem* const lights = DataManager::GetBuildItemData("item-string-lights");
    const float plantPrice = plant->itemPrice.GetBuyPrice();
    // Each shelf is used twice. With one coin less than two prices, the first plant is paid for
    // and the second refused. With a single free place the money would do for two, but the second
    // finds no room. The lights are refused both times in spite of 100000.
    const struct
    {
        const BuildItem* item;
        float money;
        int freePlaces;
        const char* told;
        int bought;
    } cases[] = {
        {plant, plantPrice * 2, 100, "You got: Potted Plant ×2", 2},
        {plant, plantPrice * 2 - 1, 100, "You can't buy this yet", 1},
        {plant, plantPrice * 2, 1, "Your bag is full", 1},
        {lights, 100000, 100, "Needs canteen level 3", 0},
    };
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    for (const auto& [item, money, freePlaces, told, bought] : cases)
    {
        SCOPED_TRACE(told);
        // The chairs of the last round go first, then new ones fill the bag up to the free places:
        // 1 free place means 99 chairs, 100 mean none. This counts on a bag of 100 places that
        // holds nothing else.
        bag.DestroyItem("item-chair", 100);
        bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = 100 - freePlaces});
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, money);
        auto* const shelf = World::AddObject("Shelf")->AddComponent<OnTriggerBuyBuildItem>();
        shelf->item = item;
        shelf->appliedItemProperty = "red";
        shelf->Execute();
        shelf->Execute();
        Play(0.5f);
        EXPECT_TRUE(player.Sees(told));
        // A refused purchase must cost nothing, so the money falls by the price of what was really
        // bought.
        EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp),
                  money - static_cast<float>(bought) * item->itemPrice.GetBuyPrice());
        // DestroyItem returns how many it has removed, so this counts the goods and also clears
        // them away for the next round.
        EXPECT_EQ(bag.DestroyItem(item->itemID, 100), bought);
        PopupTextManager::Instance()->ClearAllActivePopUp();
        World::Destroy(shelf->object);
    }
}

TEST_F(Trade, AFeeIsTakenWholeOrNotAtAll)
{
    auto* const gate = World::AddObject("Gate")->AddComponent<OnTriggerPayMoney>();
    gate->valueNeeded = 50;
    std::string diary;
    gate->OnMoneyGiven.Add(gate, [&] { diary += "paid "; });
    gate->OnNotEnoughMoney.Add(gate, [&] { diary += "refused "; });
    // The first fee leaves 99 - 50 = 49. That is one too little for the second, which must leave
    // the 49 alone instead of taking what is there.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 99);
    gate->Execute();
    gate->Execute();
    EXPECT_EQ(diary, "paid refused ");
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 49);
}

TEST_F(Trade, WhoeverHelpsHerselfKeepsWhatSheHas)
{
    InventoryManager& things = *InventoryManager::Instance();
    things.globalBag.AddItem(*DataManager::GetBuildItemData("item-sambal"), {.count = 3});
    auto* const jar = World::AddObject("Jar")->AddComponent<OnTriggerTakeItem>();
    FromJson(*jar, R"({"item": "data/items/item-sambal.json"})");
    jar->Execute();
    jar->Execute();
    // One in the hand and two in the bag are still the three she began with, so using the jar
    // twice has added none to her stock.
    EXPECT_EQ(things.hand.GetItemStock("item-sambal"), 1);
    EXPECT_EQ(things.globalBag.GetItemStock("item-sambal"), 2);
}
}  // namespace
