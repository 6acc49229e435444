/*
 * Buys and opens boxes in a store as a player does, and checks money, bag, refunds, the reel and
 * the value of what is inside. Offer puts a box with known rewards on sale, and Open presses the
 * buttons and stops one frame after the purchase. Tests can thus see that paying and giving happen
 * before the reel has shown anything. The last two tests use the real box files instead.
 */
#include "engine/data/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/items/Purchase.h"
#include "game/inventory/InventoryManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/shop/CaseConfig.h"
#include "game/shop/CaseOpeningVisualController.h"
#include "game/shop/LootboxController.h"
#include "game/shop/LootboxStoreData.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <filesystem>

namespace
{
/// The player stands before a store in which there is a box of our own.
class SurpriseBoxes : public PlayedGame
{
protected:
    SurpriseBoxes()
    {
        LoadScene("Street");
        Play(0.5f);
        GameUIScreensManager::Instance()->OpenShopScreen(*LoadAsset<LootboxStoreData>("data/stores/store-home.json"));
        SetMoney(1000);
    }

    // A single group with a probability of 100 makes a lone reward certain. A box costs 100, so
    // ten cost 1000.
    void Offer(const std::vector<RewardData>& rewards)
    {
        box.caseNameID = "box-home-1";
        box.model = "surprise-box-1";
        box.price.buyPriceProtected = 100;
        box.spinDur = 1;
        box.probabilityGroups = {{.probability = 100, .items = rewards}};
        World::Find<LootboxController>()->SetUpCase(box);
        Play(0.3f);
    }
    // Only one frame is played after the confirmation, so callers find the state right after the
    // purchase, with the reel still turning. A refused purchase never shows the confirmation and
    // is left as it is.
    void Open(const std::string& howMany)
    {
        player.ClickOn(howMany);
        Play(0.5f);
        if (player.Sees("Open it!"))  // she has the money and the room
            player.ClickOn("Open it!");
        PlayFrame();
    }

    static void SetMoney(float amount) { GameManager::Instance()->SetCurrency(CurrencyType::Lp, amount); }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }

    CaseConfig box;
};

TEST_F(SurpriseBoxes, ArePaidAndGivenAtOnceAndOnlyOnce)
{
    const struct
    {
        float money;
        int freePlaces;
        const char* button;
        int opened;
        const char* refusal;  // or what else she sees
    } cases[] = {
        {100, 1, "Open one", 1, "Surprise Boxes"},          {99, 1, "Open one", 0, "You can't buy this yet"},
        {100, 0, "Open one", 0, "Your bag is full"},        {1000, 10, "Open ten", 10, "Surprise Boxes"},
        {999, 10, "Open ten", 0, "You can't buy this yet"}, {1000, 9, "Open ten", 0, "Not enough room in your bag"},
    };
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    for (const auto& [money, freePlaces, button, opened, refusal] : cases)
    {
        SCOPED_TRACE(testing::Message() << button << " with " << money << " Lp and room for " << freePlaces);
        // Both kinds are cleared first, since balls from the case before would take up room.
        // Chairs then fill the bag up to the free places wanted.
        bag.DestroyItem("item-chair", bag.GetAmount());
        bag.DestroyItem("item-ball", bag.GetAmount());
        bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount() - freePlaces});
        SetMoney(money);
        Offer({{RewardType::Item, 1, "item-ball"}});
        Open(button);
        EXPECT_EQ(GetMoney(), money - 100 * static_cast<float>(opened));
        EXPECT_EQ(bag.GetItemStock("item-ball"), opened);
        EXPECT_TRUE(player.Sees(refusal));
        // Ten boxes get 10 * 2 + 4 = 24 seconds for their reels. After a refusal, 4 seconds let
        // the notice go before the next case looks for its own.
        Play(opened == 0 ? 4 : opened * 2 + 4);
        if (opened > 0)
        {
            EXPECT_TRUE(player.Sees("It is in your bag"));
            player.ClickOn("Take it");
        }
        Play(0.5f);
        // Taking the prize only closes it: the things were given with the purchase and must not be
        // given again.
        EXPECT_EQ(bag.GetItemStock("item-ball"), opened);
    }
    // The two purchases that went through opened 1 and 10 boxes, and the refused ones add nothing.
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-lootbox-2")->progress, 11);
}

