/*
 * Plays through the visits of people who want food, money or a deal from the player, and checks
 * what each end does to respect, money and the visitor. Begin sets equal conditions and waits for
 * the visitor; StartTalk, Talk, Pay and Feed carry the visit on, and SeeThemLeave expects the
 * event to be over and the person to go away. Other tests disturb a visit: with news, nightfall, a
 * closed canteen, a punch, hasty clicks or a journey to another scene.
 */
#include "engine/render/Particles.h"
#include "game/canteen/RespectManager.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/EventManager.h"
#include "game/events/VisitEvent.h"
#include "game/extensions/TrashManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Who wants something of her in the canteen.
class CanteenVisitors : public VisitedGame
{
protected:
    static float GetRespect(RespectType who) { return RespectManager::Instance()->GetRespect(who); }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }

    // Respect and money are set after arrival, so each case starts alike within one test. There is
    // enough money to pay, and respect of 50 leaves room to rise and to fall.
    void Begin(const std::string& eventID, const std::string& person)
    {
        ComeIn("Canteen", eventID);
        World::FindObject("People")->SetActive(false);  // who only chat
        GameManager::Instance()->AddCurrency(CurrencyType::Lp, 1000);
        // Adding the difference brings respect to 50 from anywhere: 70 gets -20, and 35 gets 15.
        for (const RespectType who : {RespectType::Student, RespectType::Teacher})
            RespectManager::Instance()->AddRespect(who, 50 - GetRespect(who));
        Await(person);
        StandAt({0.45f, 0, 5.1f}, World::FindObject(person)->ToWorld({0, 0.8f, 0}));
        TakePicture(eventID + "-from-the-stand");
    }
    // Leaves the talk open, for tests that let something happen in the middle of it. Talk goes on
    // to the end with the given answers.
    void StartTalk(const std::string& person)
    {
        Greet(person);
        ReadLessons();
        TakePicture("talk");
    }
    void Talk(const std::string& person, const std::string& answers)
    {
        StartTalk(person);
        HearOut(answers);
    }
    void Pay(const std::string& person)
    {
        const SceneObject& there = *World::FindObject(person);
        StandAt(there.ToWorld({0, 0, 1.4f}), there.ToWorld({0, 1, 0}));
        TakePicture("wish");
        // Read right before paying, so that only the payment counts.
        const float money = GetMoney();
        Use(there.ToWorld({0, 1, 0}), "Pay");
        EXPECT_LT(GetMoney(), money);
        Play(0.5f);
        TakePicture("thanks");
        HearOut();
    }
    void Feed(const std::string& person)
    {
        GivePetFood(person);
        TalkTo(person);
        TakePicture("thanks");
    }
    void GivePetFood(const std::string& person)
    {
        // Stops as soon as the person waits to be spoken to again. If four portions have not
        // brought that about, the check below fails.
        for (int portions = 0; portions < 4 && !IsWaiting(person); ++portions)
            Give(person, "item-pet-food");
        EXPECT_TRUE(IsWaiting(person));
    }
    void SeeThemLeave(const std::string& person)
    {
        TakePicture("leaves");
        EXPECT_FALSE(EventManager::Instance()->HasActiveEvent());
        // The Ref turns false once this very person has been destroyed, whatever the name finds by
        // then.
        const Ref<SceneObject> visitor = World::FindObject(person);  // the next one may be like them
        for (int second = 0; second < 40 && visitor; ++second)
            Play(1);
        EXPECT_FALSE(visitor);
    }
};

