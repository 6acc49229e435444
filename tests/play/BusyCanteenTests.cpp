/*
 * Runs a fully equipped canteen for a long time and checks that its customers keep moving, leave
 * at night, rate the place and come in the right kinds. The constructor prepares the save, loads
 * the canteen and then opens its stands, in that order. The tests steer by setting the clock, the
 * respect or the popularity level directly, and read the outcome from the customers in the world
 * and from the managers. The longest test also watches memory and the log.
 */
#include "engine/base/Log.h"
#include "engine/platform/MemoryUse.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <map>
#include <set>

namespace
{
/// Late in the game: all stands are open, full of food and have staff, and nothing is explained any more.
class BusyCanteen : public PlayedGame
{
protected:
    BusyCanteen()
    {
        OfflineDataManager& save = *OfflineDataManager::Instance();
        // The save reads its record in this frame, so the marks are added only afterwards.
        PlayFrame();
        // The loop takes Respect for the last type; one with a higher number would still be
        // explained.
        for (int type = 0; type <= static_cast<int>(OneTimePopUpType::Respect); ++type)
            save.oneTimePopUpShown.push_back(type);
        LoadScene("Canteen");
        PlayFrame();
        for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
        {
            stand->UnlockStand();
            stand->UnlockStaff();
            stand->AddStaffDuration(StandScript::STAFF_MAXIMUM_DURATION);
            stand->stockAmount = 99999;
        }
        CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
    }

    static std::vector<CustomerScript*> GetCustomers() { return World::FindAll<CustomerScript>(); }
};

#ifdef __SANITIZE_ADDRESS__
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#endif

/// By all that has been made. A checked build counts that in a way of its own.
std::size_t CountUsedBytes()
{
#ifdef __SANITIZE_ADDRESS__
    return __sanitizer_get_current_allocated_bytes();
#else
    return MemoryUse::Read().used;
#endif
}

TEST_F(BusyCanteen, GoesOnForDaysWithoutThePlayer)
{
    const LogCatcher log;
    DayNightManager& clock = *DayNightManager::Instance();
    RespectManager::Instance()->SetRespect(RespectType::Student, 50);

    std::map<std::uint32_t, int> secondsOnTheWay;
    // Called once for each second played. A customer who queues or sits is set back to 0, others
    // gain 1, and a new id starts from the 0 that the map creates. So 59 checks on the way in a
    // row pass and the 60th fails, while one check in a queue starts the count again.
    const auto checkThatAllArrive = [&]
    {
        for (const CustomerScript* customer : GetCustomers())
        {
            const bool isThere =
                customer->state == CustomerState::IdleInQueue || customer->state == CustomerState::IdleInChair;
            int& seconds = secondsOnTheWay[customer->id];
            seconds = isThere ? 0 : seconds + 1;
            ASSERT_LT(seconds, 60) << customer->object->name << " is stuck at " << customer->object->GetPosition().x
                                   << ", " << customer->object->GetPosition().z;
        }
    };
    std::size_t usedAfterSecondDay = 0;  // the first one meets everything for the first time
    for (int day = 0; day < 3; ++day)
    {
        std::size_t most = 0;
        // Only two pieces of each day are played: 50 seconds from 6.1, in which the canteen fills,
        // and 75 from 17.9, in which evening comes and it empties. The peak is taken over both.
        for (const auto& [hour, seconds] : {std::pair(6.1f, 50), {17.9f, 75}})
        {
            clock.timeOfDay = hour;
            for (int second = 0; second < seconds; ++second)
            {
                Play(1);
                PopUpWindow::CloseAll();  // a new level tells of new quests
                most = std::max(most, GetCustomers().size());
                checkThatAllArrive();
            }
        }
        EXPECT_GT(most, 30);
        EXPECT_TRUE(GetCustomers().empty());  // it is night
        // Days count from 0, so this is the end of the second one. The third may then add less
        // than 500,000 bytes; more would point to something that is kept day after day.
        if (day == 1)
            usedAfterSecondDay = CountUsedBytes();
    }
    EXPECT_GE(RespectManager::Instance()->GetRespect(RespectType::Student), 50);  // nobody has waited in vain
    EXPECT_LT(CountUsedBytes(), usedAfterSecondDay + 500'000);
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST_F(BusyCanteen, HasCustomersBeforeThePlayerComes)
{
    LoadScene("Canteen");
    PlayFrame();
    // A set drops equal values, so two customers at exactly the same z make it smaller than the
    // list: five people with one shared place give 4 against 5.
    std::set<float> places;
    for (const CustomerScript* customer : GetCustomers())
        places.insert(customer->object->GetPosition().z);
    EXPECT_GE(places.size(), 3);
    EXPECT_EQ(places.size(), GetCustomers().size());
}

TEST_F(BusyCanteen, IsRatedByAllWhoEatWhenThePlayerLeaves)
{
    const auto countEating = []
    { return std::ranges::count(GetCustomers(), CustomerState::IdleInChair, &CustomerScript::state); };
    for (int second = 0; second < 100 && countEating() < 3; ++second)
        Play(1);
    ASSERT_GE(countEating(), 3);
    // Read just before she leaves, with a single frame played afterwards, so the gain comes from
    // guests who were still eating.
    const float before = PopularityRankManager::Instance()->totalRating;
    SceneLoadManager::Instance()->LoadScene("School");
    PlayFrame();
    EXPECT_EQ(countEating(), 0);
    EXPECT_GT(PopularityRankManager::Instance()->totalRating, before);
}

TEST_F(BusyCanteen, AttractsMoreKindsOfPeopleTheMorePopularItIs)
{
    const auto findKinds = [this](int level)
    {
        for (int second = 0; second < 60; ++second)
        {
            // Set again each second, because ratings given meanwhile could move the level.
            PopularityRankManager::Instance()->currPopularityLevel = level;
            Play(1);
        }
        std::set<std::string> kinds;
        for (const CustomerScript* customer : GetCustomers())
            kinds.insert(customer->object->name);
        return kinds;
    };
    // The first level has to show exactly these kinds. The later one only has to contain its new
    // kinds, since guests from the first minute may still be there.
    const std::set<std::string> first = {"SD pupil", "Hungry SD pupil", "Hungry SMP pupil"};
    EXPECT_EQ(findKinds(1), first);
    const std::set<std::string> later = findKinds(4);
    for (const char* kind : {"SMP pupil", "SMA pupil", "Teacher"})
        EXPECT_TRUE(later.contains(kind)) << kind;
}
}  // namespace
