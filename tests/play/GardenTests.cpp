/*
 * Takes plots from bare soil to a sold harvest and checks growing time, fertiliser, a full bag,
 * the save and the price of a second field. A plant is a row in the saved list, with its land, the
 * seconds left and its seed, and the seconds run down until it is ripe at zero. Some tests write
 * such a row before ComeHome loads the village, others plant by hand. From there they act through
 * prompts and read the result from the sign, the bag or the same list.
 */
#include "engine/ui/pieces/Badge.h"
#include "game/activities/garden/PlantSystem.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/items/Purchase.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/PlayerHands.h"

#include <cmath>

using glm::vec3;

namespace
{
class Garden : public PlayedGame
{
protected:
    void ComeHome()
    {
        LoadScene("Village");
        Play(1);
        // Nobody can then step between her and a plot while a test waits.
        World::FindObject("People")->SetActive(false);
    }
    // The parameter hides the member of the same name, so this works for the second field too. She
    // stands 1.6 before the plot and looks just above the soil.
    void LookAtPlot(vec3 plot)
    {
        StandAt(plot + vec3(0, 0, -1.6f), plot + vec3(0, 0.3f, 0));
        Play(0.3f);
    }
    // Looks at nothing by itself: the plot must already be in view, after LookAtPlot. The prompt
    // is checked before the key, so a wrong state of the plant shows up here and not in a later
    // check.
    void UsePlot(const std::string& prompt)
    {
        EXPECT_TRUE(player.Sees(prompt));
        player.Press("E");
        Play(0.5f);
    }
    void UseAtTheStall(const std::string& thing, float height, const std::string& prompt)
    {
        const vec3 place = World::FindObject("Garden/Stall/" + thing)->GetPosition();
        StandAt({place.x + 1.5f, 0, place.z}, place + vec3(0, height, 0));
        Use(place + vec3(0, height, 0), prompt);
        Play(0.5f);
    }
    /// Its first thing comes into her hand.
    void TakeFromBag()
    {
        player.Press("Tab");
        Play(0.5f);
        player.Press("Return");
        // Four steps down lead to the entry that puts the thing into her hand. If the order of
        // entries changes, the check at the end fails.
        for (int row = 0; row < 4; ++row)
            player.Press("Down");
        player.Press("Return");
        player.Press("Escape");
        Play(1);
        EXPECT_TRUE(HoldsSomething());
    }
    // Finds the badge within 1 of the member plot, so it can't read a sign in the second field.
    // Without a badge there it returns an empty text.
    std::string ReadSign() const  // above the plot
    {
        for (const Badge* const badge : World::FindAll<Badge>())
            if (glm::distance(badge->object->GetPosition(), plot) < 1)
                return badge->text;
        return "";
    }
    static std::vector<LandSaveData>& GetPlants() { return OfflineDataManager::Instance()->landPlantList; }
    static ItemSlots& GetBag() { return InventoryManager::Instance()->globalBag; }

    // In the save this plot is called land-2, which is why the tests below write rows with that
    // name.
    const vec3 plot{-13, 0, 2.6f};
};

// The id must belong to a seed, because the result of the cast is used directly.
const SeedItem& GetSeed(const std::string& id)
{
    return *dynamic_cast<const SeedItem*>(DataManager::GetBuildItemData(id));
}

TEST_F(Garden, BringsMoneyToWhoBuysSeedsAndWaits)
{
    ComeHome();
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 20);
    LookAtPlot(plot);
    UsePlot("Feel the soil");
    EXPECT_TRUE(player.Sees("Soft, warm and hungry. Hold some seeds and come back."));
    UseAtTheStall("Chilli seeds", 0.1f, "Chilli Seeds");
    TakeFromBag();
    LookAtPlot(plot);
    UsePlot("Plant");
    EXPECT_FALSE(HoldsSomething());
    // The seed needs 600 seconds, and half a second has passed since it was planted, so the sign
    // is already below 10:00.
    EXPECT_EQ(ReadSign(), "09:59");

    LoadScene("Street");
    // Plants must go on growing while she is in another scene: 600 - 125 leaves 475 seconds. The
    // 10 seconds of tolerance cover the loading and walking in between.
    Play(125);
    StartAgain();
    ComeHome();
    LookAtPlot(plot);
    EXPECT_NEAR(GetPlants().front().currentDuration, 475, 10);
    // A sack saves about 120 seconds, so three bring 475 down to about 115.
    for (int sack = 0; sack < 3; ++sack)
    {
        Hold("item-fertiliser");
        UsePlot("Fertilise");
    }
    const float secondsLeft = GetPlants().front().currentDuration;
    EXPECT_NEAR(secondsLeft, 115, 15);
    // Waits for the time that is really left, with half a second more so that zero is surely
    // passed.
    Play(secondsLeft + 0.5f);
    EXPECT_EQ(ReadSign(), "<text=plant-ripe>");
    UsePlot("Harvest");
    EXPECT_TRUE(player.Sees("Feel the soil"));
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-plant-1")->progress, 1);

    // The harvest has to be the first thing in the bag, since that is what TakeFromBag takes.
    TakeFromBag();
    UseAtTheStall("Buyer", 0.8f, "Sell what you hold");
    // She began with 20 and paid for the seeds, so 60 or more means that the harvest brought a
    // clear gain.
    EXPECT_GE(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 60);
    StartAgain();
    EXPECT_TRUE(GetPlants().empty());
}

