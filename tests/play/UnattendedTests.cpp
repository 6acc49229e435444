/*
 * Lets four scenes run for several short days with nobody at the controls, then checks that
 * nothing has piled up. Twice a day the clock jumps, and each event group may send somebody.
 * Before the first day and after the last one everybody is sent home, so that the two counts of
 * objects are taken in the same situation. Memory and the log are checked at the end as well.
 */
#include "engine/base/Log.h"
#include "engine/platform/MemoryUse.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventBabiNgepet.h"
#include "game/events/EventManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/play/VisitedGame.h"

#include <algorithm>
#include <cstdlib>
#include <map>

namespace
{
/// The game runs, and nobody plays. Days are short, and somebody comes every few seconds.
class Unattended : public VisitedGame, public testing::WithParamInterface<const char*>
{
protected:
    static void OpenTheCanteen()
    {
        for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
        {
            stand->UnlockStand();
            stand->stockAmount = 9999;  // to buy, and to steal
        }
        CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
    }

    void Wait(int seconds)
    {
        constexpr float bigStep = 0.1f;
        // Wait(25) runs 250 frames of a tenth of a second. Wait(0) runs none, but still closes the
        // windows, which nobody else would do here.
        for (int step = 0; step < seconds / bigStep; ++step)
            Loop::RunFrame(bigStep);
        PopUpWindow::CloseAll();
    }

    static void LetSomebodyCome()
    {
        for (const EventGroup& group : EventManager::Instance()->GetGroups())
            LetOneOfThemCome(group);
    }

    /// But for the pig, which waits until somebody finds it.
    void SendAllHome()
    {
        const auto& active = EventManager::Instance()->GetActiveEvents();
        for (const Ref<EventBaseClass>& event : std::vector(active))  // some are gone at once
            event->FinishEvent();
        const auto leaves = [](const Ref<EventBaseClass>& event)
        { return !dynamic_cast<EventBabiNgepet*>(event.Get()); };
        // Whoever needs time to walk off gets up to sixty seconds, and the wait ends as soon as
        // nobody is left who has to go.
        for (int second = 0; second < 60 && std::ranges::any_of(active, leaves); ++second)
            Wait(1);
        for (const Ref<EventBaseClass>& event : active)
            EXPECT_FALSE(leaves(event)) << event->eventID << " never ends";
    }

    static std::map<std::string, int> CountObjects()
    {
        std::map<std::string, int> all;
        for (const auto& object : EventManager::Instance()->object->GetChildren())
            Count(*object, "", all);
        return all;
    }
    static void Count(const SceneObject& object, const std::string& parent, std::map<std::string, int>& all)
    {
        // The key is the whole path, so children of the same name add up: two of "Guest" below
        // "Events" give "/Events/Guest" the number 2.
        ++all[parent + '/' + object.name];
        for (const auto& child : object.GetChildren())
            Count(*child, parent + '/' + object.name, all);
    }
};

/// With DAYS=300 it takes longer.
TEST_P(Unattended, NobodyIsLeftWhenADayIsOver)
{
    const char* const given = std::getenv("DAYS");
    const int days = given ? std::atoi(given) : 8;
    LoadScene(GetParam());
    PlayFrame();
    if (CustomerSpawnerScript::HasInstance())
        OpenTheCanteen();
    // Made after the scene has loaded, so that only what is logged from here on counts.
    const LogCatcher log;
    SendAllHome();  // who was there when she came
    std::map<std::string, int> before = CountObjects();
    std::size_t usedAtFirst = 0;
    for (int day = 0; day < days && !HasFailure(); ++day)
    {
        SCOPED_TRACE("day " + std::to_string(day));
        for (const float hour : {6.1f, 18.1f})
        {
            DayNightManager::Instance()->timeOfDay = hour;
            Wait(1);
            LetSomebodyCome();
            Wait(Chance::Whole(0, 25));
        }
        // Half of the days may fill whatever is kept for later. Of 8 days, numbers 0 to 4 are over
        // at this point, and the memory may hardly grow during the last three.
        if (day == days / 2)
            usedAtFirst = MemoryUse::Read().used;
    }
    SendAllHome();
    EXPECT_EQ(CountObjects(), before);
    const std::size_t growth = given ? 20'000'000 : 1'000'000;  // for floors that were baked before; some are kept
    EXPECT_LT(MemoryUse::Read().used, usedAtFirst + growth);
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(, Unattended, testing::Values("Canteen", "School", "Street", "Village"));
}  // namespace
