/*
 * Plays a whole first day in the canteen with nothing but keys, clicks and walking: opening,
 * serving, sweeping, buying, furnishing, upgrading, travelling and closing, and at last a restart
 * that must change nothing. The test is one long path, so money, stock and place carry over from
 * step to step. The actions are built on GoTo, Use and WaitUntil, which read away messages that
 * would stop the game. Their assertions leave only the helper itself, so open loops also ask
 * HasFailure.
 */
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Seat.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>

using glm::vec3;

namespace
{
/// The first day of a new player. She has nothing but her eyes, her hands and her feet.
class Day : public PlayedGame
{
protected:
    void ComeFromMenu()
    {
        LoadScene("MainMenu");
        Play(2);
        // Asked only in the first run, so it may be missing after LeaveAndComeBack.
        if (player.Sees("OK"))  // to the language, which she is asked for once
            player.ClickOn("OK");
        Play(0.5f);
        player.ClickOn("Play");
        Play(6);
        ASSERT_EQ(World::GetSceneName(), "Canteen");
    }
    void LeaveAndComeBack()
    {
        player.Press("Escape");
        player.ClickOn("Save and leave");
        Play(4);
        ASSERT_EQ(World::GetSceneName(), "MainMenu");
        StartAgain();
        ComeFromMenu();
    }

    // What she does there.
    void OpenCanteen() { Use("Open sign", -1, "Open the canteen"); }
    void CloseCanteen()
    {
        GoTo({-2.4f, 0, -1.1f});
        Use("Open sign", -1, "Close the canteen");
    }
    void StandBehindFritters()
    {
        // The point is given in the stand's own space, so it stays behind the stand however that
        // is turned.
        GoTo(Fritters().object->ToWorld({0, 0, -0.9f}));
        LookAt(Fritters().object->ToWorld({0, 1, 0}));
    }
    // The money is noted after E and any later income ends the wait. So this is used only while
    // the cook is unpaid and sells nothing himself.
    void Serve(int customers)
    {
        for (int served = 0; served < customers; ++served)
        {
            WaitUntil("somebody is hungry", 60, [this] { return player.Sees("Serve"); });
            player.Press("E");
            WaitUntil("he has paid", 4, [before = GetMoney()] { return GetMoney() > before; });
        }
    }
    void SweepUp()
    {
        // Stops after a failure, as litter that she cannot reach would be found again for ever.
        while (const SceneObject* const litter =
                   HasFailure() ? nullptr : TrashManager::Instance()->GetTrashGameobject())
        {
            GoTo(litter->GetPosition(), 0.8f);
            TakeOrPlace(litter->GetPosition() + vec3(0, 0.05f, 0));
            GoTo(PlaceOf("Bin"), 1.2f);
            Use("Bin", 0.4f, "Throw it away");
        }
    }
    void Buy(const std::string& offer, const std::string& name)
    {
        GoTo({8.3f, 0, -0.7f});
        Use(offer, 0.1f, name);
    }
    // Needs the plan board to be open, and leaves it open for PayForMeatballs.
    void MakeFrittersBetter()
    {
        player.ClickOn("Fritters");
        player.ClickOn("Upgrade");
        Play(0.3f);
        player.ClickOn("Buy it");
        Play(0.3f);
    }
    void PayForMeatballs()
    {
        player.ClickOn("Meatballs");
        Play(0.3f);
        player.ClickOn("Pay");
    }
    void Travel(const std::string& exit, const std::string& name)
    {
        GoTo(PlaceOf(exit), 1.5f);
        Use(exit, 1, name);
        Play(4);
    }

    // How she does it.
    void Use(const std::string& thing, float height, const std::string& prompt)
    {
        LookAt(PlaceOf(thing) + vec3(0, height, 0));
        Play(0.2f);
        EXPECT_TRUE(player.Sees(prompt)) << prompt;
        player.Press("E");
        Play(0.5f);
    }
    void TakeOrPlace(vec3 place)
    {
        LookAt(place);
        player.Press("Mouse/Right");
        Play(0.5f);
        Read();
    }

