/*
 * Checks what the canteen's stands sell by themselves while hired staff is paid, and how the
 * player hears of it. Sales come in rounds of a minute, so the tests write a stand's record, play
 * a little over a minute and compare stock, wages, money and rating. Stands sell if the canteen is
 * open, the hour is right and the stand has a cook, wages and enough food. The constructor takes
 * the staff from all stands, so that just the stand which a test sets up can sell.
 */
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/HiddenButtons.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/Undisturbed.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <iterator>
#include <set>

namespace
{
/// The canteen while the player is away.
class PassiveIncome : public PlayedGame
{
protected:
    PassiveIncome()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
        // Set after the first frame, so that nothing read from the save in that frame can replace
        // it.
        OfflineDataManager::Instance()->isBrellineOpen = true;
        for (StandSaveData& other : OfflineDataManager::Instance()->standsDataList)
            other.isStaffUnlocked = false;  // bakso comes with its cook
    }

    // Tests keep this reference while time passes, which relies on the list leaving its entries in
    // place.
    static StandSaveData& RecordOf(const std::string& stand)
    {
        return FindOrAdd<&StandSaveData::standID>(OfflineDataManager::Instance()->standsDataList, stand);
    }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(PassiveIncome, StandsSellAsLongAsTheyHaveFoodAndPaidStaff)
{
    // A round takes 60 seconds of wages, so 300 become 240, while 5 still pay for a whole round
    // and end at 0, not below. With 5 or 4 in stock exactly 4 are sold. With 3 nothing is sold and
    // no wages are used, just as without staff, without wages or at tier -1, which is a stand not
    // yet opened.
    const struct
    {
        int tier, stock;
        bool hasStaff;
        float paidFor;
        int leastSold, mostSold;
        float stillPaidFor;
    } cases[] = {
        {0, 40, true, 300, 4, 14, 240}, {0, 40, true, 5, 4, 14, 0},     {0, 5, true, 300, 4, 4, 240},
        {0, 4, true, 300, 4, 4, 240},   {0, 3, true, 300, 0, 0, 300},   {0, 40, true, 0, 0, 0, 0},
        {0, 40, false, 300, 0, 0, 300}, {-1, 40, true, 300, 0, 0, 300},
    };
    for (const auto& [tier, stock, hasStaff, paidFor, leastSold, mostSold, stillPaidFor] : cases)
    {
        SCOPED_TRACE(testing::Message() << tier << ' ' << stock << ' ' << hasStaff << ' ' << paidFor);
        constexpr float price = 5;
        StandSaveData& stand = RecordOf("stand-gorengan");
        stand = {"stand-gorengan", tier, stock, hasStaff, paidFor, price};
        const float moneyBefore = GetMoney(), ratingBefore = PopularityRankManager::Instance()->totalRating;
        // The tenth of a second beyond the minute makes sure that the round falls within this
        // time.
        Play(60.1f);

        const int sold = stock - stand.stockAmount;
        EXPECT_GE(sold, leastSold);
        EXPECT_LE(sold, mostSold);
        EXPECT_EQ(stand.staffDur, stillPaidFor);
        // Each piece brings 5 * 0.8 * 3 = 12, so 4 sold pieces bring 48.
        EXPECT_FLOAT_EQ(GetMoney() - moneyBefore, static_cast<float>(sold) * price * 0.8f * 3);
        EXPECT_EQ(PopularityRankManager::Instance()->totalRating > ratingBefore, sold > 0);
        // In this case the wages run out during the round, which the player is told. The window is
        // closed so that it does not stand open in the next case.
        if (paidFor == 5)
        {
            Play(1);
            EXPECT_TRUE(player.Sees("The wages have run out, so your cook is having a break. "
                                    "Pay at the plan board to get the pans going again!"));
            PopUpWindow::CloseAll();
        }
    }
}

TEST_F(PassiveIncome, WhatSheReadsIsWhatSheCanPay)
{
    // The price of 5 used elsewhere gives 12 a piece, which is whole anyway. These prices give
    // 9.6, 16.8 and 31.2, so the sum has to be rounded somewhere before it reaches the purse.
    for (const float price : {4.0f, 7.0f, 13.0f})
    {
        RecordOf("stand-gorengan") = {"stand-gorengan", 0, 40, true, 300, price};
        Play(60.1f);
        EXPECT_EQ(GetMoney(), std::floor(GetMoney()));
    }
}

TEST_F(PassiveIncome, NewsWaitUntilATalkOrAGameIsOverAndComeInOneSum)
{
    // Compares the beginning alone, so that news of whatever sum is found.
    const auto hasNews = [this]
    {
        const auto isNews = [](const std::string& text) { return text.starts_with("Canteen earned: Lp "); };
        return std::ranges::any_of(player.ReadAll(), isNews);
    };
    HiddenButtons game;
    Undisturbed fight;
    // Three ways to be busy, each of which must hold the news back by itself. The lambdas are
    // wrapped because each has a type of its own and the list needs a common one.
    for (const std::function<void(bool)>& setGoingOn :
         {std::function([&](bool isOn) { game.Set(isOn); }), std::function([&](bool isOn) { fight.Set(isOn); }),
          std::function([](bool isOn) { GameInputManager::Instance()->SetInDialogueCutscene(isOn); })})
    {
        RecordOf("stand-gorengan") = {"stand-gorengan", 0, 40, true, 300, 5};
        const float moneyBefore = GetMoney();
        setGoingOn(true);
        // Long enough for two rounds, whose gains must then be told as one sum.
        Play(121);
        const std::string earned = GameManager::Instance()->GetFormattedCurrency(
            CurrencyType::Lp, GetMoney() - moneyBefore, /*withUnit*/ true);
        EXPECT_FALSE(hasNews());
        setGoingOn(false);
        Play(2);
        EXPECT_TRUE(player.Sees("Canteen earned: " + earned));
        // Lets the message go, or the next case would find it while no news may show.
        Play(5);
    }
}

TEST_F(PassiveIncome, WhoeverGainsALevelMeanwhileHearsOfNewPlans)
{
    // With both factors off the 7000 count in full, enough for a new level.
    PopularityRankManager::Instance()->AddRating(7000, /*applyTrashFactor*/ false, /*applyEarningsFactors*/ false);
    std::set<std::string> news;
    // A message shows for a short time, so the texts are gathered every second. The set keeps one
    // that stays longer just once.
    for (int second = 0; second < 8; ++second)
    {
        Play(1);
        PopUpWindow::CloseAll();  // it also tells of new quests
        news.merge(player.ReadAll());
    }
    EXPECT_TRUE(news.contains("Have a look at the plan board!"));
}

TEST_F(PassiveIncome, NothingIsSoldAtNightOrBehindClosedDoors)
{
    StandSaveData& stand = RecordOf("stand-gorengan");
    stand = {"stand-gorengan", 0, 40, true, 300, 5};
    // Noted beforehand so that this one-time pop-up does not come in between when the hour
    // changes.
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::AfterSchool);
    DayNightManager::Instance()->timeOfDay = 20;
    // Each wait is longer than a round, so a sale at night or behind closed doors would lower the
    // stock. The last wait shows that the same stand does sell once both hindrances are gone.
    Play(65);
    DayNightManager::Instance()->timeOfDay = 8;
    OfflineDataManager::Instance()->isBrellineOpen = false;
    Play(65);
    EXPECT_EQ(stand.stockAmount, 40);
    OfflineDataManager::Instance()->isBrellineOpen = true;
    Play(61);
    EXPECT_LT(stand.stockAmount, 40);
}

TEST_F(PassiveIncome, QuestsOpenStandsAndBringStaff)
{
    // Counts the entries of the folder, since the record must hold one stand for each. The path is
    // relative, so the tests have to run where the data folder lies.
    const auto all = std::distance(std::filesystem::directory_iterator("data/stands"), {});
    EXPECT_EQ(OfflineDataManager::Instance()->standsDataList.size(), all);
    QuestManager::Instance()->ClaimCompletedQuest("gorengan-3");
    EXPECT_TRUE(RecordOf("stand-gorengan").isStaffUnlocked);
    EXPECT_EQ(RecordOf("stand-gorengan").staffDur, 300);

    EXPECT_EQ(RecordOf("kebab").currTier, -1);
    // This quest opens the stand and brings its cook at once, so stock and price must be set as
    // well, or the cook would have nothing to sell.
    QuestManager::Instance()->ClaimCompletedQuest("kebab-9");
    const StandSaveData& kebab = RecordOf("kebab");
    EXPECT_EQ(kebab.currTier, 0);
    EXPECT_TRUE(kebab.isStaffUnlocked);
    EXPECT_GT(kebab.stockAmount, 9000);
    EXPECT_GT(kebab.currPrice, 0);
}
}  // namespace
