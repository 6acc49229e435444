/*
 * Plays a small canteen to check how a food stand sells, takes stock, comes back from a save and
 * follows its staff. The tests open a stand by name, send customers who each order a number of
 * portions, and let the game run for some seconds or until a customer reaches a state. Then they
 * look at the stand's fields, at customer states, at distances between objects and at the hints
 * the player sees. Stock, clock and paid staff time are often set directly, which saves playing
 * through whatever would lead there.
 */
#include "game/canteen/StandStaffScript.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/Undisturbed.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/game/canteen/SmallCanteen.h"

using glm::vec3;

namespace
{
using Stand = SmallCanteen;

TEST_F(Stand, ServesOneCustomerAfterTheOther)
{
    StandScript& stand = Open("Gorengan");
    stand.stockAmount = 4;
    CustomerScript& first = Send(stand, 3);
    PlayUntil(&first, CustomerState::IdleInQueue);
    CustomerScript& second = Send(stand, 2);
    PlayUntil(&second, CustomerState::IdleInQueue);
    // Her place in the queue is kept, so that moving up by more than 0.4 can later show that her
    // turn has come.
    const vec3 behindFirst = second.object->GetPosition();

    stand.InteractServeCustomer();
    // The second call must neither sell again nor disturb the serving under way: 4 portions less
    // the 3 ordered leave the 1 expected below.
    stand.InteractServeCustomer();  // a double click
    Play(stand.GetTier().interactDur + 0.1f);
    EXPECT_EQ(first.state, CustomerState::WalkBackToSpawn);  // there is no chair
    EXPECT_FLOAT_EQ(GetMoney(), 3 * stand.GetTier().price * 3);
    EXPECT_EQ(stand.stockAmount, 1);

    Play(2);
    EXPECT_GT(glm::distance(second.object->GetPosition(), behindFirst), 0.4f);  // it is her turn
    // One portion is left for an order of 2, so nothing is sold and she keeps her place. With one
    // more the stock covers the order exactly and ends at 0.
    stand.InteractServeCustomer();
    Play(1);
    EXPECT_TRUE(player.Sees("Not enough Fritters"));
    EXPECT_EQ(second.state, CustomerState::IdleInQueue);
    stand.AddStock(1);
    stand.InteractServeCustomer();
    Play(5);
    EXPECT_EQ(stand.stockAmount, 0);
}

TEST_F(Stand, TakesFoodUntilItIsFull)
{
    StandScript& stand = Open("Gorengan");
    const int most = stand.GetTier().maxStocks;
    const struct
    {
        int before, added;
        bool isTaken;
        // The limit is compared with the stock before the delivery, so a delivery may overshoot
        // it: most - 1 and 20 more give most + 19. Only a stand that is already at its limit
        // refuses. A negative amount is accepted but stops at nothing: 2 - 5 leaves 0, not -3.
        int after;
    } cases[] = {{0, 20, true, 20}, {most - 1, 20, true, most + 19}, {most, 20, false, most}, {2, -5, true, 0}};
    for (const auto& [before, added, isTaken, after] : cases)
    {
        SCOPED_TRACE(testing::Message() << before << " + " << added);
        stand.stockAmount = before;
        EXPECT_EQ(stand.AddStock(added), isTaken);
        EXPECT_EQ(stand.stockAmount, after);
    }
    // The last row has left the stock at 0, so this refusal can come only from the tier, not from
    // a full stand.
    stand.currTier = -1;
    EXPECT_FALSE(stand.AddStock(20));
}

TEST_F(Stand, ComesBackAsItWasSavedAndAsQuestsHaveChangedIt)
{
    // A saved tier is brought into the range the stand has, so 7 becomes 2 and -5 becomes -1.
    // Claimed quests can then add to it: telor-4 lifts a stand from -1 to 0 and brings staff,
    // while telor-1 changes neither. A stand saved at tier 1 is not pulled down to 0 by telor-4.
    const struct
    {
        const char* name;
        int savedTier;
        const char* claimedQuest;
        int tier;
        bool hasStaff;
    } cases[] = {
        {"Gorengan", 1, "", 1, false},
        {"Gorengan", 7, "", 2, false},
        {"Gorengan", -5, "", -1, false},
        {"Gorengan", 0, "gorengan-3", 0, true},
        {"TelurGulung", -1, "telor-1", -1, false},
        {"TelurGulung", -1, "telor-4", 0, true},
        {"TelurGulung", 1, "telor-4", 1, false},
        {"Bakso", -5, "", 0, true},
    };
    StandSaveData saved{.staffDur = 5000};
    for (const auto& [name, savedTier, claimedQuest, tier, hasStaff] : cases)
    {
        SCOPED_TRACE(testing::Message() << name << ' ' << savedTier << ' ' << claimedQuest);
        StandScript& stand = Open(name);
        saved.currTier = savedTier;
        if (*claimedQuest)
            QuestManager::Instance()->ClaimCompletedQuest(claimedQuest);
        // The claim has to come before this call, since loading must reckon with quests that are
        // already claimed.
        stand.Init(&saved);
        EXPECT_EQ(stand.currTier, tier);
        EXPECT_EQ(stand.isStaffUnlocked, hasStaff);
        EXPECT_LE(stand.staffRemainingDur, StandScript::STAFF_MAXIMUM_DURATION);
        // Each row opens its stand anew, so the old objects are destroyed first and get a frame to
        // go.
        World::Destroy(World::FindObject("Business"));
        PlayFrame();
    }
}

/// By day he serves all, in the evening too as long as somebody waits. Then he pushes his cart home.
TEST_F(Stand, IsAsFarAsItsStaff)
{
    DayNightManager& clock = *DayNightManager::Instance();
    StandScript& stand = Open("Bakso");
    const SceneObject& cart = *stand.GetModel(0);
    const vec3 place = cart.GetPosition();
    const Ref<CustomerScript> guest = &Send(stand, 2);
    PlayUntil(guest, CustomerState::IdleInQueue);

    // It is evening, but the guest has not been served yet, so the cart must not move. Only when
    // he walks back may it leave.
    clock.timeOfDay = 20;
    Play(1);
    EXPECT_EQ(cart.GetPosition(), place);
    PlayUntil(guest, CustomerState::WalkBackToSpawn);
    Play(10);
    EXPECT_FALSE(stand.staff->object->IsActive());
    EXPECT_GT(glm::distance(cart.GetPosition(), place), 3);
    // A stand whose cart is away reports a full queue, although its only guest has left.
    EXPECT_TRUE(stand.IsQueueFull());

    clock.timeOfDay = 7;
    Play(10);
    EXPECT_LT(glm::distance(cart.GetPosition(), place), 0.01f);
    EXPECT_FALSE(stand.IsQueueFull());
    stand.staffRemainingDur = 0;
    EXPECT_FALSE(stand.IsQueueFull());  // people wait, in vain
}

/// Such as with tables in the gate.
TEST_F(Stand, SellsNothingWhileNobodyCanGetThere)
{
    DayNightManager& clock = *DayNightManager::Instance();
    StandScript& stand = Open("Bakso");
    const SceneObject& cart = *stand.GetModel(0);
    const vec3 place = cart.GetPosition();
    clock.timeOfDay = 20;
    Play(10);
    // The fence is put up only after the cart has gone home for the night, so it cuts the cart off
    // from its place in the morning. It is 1 high with its centre at 0.5, so it reaches from the
    // ground to a height of 1.
    SceneObject* const fence = World::AddObject("Fence");
    fence->AddComponent<BoxCollider>()->SetSize({12, 1, 0.3f}, {0, 0.5f, 3.5f});

    clock.timeOfDay = 7;
    // A Ref turns false when its object is gone, which is how the test sees below that the guest
    // has left the world.
    const Ref<CustomerScript> guest = &Send(stand, 2);
    Play(10);
    EXPECT_FALSE(guest);
    EXPECT_TRUE(stand.IsQueueFull());
    // However far he gets, the cart has to stay with him.
    EXPECT_LT(glm::distance(cart.GetPosition(), stand.staff->object->GetPosition()), 1.3f);
    clock.timeOfDay = 20;
    Play(5);
    EXPECT_FALSE(stand.staff->object->IsActive());

    // The fence goes only after he has set out again, so he must find his way once it is open
    // without waiting for another morning.
    clock.timeOfDay = 7;
    Play(5);
    World::Destroy(fence);
    Play(10);
    EXPECT_LT(glm::distance(cart.GetPosition(), place), 0.01f);
    EXPECT_FALSE(stand.IsQueueFull());
}

TEST_F(Stand, IsPointedOutOnlyAtLevelsThatOpenMoreOfIt)
{
    Open("Gorengan");
    PopularityRankManager& canteen = *PopularityRankManager::Instance();
    for (const auto& [level, opensMore] : {std::pair(2, false), {3, true}, {4, false}})
    {
        // With both factors switched off, the required amount leads to exactly the next level. If
        // it did not, the rows would speak of other levels, hence the assertion.
        canteen.AddRating(static_cast<float>(canteen.currRatingRequired), false, false);
        ASSERT_EQ(canteen.currPopularityLevel, level);
        bool isPointedOut = false;
        // The hint can come in any of these seconds, so each one is looked at and a single
        // sighting is remembered.
        for (int second = 0; second < 8; ++second)
        {
            Play(1);
            PopUpWindow::CloseAll();  // a new level tells of new quests
            isPointedOut |= player.Sees("Have a look at the plan board!");
        }
        EXPECT_EQ(isPointedOut, opensMore) << level;
    }
}

TEST_F(Stand, MayHaveStaffBeforeItOpens)
{
    StandScript& stand = Open("Minuman");
    // Staff can be unlocked first, but the man stays hidden until the stand itself opens.
    stand.UnlockStaff();
    EXPECT_FALSE(stand.staff->object->IsActive());
    stand.UnlockStand();
    EXPECT_TRUE(stand.staff->object->IsActive());
    EXPECT_FALSE(stand.IsQueueFull());
}

TEST_F(Stand, IsServedByWhomThePlayerPays)
{
    StandScript& stand = Open("Gorengan");
    OfflineDataManager::Instance()->isBrellineOpen = true;
    stand.UnlockStaff();
    // The half second runs out before the first customer is sent, so both of them must go on
    // waiting.
    stand.staffRemainingDur = 0.5f;
    Play(1);
    const CustomerScript& first = Send(stand, 1);
    Play(1);
    const CustomerScript& second = Send(stand, 1);
    Play(10);
    EXPECT_EQ(first.state, CustomerState::IdleInQueue);  // nobody is paid for it
    stand.AddStaffDuration(9999);
    EXPECT_EQ(stand.staffRemainingDur, StandScript::STAFF_MAXIMUM_DURATION);

    // Now customers are waiting when the time runs out. Both must still be served, one after the
    // other, and the remaining time must end at exactly 0, not below it.
    stand.staffRemainingDur = 0.5f;
    Play(2 * stand.GetTier().interactDur + 0.2f);  // until nobody waits any more
    EXPECT_EQ(first.state, CustomerState::WalkBackToSpawn);
    EXPECT_EQ(second.state, CustomerState::WalkBackToSpawn);
    EXPECT_EQ(stand.staffRemainingDur, 0);
}

TEST_F(Stand, TellsOnlyOfAShortageThatLasts)
{
    StandScript& stand = Open("Gorengan");
    OfflineDataManager::Instance()->isBrellineOpen = true;
    stand.UnlockStaff();
    stand.AddStaffDuration(9999);
    for (const bool isFilled : {false, true})
    {
        // One portion cannot cover an order of 3, so there is a shortage from the start. While the
        // fight is on, no hint may show; afterwards it shows only if the stock is still short.
        stand.stockAmount = 1;
        Undisturbed fight;
        fight.Set(true);
        Send(stand, 3);
        Play(20);
        if (isFilled)
            stand.AddStock(20);  // by a robot
        fight.Set(false);
        Play(2);
        EXPECT_EQ(player.Sees("Not enough Fritters"), !isFilled);
        // Filling up and 20 more seconds let the order be served and the hint go, or the second
        // round would still see the hint of the first.
        stand.AddStock(20);
        Play(20);
    }
}
}  // namespace