    /// What stops the game until it has been read.
    void Read()
    {
        // A loop, because one message may be followed by another.
        while (player.Sees("OK"))
        {
            player.Press("Return");
            Play(0.3f);
        }
    }
    // Counts game time in steps of 0.1 s, so 60 s are about 600 looks at the condition. Messages
    // are read at each step, or the game would stand still and the wait be in vain.
    template <class Condition> void WaitUntil(const char* what, float seconds, const Condition& isSo)
    {
        for (float waited = 0; waited < seconds && !isSo(); waited += 0.1f)
        {
            Read();
            Play(0.1f);
        }
        ASSERT_TRUE(isSo()) << "She waits in vain until " << what;
        Play(0.2f);
        Read();  // what the game has to say to that
    }

    void GoTo(vec3 goal, float within = 0.4f)
    {
        // Heights are multiplied by 0, so only the distance on the floor counts.
        const auto getDistance = [&] { return glm::length((goal - GetFeet()) * vec3(1, 0, 1)); };
        for (int steps = 0; steps < 400 && getDistance() > within; ++steps)
        {
            Read();
            // From 0.8 on she goes straight for the goal in short steps of 0.1 s. The steps of
            // FindStep are 0.7 long and would carry her past it.
            const bool isNear = getDistance() < 0.8f;
            LookAt((isNear ? goal : FindStep(goal)) + vec3(0, 1, 0));
            player.Hold("W");
            Play(isNear ? 0.1f : 0.3f);
            player.LetGo("W");
        }
        ASSERT_LE(getDistance(), within) << "She does not get to " << goal.x << ", " << goal.z;
    }
    /// A step on the shortest way there, round things and people.
    static vec3 FindStep(vec3 goal)
    {
        // Both ends are moved to the nearest walkable point within 1. If there is none, they stay
        // as they are.
        const vec3 start = Navigation::FindNearest(GetFeet(), 1).value_or(GetFeet());
        const vec3 end = Navigation::FindNearest(goal, 1).value_or(goal);
        vec3 best = goal;
        float shortest = std::numeric_limits<float>::max();
        // Tries 32 directions, from 0 to 6.2 in steps of 0.2, which is once round.
        for (float angle = 0; angle < 6.28f; angle += 0.2f)
        {
            const vec3 step = start + 0.7f * vec3(std::sin(angle), 0, std::cos(angle));
            // People are asked for separately, as a ball of 0.4 at the height of 1.
            const bool isSomebodyThere =
                !Physics::FindInBall(step + vec3(0, 1, 0), 0.4f, Layers({Layer::Character})).empty();
            if (isSomebodyThere || !Navigation::IsWayFree(start, step))
                continue;
            // Without a path the way counts as long as the shortest so far, and so it is never
            // chosen.
            const float way = Navigation::GetPathLength(step, end).value_or(shortest);
            // Compared before shortest is updated, or no step would ever be the better one. If
            // none is found, best remains the goal itself.
            if (way < shortest)
                best = step;
            shortest = std::min(way, shortest);
        }
        return best;
    }
    static vec3 GetFeet() { return PlayerScript::Instance()->object->GetPosition() - vec3(0, 0.78f, 0); }

