/*
 * Checks what watching an advert pays at a level and how each watch moves the player towards the
 * next level.
 */
#include "game/shop/store/AdsUIScript.h"

#include <gtest/gtest.h>

TEST(FilmPay, GrowsWithEachLevel)
{
    const FilmPay pay{.baseMoneyReward = 200, .moneyRewardPerLevel = 2, .maxAdLevel = 300, .watchesPerLevel = 7};
    // Level 299 pays 200 + 298 * 2 = 796. The seventh watch, at progress 6, raises the level and
    // sets progress to 0. From level 300 on pay stays at 798 and nothing advances, not even for a
    // saved 412.
    const struct
    {
        int level, progress;
        float money;
        int newLevel, newProgress;
    } cases[] = {
        {1, 0, 200, 1, 1},     {1, 6, 200, 2, 0},     {2, 0, 202, 2, 1},     {299, 5, 796, 299, 6},
        {299, 6, 796, 300, 0}, {300, 0, 798, 300, 0}, {412, 3, 798, 412, 3},
    };
    // Each case is copied, because advancing changes level and progress in place.
    for (auto [level, progress, money, newLevel, newProgress] : cases)
    {
        SCOPED_TRACE(testing::Message() << level << ", " << progress);
        EXPECT_EQ(pay.GetAdMoneyReward(level), money);
        pay.AdvanceAdProgress(level, progress);
        EXPECT_EQ(level, newLevel);
        EXPECT_EQ(progress, newProgress);
    }
}