TEST_F(CanteenVisitors, AreRefusedOrGetWhatTheyWant)
{
    enum End
    {
        Refused,
        Paid,
        Fed
    };
    struct Case
    {
        std::string eventID, person;
        End end;
        // Only the direction is compared, so the amounts may be tuned without touching this table.
        int student, teacher;  // up, down or the same
    };
    const Case cases[] = {
        {"pet-food", "murid-hewan", Refused, 0, 0},
        {"pet-food", "murid-hewan", Fed, 1, 0},
        {"beli-contekan", "penjual-contekan", Refused, -1, 1},
        {"beli-contekan", "penjual-contekan", Paid, 1, -1},
        {"uang-alat", "murid-pensil", Refused, 0, 0},
        {"uang-alat", "murid-pensil", Paid, 1, 0},
        {"uang-alat-2", "murid-pensil", Paid, 0, 0},
    };
    // A change of 3.5 gives 1 - 0 = 1, one of -2 gives 0 - 1 = -1, and none gives 0.
    const auto getSign = [](float change) { return (change > 0) - (change < 0); };
    for (const Case& visit : cases)
    {
        SCOPED_TRACE(visit.eventID + " " + std::to_string(visit.end));
        Begin(visit.eventID, visit.person);
        // Taken after Begin, which changes all three.
        const float student = GetRespect(RespectType::Student), teacher = GetRespect(RespectType::Teacher);
        const float money = GetMoney();
        Talk(visit.person, visit.end == Refused ? "2" : "1");
        // A promise costs nothing yet; money goes only in Pay, which checks that itself.
        EXPECT_GE(GetMoney(), money);
        if (visit.end == Paid)
            Pay(visit.person);
        if (visit.end == Fed)
            Feed(visit.person);
        EXPECT_EQ(getSign(GetRespect(RespectType::Student) - student), visit.student);
        EXPECT_EQ(getSign(GetRespect(RespectType::Teacher) - teacher), visit.teacher);
        SeeThemLeave(visit.person);
    }
}

TEST_F(CanteenVisitors, AreHeardOutBeforeLitterIsExplained)
{
    constexpr int enoughToMind = 5;
    Begin("uang-alat", "murid-pensil");
    StartTalk("murid-pensil");
    // The litter is dropped while the talk is open. Its explanation has to be held back, not lost:
    // it must appear once the talk has ended.
    TrashManager::Instance()->AddTrashGameobject(*World::FindObject("murid-pensil"), enoughToMind, /*showPopups*/ true);
    Play(1);
    EXPECT_FALSE(player.Sees("How to play"));
    HearOut("2");
    Play(1);
    EXPECT_TRUE(player.Sees("How to play"));
}

TEST_F(CanteenVisitors, AreHeardOutBeforeTheNewsOfANewLevel)
{
    // Together with the 1400 added below, with both factors off, this has to be enough for a new
    // level.
    OfflineDataManager::Instance()->brellineTotalRating = 500;
    Begin("uang-alat-2", "murid-pensil");
    StartTalk("murid-pensil");
    // A reference to the living list, so the later checks see the particles of that moment.
    const auto& confetti =
        World::FindObject("GameUIScreensManager/Confetti")->GetComponent<Particles>()->GetParticles();
    PopularityRankManager::Instance()->AddRating(1400, /*applyTrashFactor*/ false, /*applyEarningsFactors*/ false);
    Play(1);
    EXPECT_TRUE(confetti.empty());
    Play(7);  // longer than any notice stays
    HearOut("2");

    std::set<std::string> news;
    bool isCelebrated = false;
    for (int second = 0; second < 10; ++second)
    {
        // The texts are collected before CloseAll takes them away, since the pieces of news may
        // come one after another.
        news.merge(player.ReadAll());
        isCelebrated |= !confetti.empty();
        PopUpWindow::CloseAll();
        Play(1);
    }
    EXPECT_TRUE(isCelebrated);
    for (const char* text : {"Canteen level up!", "Have a look at the plan board!"})
        EXPECT_TRUE(news.contains(text)) << text;
}