    // What she sees.
    static StandScript& Fritters() { return *StandManager::Instance()->GetStand("stand-gorengan"); }
    static StandScript& Meatballs() { return *StandManager::Instance()->GetStand("stand-bakso"); }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static float GetRating() { return PopularityRankManager::Instance()->totalRating; }
    static bool IsSomebodyAngry()
    {
        const auto isAngry = [](const CustomerScript* customer)
        { return customer->object->FindChild("Wishes")->FindChild("Anger")->IsActive(); };
        return std::ranges::any_of(World::FindAll<CustomerScript>(), isAngry);
    }
    // Those on their way to a chair count too, since they have yet to eat.
    static bool IsSomebodyEating()
    {
        const auto isEating = [](const CustomerScript* customer)
        { return customer->state == CustomerState::WalkToChair || customer->state == CustomerState::IdleInChair; };
        return std::ranges::any_of(World::FindAll<CustomerScript>(), isEating);
    }
    // Puts the state into one line, so that a single comparison covers all of it and a failure
    // shows both sides.
    static std::string DescribeCanteen()
    {
        return fmt::format("{} Lp, {} points, {} fritters on a stand of level {}, a cook who is paid for {:.0f} s, {} "
                           "pieces of litter",
                           GetMoney(), GetRating(), Fritters().stockAmount, Fritters().currTier + 1,
                           Meatballs().staffRemainingDur, TrashManager::Instance()->GetCurrentTrash());
    }
};

TEST_F(Day, HasAllThatACanteenNeeds)
{
    ComeFromMenu();
    OpenCanteen();
    WaitUntil("somebody has waited too long for fritters", 120, IsSomebodyAngry);
    WaitUntil("the cook wants to be paid", 300, [] { return Meatballs().staffRemainingDur == 0; });
    EXPECT_GT(GetMoney(), 500);  // he has sold meatballs all the time
    SweepUp();
    // Guests from before would otherwise add their points to the sum that is measured next.
    WaitUntil("all have eaten", 60, [] { return !IsSomebodyEating(); });

    float money = GetMoney(), rating = GetRating();
    const int fritters = Fritters().stockAmount;
    StandBehindFritters();
    Serve(10);
    // The points for eating and for the chair come after the payment.
    WaitUntil("all have eaten", 60, [] { return !IsSomebodyEating(); });
    constexpr float price = 5 * 3, forPaying = 9, forEating = 9, forChair = 3;
    // Each piece sold brings 5 * 3 = 15 Lp, so 12 pieces would make 180. Ten guests give 10 * (9 +
    // 9 + 3) = 210 points.
    EXPECT_FLOAT_EQ(GetMoney() - money, static_cast<float>(fritters - Fritters().stockAmount) * price);
    EXPECT_NEAR(GetRating() - rating, 10 * (forPaying + forEating + forChair), 0.01f);

    Buy("Refills/Fritters", "Box of Fritters");
    Buy("Furniture/Rattan chair", "Rattan Chair");
    TakeFromBag("item-stock-gorengan");
    TakeFromBag("item-rattan-chair");
    // Noted after the serving, so that the box alone explains the 40 more.
    const int stock = Fritters().stockAmount;
    StandBehindFritters();
    Use("Business/Fritters", 1, "Fill the shelf");
    EXPECT_EQ(Fritters().stockAmount, stock + 40);

    const vec3 bestPlace(1.5f, 0, -1.4f);  // where nobody walks
    player.Press("2");
    GoTo(bestPlace + vec3(0, 0, 1.4f));
    TakeOrPlace(bestPlace);
    ASSERT_TRUE(World::FindObject("Things/Rattan chair"));
    const Seat& chair = *World::FindObject("Things/Rattan chair")->GetComponent<Seat>();
    StandBehindFritters();
    Serve(1);
    // Only one guest was served since the chair was put there, and he must have chosen it.
    EXPECT_FALSE(chair.IsFree());  // it is the best one

    while (!HasFailure() && GetMoney() < 900)
        Serve(1);
    GoTo({4.9f, 0, 3.6f});
    Use("Plan board", 0.5f, "Study the plan");
    MakeFrittersBetter();
    PayForMeatballs();
    player.Press("Escape");
    EXPECT_EQ(Fritters().currTier, 1);
    // Noted after both purchases. She serves nobody now, so new money can only come from the cook.
    money = GetMoney();
    WaitUntil("the cook sells meatballs again", 60, [money] { return GetMoney() > money; });

    WaitUntil("school is out", 240, [] { return !DayNightManager::IsDay(); });
    Play(1);
    Read();  // what the night is for
    Travel("Exits/To the School", "School Yard");
    Travel("Exits/To the Canteen", "The Brelline");
    // Closed before the wait, so that no new guests come while the last ones leave.
    CloseCanteen();
    WaitUntil("all have gone", 120, [] { return World::FindAll<CustomerScript>().empty(); });
    // Described only when everybody has gone, as guests would still change money, points and
    // litter.
    const std::string canteen = DescribeCanteen();
    LeaveAndComeBack();
    EXPECT_EQ(DescribeCanteen(), canteen);
    EXPECT_LT(glm::distance(PlaceOf("Things/Rattan chair"), bestPlace), 0.1f);
    EXPECT_TRUE(player.Sees("Open the canteen"));
}
}  // namespace
