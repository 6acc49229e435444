/*
 * Checks how a canteen's rating turns into levels, how level and rest follow from one saved total,
 * and how decorations speed up the growth. The rating that a level requires is used up on the way
 * to the next, and the last level stops just short of its own requirement. The tests set small
 * round numbers through JSON, so that each result can be worked out by hand.
 */
#include "game/core/PopularityRankManager.h"

#include "engine/data/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

#include <fmt/format.h>

namespace
{
/// A canteen with three levels, to which a customer brings 5 x 3.
class Popularity : public GameTest
{
protected:
    Popularity()
    {
        FromJson(*canteen, R"({"defaultRatingIncrease": 5, "levels": [
            {"level": 1, "requiredRatingThisLevel": 10},
            {"level": 2, "requiredRatingThisLevel": 20},
            {"level": 3, "requiredRatingThisLevel": 30}]})");
    }

    // Members are initialized before the constructor's body runs, so the canteen is there when its
    // levels are read.
    PopularityRankManager* const canteen = World::AddObject("Canteen")->AddComponent<PopularityRankManager>();
};

TEST_F(Popularity, OneGainLeadsOverSeveralLevelsButNotBeyondTheLast)
{
    std::string diary;
    canteen->OnLevelUp.Add(canteen, [&] { diary += fmt::format("level {}, ", canteen->currPopularityLevel); });
    canteen->OnRatingChanged.Add(canteen, [&](float rating) { diary += fmt::format("{}, ", rating); });

    canteen->LoadPopularity(0);
    canteen->AddRating(35, /*applyTrashFactor*/ false, /*applyEarningsFactors*/ false);
    canteen->AddRating(-3, false, false);
    canteen->AddRating(1000, false, false);
    canteen->AddRating(1, false, false);

    // Of the 35, level 1 takes 10 and level 2 takes 20, which leaves 5 in level 3. Listeners hear
    // of the levels first and then once of the rating. The loss of 3 is not announced. The 1000
    // stop at 29, one below the required 30, and the last 1 changes nothing more.
    EXPECT_EQ(diary, "0, level 2, level 3, 5, 29, ");
    EXPECT_TRUE(canteen->IsCurrRatingMaxed());
}

TEST_F(Popularity, FollowsFromTheSavedRating)
{
    // The saved number is the total over the levels: 30 is 10 + 20 and so begins level 3, while 59
    // leaves 29 there. A larger total such as 100 gives no more than that.
    const struct
    {
        float saved;
        int level;
        float rating;
    } cases[] = {{0, 1, 0}, {9.5f, 1, 9.5f}, {10, 2, 0}, {30, 3, 0}, {59, 3, 29}, {100, 3, 29}};
    for (const auto& [saved, level, rating] : cases)
    {
        SCOPED_TRACE(saved);
        PopularityRankManager& loaded = *World::Instantiate(*canteen->object)->GetComponent<PopularityRankManager>();
        loaded.LoadPopularity(saved);
        EXPECT_EQ(loaded.currPopularityLevel, level);
        EXPECT_EQ(loaded.currRatingThisLevel, rating);
    }
}

TEST_F(Popularity, LastsFromSceneToSceneButNotForAnotherPlayer)
{
    LoadScene("School");
    Play(0.1f);
    // 15 are enough for level 2, which begins at 10. The same pointer is used after each change of
    // scene, so the manager has to outlive them; logging out must still reset it.
    canteen->AddRating(15, /*applyTrashFactor*/ false, /*applyEarningsFactors*/ false);
    LoadScene("Canteen");
    Play(0.1f);
    EXPECT_EQ(canteen->currPopularityLevel, 2);

    OfflineDataManager::Instance()->LogOut();
    LoadScene("School");
    Play(0.1f);
    EXPECT_EQ(canteen->currPopularityLevel, 1);
    EXPECT_EQ(canteen->totalRating, 0);
}

TEST_F(Popularity, GrowsFasterWithEachKindOfDecoration)
{
    // One level of 1000 is far more than these customers bring, so no gain is cut short.
    FromJson(*canteen, R"({"levels": [{"level": 1, "requiredRatingThisLevel": 1000}]})");
    canteen->LoadPopularity(0);
    const SceneObject &lamp = *World::AddObject("Lamp"), &secondLamp = *World::AddObject("Lamp"),
                      &cat = *World::AddObject("Cat"), &trophy = *World::AddObject("Trophy");
    canteen->AddRatingIncrease("lamp", lamp, 2);
    // A second lamp is of the same kind and adds nothing: the sum is 5 + 2, not 5 + 4.
    canteen->AddRatingIncrease("lamp", secondLamp, 2);
    EXPECT_FLOAT_EQ(canteen->CustomerAddRating(), (5 + 2) * 3);
    canteen->AddRatingMultiplierItem("cat", cat, 0.2f, /*silent*/ true);
    // Multipliers of different kinds are added up, 1 + 0.2 + 0.3 = 1.5, not multiplied to 1.56.
    canteen->AddRatingMultiplierItem("trophy", trophy, 0.3f, true);
    EXPECT_FLOAT_EQ(canteen->CustomerAddRating(), (5 + 2) * 1.5f * 3);

    canteen->RemoveRatingMultiplierItem("cat", cat);
    canteen->RemoveRatingMultiplierItem("trophy", trophy);
    canteen->RemoveRatingIncrease("lamp", lamp);
    // Removing the same lamp twice must not count for the other one. The bonus lasts until
    // secondLamp goes too.
    canteen->RemoveRatingIncrease("lamp", lamp);
    EXPECT_FLOAT_EQ(canteen->CustomerAddRating(), (5 + 2) * 3);
    canteen->RemoveRatingIncrease("lamp", secondLamp);
    EXPECT_FLOAT_EQ(canteen->CustomerAddRating(), 5 * 3);
}
}  // namespace
