/*
 * Waits in the village for the event with the pig and checks when it comes, what one punch brings
 * and that its timer outlives a restart. Arrive loads the village and sets the hour, and AwaitPig
 * then plays on until the pig is there. The last test needs no village and asks an EventGroup
 * directly which event belongs to a draw.
 */
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventBaseClass.h"
#include "game/events/EventManager.h"
#include "game/events/NPCBabiNgepet.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

namespace
{
/// In the village, where a pig comes at night and waits.
class TownEvents : public PlayedGame
{
protected:
    void Arrive(float hour)
    {
        LoadScene("Village");
        PlayFrame();
        DayNightManager::Instance()->timeOfDay = hour;
        PlayFrame();
    }
    static NPCBabiNgepet* FindPig()
    {
        const auto pigs = World::FindAll<NPCBabiNgepet>();
        return pigs.empty() ? nullptr : pigs.front();
    }
    void AwaitPig()
    {
        // Gives up after 300 seconds. Windows are closed in each round because one that pauses the
        // game would also hold up the wait for the pig.
        for (int seconds = 0; seconds < 300 && !FindPig(); ++seconds)
        {
            PopUpWindow::CloseAll();  // such as a word about the night
            Play(1);
        }
        ASSERT_TRUE(FindPig());
    }
};

TEST_F(TownEvents, PigComesAtNightAndPaysForOnePunch)
{
    Arrive(10);
    Play(120);
    EXPECT_FALSE(FindPig()) << "by day";
    DayNightManager::Instance()->timeOfDay = 20;
    AwaitPig();
    const SceneObject& pig = *FindPig()->object;
    EXPECT_FALSE(EventManager::Instance()->GetActiveEvents().empty());
    // She stands 1.4 in front of the pig, measured along its own axes, and faces it, so that the
    // punch can reach.
    StandAt(pig.ToWorld({0, 0, 1.4f}), pig.GetPosition());
    TakePicture("Pig");
    const float moneyBefore = GameManager::Instance()->GetCurrency(CurrencyType::Lp);
    LookAt(pig.GetPosition() + glm::vec3(0, 0.2f, 0));
    player.Press("Mouse/Left");
    Play(1);
    EXPECT_FALSE(FindPig());
    EXPECT_GE(GameManager::Instance()->GetCurrency(CurrencyType::Lp), moneyBefore + 300);
    EXPECT_TRUE(EventManager::Instance()->GetActiveEvents().empty());
    Play(10);
    EXPECT_FALSE(FindPig()) << "it has to come back first";
    AwaitPig();
}

TEST_F(TownEvents, TimeUntilTheNextOneGoesOnAfterARestart)
{
    Arrive(20);
    // Five seconds take the timer away from where it began. One that started anew after the
    // restart would then miss the tolerance of 1 below.
    Play(5);
    OfflineDataManager::Instance()->SaveAllData();
    const float timer = OfflineDataManager::Instance()->eventTimerList.front().timer;
    StartAgain();
    Arrive(20);
    // Saving writes the running timers into the list, so it has to come before the list is read
    // again.
    OfflineDataManager::Instance()->SaveAllData();
    EXPECT_NEAR(OfflineDataManager::Instance()->eventTimerList.front().timer, timer, 1);
}

TEST(EventGroups, DrawAsOftenAsTheirEventsSay)
{
    auto* const often = World::AddObject("Often")->AddComponent<EventBaseClass>();
    auto* const seldom = World::AddObject("Seldom")->AddComponent<EventBaseClass>();
    // The chances are laid end to end: draws up to 50 belong to the first event, those above it up
    // to 50 + 20 = 70 to the second, and 71 to none.
    const EventGroup group{.eventList = {{often, 50}, {seldom, 20}}};
    EXPECT_EQ(group.PickEvent(50), often);
    EXPECT_EQ(group.PickEvent(51), seldom);
    EXPECT_EQ(group.PickEvent(71), nullptr);
    // This test has no fixture to clear up after it, so it removes its objects itself.
    World::Destroy(often->object);
    World::Destroy(seldom->object);
    Loop::EndRun();
}
}  // namespace
