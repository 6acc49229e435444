/*
 * Tests the fishing bar in two ways: the points for a distance as a plain rule, and whole fights
 * played on the real display. In a fight the simulated player reads the positions of needle and
 * zone, waits until they meet and presses a little late, so that the winning chances can be
 * compared by skill and rarity.
 */
#include "game/minigames/fishing/FishingBar.h"

#include "engine/ui/Element.h"
#include "tests/GameTest.h"

#include <random>

TEST(FishingBarRules, JudgeByTheDistanceToTheMiddleOfTheZone)
{
    const FishingBarDifficulty fish{
        .greenZoneArea = 10, .yellowZoneArea = 30, .goodPoint = 9, .perfectPoint = 20, .badPoint = -15};
    const struct
    {
        // The areas are whole widths in percent, and half of each lies on either side of the
        // middle. So 10 reaches to 0.05 and 30 to 0.15: 0.049 is perfect, 0.051 good and 0.151
        // bad.
        float distance, points;
    } cases[] = {{0, 20}, {0.049f, 20}, {-0.049f, 20}, {0.051f, 9}, {-0.149f, 9}, {0.151f, -15}, {-0.7f, -15}};
    for (const auto& [distance, points] : cases)
        EXPECT_EQ(fish.PointsFor(fish.Judge(distance)), points) << distance;
}

namespace
{
/// The bar of the game, and somebody who plays it.
class FishingBarFight : public GameTest
{
protected:
    FishingBarFight()
    {
        SceneObject* const display = World::Instantiate(*World::GetTemplate("minigames/FishingDisplay"));
        display->SetActive(true);
        // The search has to include inactive objects, because the bar is switched on only
        // afterwards.
        bar = display->GetComponentInChildren<FishingBar>(/*alsoInactive*/ true);
        bar->object->SetActive(true);
        needle = World::FindObject("Needle")->GetComponent<Element>();
        zone = World::FindObject("Zone")->GetComponent<Element>();
    }
    // Negative as long as the needle is to the left of the zone's middle.
    float GetWay() const { return needle->GetAnchoredPosition().x - zone->GetAnchoredPosition().x; }
    bool IsOver() const { return bar->GetCatch() <= 0 || bar->GetCatch() >= 1; }

    /// How often of ten times somebody wins who presses up to about so many seconds too late.
    int CountWins(ItemRarity rarity, float inaccuracy)
    {
        int wins = 0;
        for (int fight = 0; fight < 10; ++fight)
        {
            bar->InitializeBar(rarity);
            while (!IsOver())
                PressOnce(inaccuracy);
            wins += bar->GetCatch() >= 1;
        }
        return wins;
    }

    FishingBar* bar;
    Element* needle;
    Element* zone;

private:
    void PressOnce(float inaccuracy)
    {
        // A fight can also end during the wait, since the catch sinks without a press. Without the
        // second condition the loop could go on after that.
        while (GetWay() < 0 && !IsOver())
            PlayFrame();
        // The absolute value makes each press late, never early, and about two thirds of them stay
        // within the given inaccuracy.
        Play(std::abs(std::normal_distribution<float>(0, inaccuracy)(chance)));
        bar->StopPointer();
    }
    // The fixed seed gives each test the same row of delays on every run.
    std::mt19937 chance{1};
};

TEST_F(FishingBarFight, IsLostByWhoeverOnlyWatches)
{
    bar->InitializeBar(ItemRarity::Common);
    EXPECT_EQ(bar->GetCatch(), 0.5f);
    Play(10);
    EXPECT_LT(bar->GetCatch(), 0.48f);
    EXPECT_GT(bar->GetCatch(), 0.4f);
    Play(110);
    EXPECT_EQ(bar->GetCatch(), 0);
}

TEST_F(FishingBarFight, IsWonBySkill)
{
    constexpr float skilled = 0.04f, beginner = 0.16f, careless = 0.5f;  // seconds
    EXPECT_GE(CountWins(ItemRarity::Common, beginner), 8);
    EXPECT_LE(CountWins(ItemRarity::Common, careless), 4);
    EXPECT_GE(CountWins(ItemRarity::Rare, skilled), 9);
    EXPECT_LE(CountWins(ItemRarity::Rare, beginner), 4);
}
}  // namespace