/// In the middle of a talk they finish their sentence first. Nobody pays, and nobody minds.
TEST_F(CanteenVisitors, LeaveWhenTheirTimeIsOver)
{
    enum Moment
    {
        OnTheWay,
        Waiting,
        Talking,
        Promised
    };
    struct Case
    {
        std::string eventID, person;
        Moment moment;
        float hour;  // in which night or day begins; 0 = the canteen closes
    };
    const Case cases[] = {
        {"pet-food", "murid-hewan", OnTheWay, 0},          {"beli-contekan", "penjual-contekan", Waiting, 17.99f},
        {"uang-alat", "murid-pensil", Talking, 17.99f},    {"uang-alat-2", "murid-pensil", Promised, 5.99f},
        {"beli-contekan", "penjual-contekan", Talking, 0}, {"pet-food", "murid-hewan", Promised, 0},
    };
    for (const auto& [eventID, person, moment, hour] : cases)
    {
        SCOPED_TRACE(eventID + " " + std::to_string(moment));
        if (moment == OnTheWay)
            ComeIn("Canteen", eventID);
        else
            Begin(eventID, person);
        // Talk begins with StartTalk itself, so a promised visit must not pass through here as
        // well.
        if (moment == Talking)
            StartTalk(person);
        if (moment == Promised)
            Talk(person, "1");
        // At 17.99 or 5.99 the night or the day begins within the next second played.
        if (hour > 0)
            DayNightManager::Instance()->timeOfDay = hour;
        else
            EventManager::Instance()->FinishAllEvent();
        Play(1);
        // Whoever is in the middle of a talk stays until it has been heard out; the others go by
        // themselves.
        if (moment == Talking)
            HearOut();
        Play(1);
        ReadLessons();
        Play(1);
        TakePicture("too-late");
        EXPECT_FALSE(GameInputManager::Instance()->IsInDialogueCutscene());
        SeeThemLeave(person);
    }
}

TEST_F(CanteenVisitors, AreNotForgottenWhenSheClosesTheCanteen)
{
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    Use(World::FindObject("Open sign")->ToWorld({0, -1, 0}), "Close the canteen");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Close the canteen?"));
    player.ClickOn("OK");
    Play(1);
    EXPECT_FALSE(IsWaiting("murid-hewan"));
    SeeThemLeave("murid-hewan");
}

TEST_F(CanteenVisitors, ASweetToothRunsFromHerFist)
{
    Begin("uang-alat-2", "murid-pensil");
    const SceneObject& pupil = *World::FindObject("murid-pensil");
    // The same blow is tried twice. Before the talk the pupil must stay and wait; after the
    // promise he must run, and without any money.
    const auto punch = [&]
    {
        StandAt(pupil.ToWorld({0, 0, 0.9f}), pupil.ToWorld({0, 0.8f, 0}));
        player.Press("Mouse/Left");
        Play(1);
    };
    punch();
    EXPECT_TRUE(IsWaiting("murid-pensil"));
    Talk("murid-pensil", "1");
    const float money = GetMoney();
    punch();
    TakePicture("runs");
    EXPECT_GE(GetMoney(), money);
    SeeThemLeave("murid-pensil");
}

TEST_F(CanteenVisitors, AreNotHitByWhoeverClicksOnceTooOften)
{
    Begin("uang-alat-2", "murid-pensil");
    StartTalk("murid-pensil");
    const auto isTalking = [] { return GameInputManager::Instance()->IsInDialogueCutscene(); };
    // Only rounds that end without a talk are counted, so the loop clicks through the whole talk,
    // then once more after its end. The last click of the talk counts as the first, the needless
    // one as the second.
    for (int clicksTooMany = 0; clicksTooMany < 2; clicksTooMany += !isTalking())
    {
        player.Press(player.Sees("Answers") ? "1" : "Mouse/Left");
        Play(0.12f);
    }
    Play(2);
    EXPECT_TRUE(EventManager::Instance()->HasActiveEvent());
}

TEST_F(CanteenVisitors, AreStillThereWhenSheComesBack)
{
    Begin("pet-food", "murid-hewan");
    Talk("murid-hewan", "1");
    Give("murid-hewan", "item-pet-food");
    // Looks the visitor up at each call, because the canteen is loaded anew in between and an old
    // pointer would lead to the former scene.
    const auto getPortions = [] { return World::FindObject("Pet food")->GetComponent<VisitEvent>()->visit.given; };
    EXPECT_EQ(getPortions(), 1);
    SceneLoadManager::Instance()->LoadScene("School");
    ArriveIn("School");
    SceneLoadManager::Instance()->LoadScene("Canteen");
    ArriveIn("Canteen");
    EXPECT_EQ(getPortions(), 1);
    // Goes on from the one portion already given, so the visit must still be able to reach its end
    // after the journey.
    GivePetFood("murid-hewan");
    TakePicture("full");
}
}  // namespace