TEST_F(Garden, HasPlantsThatShowHowFarTheyAre)
{
    struct Case
    {
        float secondsLeft;
        PlantState state;
    };
    // Each state is tested on both sides of its border. For a seed of 600 seconds the borders are
    // 450 and 300, and the border itself belongs to the later state: 451 is still a seed, 450 a
    // sprout. A hundredth of a second is not ripe yet, while zero and less are.
    constexpr Case cases[] = {{600, PlantState::Seed},   {451, PlantState::Seed},  {450, PlantState::Sprout},
                              {301, PlantState::Sprout}, {300, PlantState::Plant}, {0.01f, PlantState::Plant},
                              {0, PlantState::Ripe},     {-100, PlantState::Ripe}};
    for (const auto& [secondsLeft, state] : cases)
        EXPECT_EQ(GetSeed("item-seed").GetState(secondsLeft), state) << secondsLeft;
}

TEST_F(Garden, NeverTakesLongerThanItsSeedsWhateverTheSaveSays)
{
    // A time far beyond what the seed needs must be cut down to its 600 seconds. A little over a
    // second passes before the sign is read, so it stands somewhere in the 09:50s.
    GetPlants() = {{"land-2", 1e30f, "item-seed"}};
    ComeHome();
    LookAtPlot(plot);
    EXPECT_TRUE(ReadSign().starts_with("09:5")) << ReadSign();
}

TEST_F(Garden, KeepsTheHarvestUntilThereIsRoomForIt)
{
    OfflineDataManager::Instance()->landPlantList = {{"land-2", 0, ""}};  // as older games saved it
    ComeHome();
    // As many sticks as the bag has places leave no room for the harvest.
    GetBag().AddItem(*DataManager::GetBuildItemData("item-stick"), {.count = GetBag().GetAmount()});
    LookAtPlot(plot);
    UsePlot("Harvest");
    EXPECT_TRUE(player.Sees("Your bag is full"));
    // One stick goes and frees one place. The refused harvest must still be on the plot, and
    // taking it fills the bag again, which the next check shows.
    GetBag().DestroyItem("item-stick");
    UsePlot("Harvest");
    EXPECT_TRUE(GetBag().CheckInventoryIsFull());
    EXPECT_TRUE(GetPlants().empty());
}

TEST_F(Garden, TakesFertiliserUntilTheLastSecond)
{
    OfflineDataManager::Instance()->landPlantList = {{"land-2", 130, "item-seed"}};
    ComeHome();
    LookAtPlot(plot);
    // From 130 seconds the first sack leaves about 10, so there is nothing to harvest yet. The
    // second saves more than is left and must make the plant ripe, not be refused.
    for (const bool isRipe : {false, true})
    {
        Hold("item-fertiliser");
        UsePlot("Fertilise");
        EXPECT_FALSE(HoldsSomething());
        EXPECT_EQ(player.Sees("Harvest"), isRipe);
    }
    // A ripe plant offers its harvest even to a hand with fertiliser in it, and the third sack is
    // not used up.
    Hold("item-fertiliser");
    EXPECT_FALSE(player.Sees("Fertilise"));
    UsePlot("Harvest");
    EXPECT_TRUE(HoldsSomething());
}

TEST_F(Garden, HasASecondFieldForWhoeverPaysForIt)
{
    ComeHome();
    const vec3 sign = World::FindObject("Garden/Field for sale/Price")->GetPosition(), newPlot{-10.6f, 0, 9.2f};
    const auto buy = [&]
    {
        StandAt(sign + vec3(0.6f, 0, -1.6f), sign);
        Use(sign, "Buy the field");
        Play(0.5f);
    };
    // Enough money for the field, so that the first refusal can only come from the canteen's
    // level. The field costs 12000, which leaves 500.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 12500);
    buy();
    EXPECT_TRUE(player.Sees("Needs canteen level 4"));
    PopularityRankManager::Instance()->LoadPopularity(20000);
    buy();
    player.ClickOn("Buy it");
    EXPECT_FLOAT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 500);

    // The bought field has to be there after a restart, and its plots must take seeds under their
    // own names.
    StartAgain();
    ComeHome();
    Hold("item-seed");
    LookAtPlot(newPlot);
    UsePlot("Plant");
    EXPECT_EQ(GetPlants().front().landID, "land-field2-3");
}

/// Not even to somebody who waits for nothing.
TEST_F(Garden, NeverCostsMoreThanItBrings)
{
    ComeHome();
    const BuildItem& fertiliser = *DataManager::GetBuildItemData("item-fertiliser");
    for (const char* const id : {"item-seed", "item-seed-eggplant", "item-seed-watermelon"})
    {
        const SeedItem& seed = GetSeed(id);
        // A sack can't be bought in parts, so the number is rounded up: at 120 seconds a sack, 600
        // seconds need 5 sacks and 601 need 6.
        const float sacks = std::ceil(seed.growDuration / PlantSystem::Instance()->GetFertilizerValue(fertiliser));
        const float costs = seed.itemPrice.GetBuyPrice() + sacks * fertiliser.itemPrice.GetBuyPrice();
        // Every chance must pay on its own, not just the average, so bad luck never costs her
        // money. Breaking even is not enough either.
        for (const Chances& harvest : seed.harvestItem.itemChances)
            EXPECT_GT(Purchase::GetSaleAmount(harvest.item.front()->itemPrice), costs) << id;
    }
}
}  // namespace
