#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

#include <cmath>
#include <filesystem>
#include <iterator>

namespace
{
/// The canteen while the player is away.
class AwayFromCanteen : public PlayedGame
{
protected:
    AwayFromCanteen()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
        OfflineDataManager::Instance()->isBrellineOpen = true;
        for (StandSaveData& other : OfflineDataManager::Instance()->standsDataList)
            other.isStaffUnlocked = false;  // bakso comes with its cook
    }

    static StandSaveData& RecordOf(const std::string& stand)
    {
        return FindOrAdd<&StandSaveData::standID>(OfflineDataManager::Instance()->standsDataList, stand);
    }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(AwayFromCanteen, StandsSellAsLongAsTheyHaveFoodAndPaidStaff)
{
    const struct
    {
        int tier, stock;
        bool hasStaff;
        float paidFor;
        int leastSold, mostSold;
        float stillPaidFor;
    } cases[] = {
        {0, 40, true, 300, 2, 4, 280},  {0, 40, true, 5, 2, 4, 0},      {0, 3, true, 300, 2, 2, 280},
        {0, 2, true, 300, 2, 2, 280},   {0, 1, true, 300, 0, 0, 300},   {0, 40, true, 0, 0, 0, 0},
        {0, 40, false, 300, 0, 0, 300}, {-1, 40, true, 300, 0, 0, 300},
    };
    for (const auto& [tier, stock, hasStaff, paidFor, leastSold, mostSold, stillPaidFor] : cases)
    {
        SCOPED_TRACE(testing::Message() << tier << ' ' << stock << ' ' << hasStaff << ' ' << paidFor);
        constexpr float price = 5;
        StandSaveData& stand = RecordOf("stand-gorengan");
        stand = {"stand-gorengan", tier, stock, hasStaff, paidFor, price};
        const float moneyBefore = GetMoney(), ratingBefore = PopularityRankManager::Instance()->totalRating;
        Play(20.1f);

        const int sold = stock - stand.stockAmount;
        EXPECT_GE(sold, leastSold);
        EXPECT_LE(sold, mostSold);
        EXPECT_EQ(stand.staffDur, stillPaidFor);
        EXPECT_FLOAT_EQ(GetMoney() - moneyBefore, static_cast<float>(sold) * price * 0.8f * 3);
        EXPECT_EQ(PopularityRankManager::Instance()->totalRating > ratingBefore, sold > 0);
    }
}

TEST_F(AwayFromCanteen, WhatSheReadsIsWhatSheCanPay)
{
    for (const float price : {4.0f, 7.0f, 13.0f})
    {
        RecordOf("stand-gorengan") = {"stand-gorengan", 0, 40, true, 300, price};
        Play(20.1f);
        EXPECT_EQ(GetMoney(), std::floor(GetMoney()));
    }
}

TEST_F(AwayFromCanteen, NothingIsSoldAtNightOrBehindClosedDoors)
{
    StandSaveData& stand = RecordOf("stand-gorengan");
    stand = {"stand-gorengan", 0, 40, true, 300, 5};
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::AfterSchool);
    DayNightManager::Instance()->timeOfDay = 20;
    Play(25);
    DayNightManager::Instance()->timeOfDay = 8;
    OfflineDataManager::Instance()->isBrellineOpen = false;
    Play(25);
    EXPECT_EQ(stand.stockAmount, 40);
    OfflineDataManager::Instance()->isBrellineOpen = true;
    Play(21);
    EXPECT_LT(stand.stockAmount, 40);
}

TEST_F(AwayFromCanteen, QuestsOpenStandsAndBringStaff)
{
    const auto all = std::distance(std::filesystem::directory_iterator("data/stands"), {});
    EXPECT_EQ(OfflineDataManager::Instance()->standsDataList.size(), all);
    QuestManager::Instance()->ClaimCompletedQuest("gorengan-3");
    EXPECT_TRUE(RecordOf("stand-gorengan").isStaffUnlocked);
    EXPECT_EQ(RecordOf("stand-gorengan").staffDur, 300);

    EXPECT_EQ(RecordOf("kebab").currTier, -1);
    QuestManager::Instance()->ClaimCompletedQuest("kebab-9");
    const StandSaveData& kebab = RecordOf("kebab");
    EXPECT_EQ(kebab.currTier, 0);
    EXPECT_TRUE(kebab.isStaffUnlocked);
    EXPECT_GT(kebab.stockAmount, 9000);
    EXPECT_GT(kebab.currPrice, 0);
}
}  // namespace
