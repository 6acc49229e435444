/*
 * Plays the village and the canteen to check events that come by a timer: at which hours they
 * come, how the time until the next one is saved, and which event a group draws. The scene tests
 * set the clock or the save record, let seconds pass and look at the world. Timers are read from
 * the save record, so SaveAllData has to run before a test looks at them. The group tests need no
 * scene: they fill an EventGroup by hand with bare events and question it directly.
 */
#include "engine/render/Particles.h"
#include "game/canteen/RespectManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventBaseClass.h"
#include "game/events/EventManager.h"
#include "game/events/NPCBabiNgepet.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/DataFaults.h"
#include "tests/PlayerHands.h"

namespace
{
/// In the village, where a pig comes at night and waits.
class TownEvents : public PlayedGame
{
protected:
    // The hour is set after a first frame in the new scene, and a second frame lets the scene run
    // at that hour before the caller goes on.
    void Arrive(float hour)
    {
        LoadScene("Village");
        PlayFrame();
        DayNightManager::Instance()->timeOfDay = hour;
        PlayFrame();
    }
    // Gives null while no pig is about, so it also answers whether one has come.
    static NPCBabiNgepet* FindPig()
    {
        const auto pigs = World::FindAll<NPCBabiNgepet>();
        return pigs.empty() ? nullptr : pigs.front();
    }
    // Plays second by second and stops as soon as a pig is there. The limit of 300 seconds leaves
    // ample room, since a test below allows the timer 90 at most.
    void AwaitPig()
    {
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
    // Two minutes are longer than the 90 seconds that the timer may hold, so a timer that ran by
    // day as well would have brought a pig by now.
    Play(120);
    EXPECT_FALSE(FindPig()) << "by day";
    DayNightManager::Instance()->timeOfDay = 20;
    AwaitPig();
    World::FindObject("People")->SetActive(false);  // somebody may stand before it
    const SceneObject& pig = *FindPig()->object;
    EXPECT_FALSE(EventManager::Instance()->GetActiveEvents().empty());
    // Both points are given in the pig's own space, so the place is right whichever way the pig
    // has turned.
    StandAt(pig.ToWorld({0, 0, 1.4f}), pig.ToWorld({0, 0, 9}));
    Play(2);
    LookAt(pig.GetPosition());
    TakePicture("Pig");
    EXPECT_FALSE(World::FindObject("Breath", &pig)->GetComponent<Particles>()->GetParticles().empty())
        << "whoever plays without sound does not notice it";
    const float moneyBefore = GameManager::Instance()->GetCurrency(CurrencyType::Lp);
    LookAt(pig.GetPosition() + glm::vec3(0, 0.2f, 0));
    player.Press("Mouse/Left");
    Play(1);
    EXPECT_FALSE(FindPig());
    EXPECT_GE(GameManager::Instance()->GetCurrency(CurrencyType::Lp), moneyBefore + 300);
    EXPECT_TRUE(EventManager::Instance()->GetActiveEvents().empty());
    // The punched pig must stay away for a while, and the wait after this shows that another one
    // does come in the end.
    Play(10);
    EXPECT_FALSE(FindPig()) << "it has to come back first";
    AwaitPig();
}

TEST_F(TownEvents, TimeUntilTheNextOneGoesOnAfterARestart)
{
    Arrive(20);
    // Takes some seconds off the timer before it is saved, so that one which began again at its
    // full length would miss the tolerance of 1 below.
    Play(5);
    OfflineDataManager::Instance()->SaveAllData();
    const float timer = OfflineDataManager::Instance()->eventTimerList.front().timer;
    StartAgain();
    Arrive(20);
    OfflineDataManager::Instance()->SaveAllData();
    EXPECT_NEAR(OfflineDataManager::Instance()->eventTimerList.front().timer, timer, 1);
}

TEST_F(TownEvents, TimeUntilTheNextOneMakesSenseWhateverWasSaved)
{
    // A float of this size does not change when a frame's time is taken from it, so such a timer
    // would never run out. It has to be brought down to 90 or less.
    OfflineDataManager::Instance()->eventTimerList = {{"village-night", 1e30f}};
    Arrive(20);
    OfflineDataManager::Instance()->SaveAllData();
    EXPECT_LE(OfflineDataManager::Instance()->eventTimerList.front().timer, 90);
}

TEST_F(TownEvents, TimeUntilTheNextOneStandsStillUnlessTheyCanCome)
{
    struct Case
    {
        const char* group;
        float hour;
        // The last field tells whether time must have run off the timer.
        bool isCanteenOpen, isSomebodyThere, passes;
    };
    // Visitors come by day and in the evening, but not to a closed canteen nor while somebody is
    // there already. Obstacles do not mind somebody being there, but they do not come at 20.
    constexpr Case cases[] = {
        {"canteen-visitors", 10, true, false, true},   {"canteen-visitors", 20, true, false, true},
        {"canteen-visitors", 10, false, false, false}, {"canteen-visitors", 10, true, true, false},
        {"canteen-obstacles", 10, true, false, true},  {"canteen-obstacles", 10, true, true, true},
        {"canteen-obstacles", 20, true, false, false}};
    OfflineDataManager& save = *OfflineDataManager::Instance();
    for (const auto& [group, hour, isCanteenOpen, isSomebodyThere, passes] : cases)
    {
        SCOPED_TRACE(testing::Message() << group << " at " << hour << ", " << isCanteenOpen << isSomebodyThere);
        // The timer, the hour, the open door and the guest are all put into the record before the
        // scene loads, because the scene takes them from there.
        save.eventTimerList = {{group, 100}};
        save.currTime = hour;
        save.isBrellineOpen = isCanteenOpen;
        save.SaveSceneActiveEvents("Canteen", {isSomebodyThere ? "pet-food" : ""});
        LoadScene("Canteen");
        Play(2);
        save.SaveAllData();
        // After two seconds a running timer of 100 stands near 98 and a resting one still at 100,
        // so 99 tells them apart.
        EXPECT_EQ(save.eventTimerList.front().timer < 99, passes);
    }
}

/// Everybody on the lists has all that they need.
class TownEventContent : public PlayedGame
{
};

TEST_F(TownEventContent, HasNoFaults)
{
    // ADD_FAILURE lets the loop go on, so one run names the faults of all four scenes.
    for (const char* scene : {"Canteen", "School", "Street", "Village"})
        for (const std::string& fault : FaultsOf(
                 [&]
                 {
                     LoadScene(scene);
                     PlayFrame();
                 }))
            ADD_FAILURE() << scene << ": " << fault;
}

class TownEventGroups : public GameTest
{
protected:
    struct Event : EventBaseClass
    {
        // A plain EventBaseClass is left out of its group as faulty, as the last test shows. This
        // answer makes an event that a group keeps.
        bool IsComplete() const override { return true; }
    };
    template <class Kind = Event> static EventBaseClass* Add() { return World::AddObject("")->AddComponent<Kind>(); }
};

TEST_F(TownEventGroups, DrawAsOftenAsTheirEventsSay)
{
    EventBaseClass *const often = Add(), *const seldom = Add();
    // Draws count along the list. At first 1 to 50 fall to the first event and 51 to 70 to the
    // second, and 71 is past the end, which gives null. With a respect of 100 the first event's
    // other number holds, so its share ends at 10 and 11 is already the second's.
    const EventGroup group{.eventList = {{often, 50, 10}, {seldom, 20}}};
    EXPECT_EQ(group.PickEvent(50), often);
    EXPECT_EQ(group.PickEvent(51), seldom);
    EXPECT_EQ(group.PickEvent(71), nullptr);
    RespectManager::Instance()->SetRespect(RespectType::Student, 100);
    EXPECT_EQ(group.PickEvent(10), often);
    EXPECT_EQ(group.PickEvent(11), seldom);
}

TEST_F(TownEventGroups, HardlyEverBringTheSameOneAgain)
{
    EventBaseClass *const last = Add(), *const next = Add();
    last->eventID = "last";
    const auto countLast = [&](const EventGroup& group)
    {
        int count = 0;
        for (int draw = 0; draw < 200; ++draw)
            count += group.Draw() == last;
        return count;
    };
    // With even chances the last visitor would come about 100 times in 200 draws, so fewer than 20
    // shows that it is held back. The draws are random, hence the wide bounds.
    EXPECT_LT(countLast({.eventList = {{last, 50}, {next, 50}}, .lastVisitor = "last"}), 20);
    EXPECT_GT(countLast({.eventList = {{last, 50}}, .lastVisitor = "last"}), 60);  // there is nobody else
}

TEST_F(TownEventGroups, LeaveOutWhatWouldBlockThem)
{
    EventBaseClass *const fine = Add(), *const withoutPeople = Add<EventBaseClass>();
    std::vector<EventGroup> groups(2);
    // Four entries go in and a single one may stay, while two faults are told. The same event is
    // kept in the first group and dropped from the second, so an entry is not judged by its event
    // alone.
    groups[0].eventList = {{withoutPeople, 50}, {fine, 50}, {nullptr, 50}};
    groups[1].eventList = {{fine, 100}};
    EXPECT_EQ(FaultsOf([&] { LeaveOutFaulty(groups); }).size(), 2);
    // Has to be an ASSERT, because front() of an empty list is undefined.
    ASSERT_EQ(groups[0].eventList.size(), 1);
    EXPECT_EQ(groups[0].eventList.front().eventClass, fine);
    EXPECT_TRUE(groups[1].eventList.empty());
}
}  // namespace
