/*
 * Lets the player lie down at chosen hours and checks where the clock jumps to, what she is told
 * and when she may move again. GoTo loads a scene and puts a new bed into it, to which the field
 * bed then points. LieDownAt sets the hour, plays a frame and uses the bed directly, without a key
 * press.
 */
#include "game/core/clock/OnTriggerInteractSleep.h"

#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
class Bed : public WindowTest
{
protected:
    Bed()
    {
        GoTo("Village");
        DayNightManager::Instance()->timeOfDay = 20;
        Wait();
        player.Press("Escape");  // the first evening explains itself
        Wait();
    }

    void GoTo(const std::string& scene)
    {
        LoadScene(scene);
        PlayFrame();
        bed = World::Instantiate(*World::GetTemplate("things/Bed"))->GetComponent<OnTriggerInteractSleep>();
    }

    void LieDownAt(float hour)
    {
        DayNightManager::Instance()->timeOfDay = hour;
        PlayFrame();
        bed->Execute();
    }

    static float GetHour() { return DayNightManager::Instance()->timeOfDay; }

    OnTriggerInteractSleep* bed = nullptr;
};

TEST_F(Bed, LeadsFromDayToEveningAndFromNightToMorning)
{
    // By night she wakes at 6 and by day at 18, however short the sleep: from 17.9 the clock moves
    // on by only 0.1 hours.
    for (const auto& [bedtime, awakening] : {std::pair(20.0f, 6.0f), {2.0f, 6.0f}, {7.0f, 18.0f}, {17.9f, 18.0f}})
    {
        SCOPED_TRACE(bedtime);
        LieDownAt(bedtime);
        // The hour jumps between 0.9 and 2.4 seconds after she lies down, and until then she can
        // neither move nor look.
        Play(0.9f);
        EXPECT_EQ(GetFreedom(), "time");
        EXPECT_NEAR(GetHour(), bedtime, 0.05f) << "one can still see it";
        Play(1.5f);
        EXPECT_NEAR(GetHour(), awakening, 0.05f);
        EXPECT_EQ(GetFreedom(), "move look time");
        Play(1.1f);  // she opens her eyes first
        EXPECT_TRUE(awakening == 18 || player.Sees("A new day!"));
    }
}

TEST_F(Bed, RefusesWhoIsNotAtHomeOrStillLearns)
{
    const auto expectRefusal = [this](const std::string& reason)
    {
        // At 10 a bed that accepts her would lead to 18. The three seconds below are longer than
        // such a sleep takes, so an hour near 10 proves the refusal.
        LieDownAt(10);
        Wait();
        EXPECT_TRUE(player.Sees(reason));
        EXPECT_EQ(GetFreedom(), "move look time");
        Play(3);
        EXPECT_NEAR(GetHour(), 10, 0.1f);
    };
    GoTo("School");
    expectRefusal("Sleep at home, please");
    GoTo("Village");
    QuestManager::Instance()->isInTutorial = true;
    expectRefusal("Finish the lesson first");
}

TEST_F(Bed, LetsHerGoWhenAnotherFadeTakesItsPlace)
{
    LieDownAt(20);
    Play(0.5f);
    // Half a second in, the hour has not jumped yet. The new fade takes the place of the bed's
    // own, so the clock stays near 20, but she must still be set free.
    ui.FadeTransition({});
    Play(3);
    EXPECT_EQ(GetFreedom(), "move look time");
    EXPECT_NEAR(GetHour(), 20, 0.2f);
}
}  // namespace