TEST_F(SurpriseBoxes, PayBackWhatThePlayerHasAlready)
{
    const RewardData cases[] = {{RewardType::Pet, 1, "pet-snail"},
                                {RewardType::PetHouse, 1, "pethouse-hut"},
                                {RewardType::Mading, 1, "poster-sea"}};
    for (const RewardData& reward : cases)
    {
        SCOPED_TRACE(reward.GetNameFinal());
        const ItemData* const thing = reward.FindThing();
        // A reward that has no thing behind it pays back a fixed 4.
        const float refund = thing ? thing->itemPrice.GetSellPrice() : 4;
        SetMoney(1000);
        Offer({reward});
        Open("Open ten");
        // Ten boxes use up all of the 1000, so what is left is refunds. The first reward is kept
        // and the nine after it are paid back.
        EXPECT_EQ(GetMoney(), refund * 9);
        EXPECT_TRUE(reward.IsOwned());
        Play(4 + 10 * 2);
        EXPECT_TRUE(player.Sees("You already have " + reward.GetNameFinal()));
        player.ClickOn("Take it");
        Play(0.5f);
    }
}

TEST_F(SurpriseBoxes, AreNotOpenedByWhoeverTakesThePrizeTwice)
{
    Offer({{RewardType::Item, 1, "item-ball"}});
    Open("Open one");
    Play(4);
    player.Press("Return");
    // Short enough that the prize is still closing, so the second Return must not reach the button
    // of the box behind it.
    Play(0.15f);
    player.Press("Return");
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Open it!"));
    player.Press("Return");  // now she means the box
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Open it!"));
}

TEST_F(SurpriseBoxes, HaveAReelThatStopsAtWhatIsInThem)
{
    const CaseConfig& home = *LoadAsset<CaseConfig>("data/boxes/home-1.json");
    auto& reel = *World::Find<CaseOpeningVisualController>();
    // The middle of the reel is where the winning card has to stop.
    const float pointer = reel.object->GetPosition().x;
    for (const RewardData* const reward : home.GetItemList())
    {
        reel.PopulateTheCaseWithNewItems(home);
        reel.PlayCaseOpening(*reward, 0.5f);
        // A little longer than the 0.5 seconds of the spin, so the cards stand still when they are
        // measured.
        Play(0.7f);
        const CaseSkinItem* nearest = nullptr;
        const auto wayTo = [&](const CaseSkinItem* card) { return std::abs(card->object->GetPosition().x - pointer); };
        for (const CaseSkinItem* const card : reel.object->GetComponentsInChildren<CaseSkinItem>())
            if (!nearest || wayTo(card) < wayTo(nearest))
                nearest = card;
        // Addresses are compared and not contents, so the card must show this very entry, even if
        // another has the same name.
        EXPECT_EQ(nearest->reward, reward) << reward->GetNameFinal();
    }
}

/// Nobody gets rich by opening them, even with everything in them at home.
TEST_F(SurpriseBoxes, BringLessThanAThirdOfTheirPrice)
{
    // Things count at their sale price and money at its own amount. Other rewards without a thing
    // count as 0.
    const auto valueOf = [](const RewardData& reward)
    {
        const ItemData* const thing = reward.FindThing();
        return thing ? Purchase::GetSaleAmount(thing->itemPrice) : reward.type == RewardType::Lp ? reward.amount : 0;
    };
    for (const auto& file : std::filesystem::directory_iterator("data/boxes"))
    {
        const CaseConfig& config = *LoadAsset<CaseConfig>(file.path().string());
        // The values are in Lp, so they cannot be compared with a price in another currency.
        if (config.price.moneyType != CurrencyType::Lp)
            continue;
        float value = 0;
        // Adds up the average value of one opening. The items of a group share its probability
        // equally: one worth 40, in a group of two with a probability of 50, adds 40 * 50 / 100 /
        // 2 = 10.
        for (const ProbabilityGroup& group : config.probabilityGroups)
            for (const RewardData& reward : group.items)
                value += valueOf(reward) * static_cast<float>(group.probability) / 100
                         / static_cast<float>(group.items.size());
        EXPECT_LT(value, config.price.GetBuyPrice() / 3) << file.path();
    }
}
}  // namespace
