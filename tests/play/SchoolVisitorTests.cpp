/*
 * Plays two events of the school yard, a sad pupil who can be comforted and a shy boy who asks a
 * girl and needs a present. ComeRunning() enters the school with the event wanted and makes its
 * people fast; the tests then talk to them, give the present and wait until they have left.
 * Respect is read before and after to see which answer counted. Other tests let night fall, or let
 * her leave the school, at different points and check that nobody stays and that the event can
 * still be ended.
 */
#include "engine/data/Describe.h"
#include "engine/navigation/NavAgent.h"
#include "game/canteen/RespectManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/events/EventBaseClass.h"
#include "game/events/EventManager.h"
#include "game/events/EventNembak.h"
#include "game/npcs/NpcMovement.h"
#include "tests/play/VisitedGame.h"

#include <functional>

namespace
{
class SchoolVisitors : public VisitedGame
{
protected:
    /// They are in a hurry, so that the player need not wait.
    void ComeRunning(const std::string& eventID)
    {
        // It is set before the school is entered, so that the event begins by day and has hours to
        // go before night.
        OfflineDataManager::Instance()->currTime = 10;
        ComeIn("School", eventID);
        constexpr float fast = 9;
        // People can be made fast only once the scene has them. Each event brings just its own, so
        // whoever is missing is passed over. For the girl both the script's walking speed and the
        // agent's are raised.
        if (const SceneObject* const girl = World::FindObject("Adored girl"))
        {
            girl->GetComponent<NpcMovement>()->walkSpeed = fast;
            girl->GetComponent<NavAgent>()->speed = fast;
        }
        for (const char* boy : {"murid-sedih", "cowok-malu"})
            if (const SceneObject* const there = World::FindObject(boy))
                there->GetComponent<NavAgent>()->speed = fast;
    }

    /// From the side, for there may be flowers or a tree before him.
    void Address(const std::string& person, const std::string& prompt)
    {
        const SceneObject& there = *World::FindObject(person);
        // 1.3 to the side and half a step behind, in the person's own coordinates, so it holds
        // whichever way he faces.
        StandAt(there.ToWorld({1.3f, 0, -0.5f}), there.ToWorld({0, 1, 0}));
        PlayUntil([&] { return player.Sees(prompt); }, 5);  // somebody may pass between them
        Use(there.ToWorld({0, 1, 0}), prompt);
        Play(0.5f);
        ReadLessons();
    }
    void GivePresent()
    {
        // The wish is asked of the event, since it is not the same item each time. This works only
        // while the event is in the scene.
        Hold(World::Find<EventNembak>()->GetItem()->itemID);
        Address("cowok-malu", "Give it");
    }
    void WaitUntilTheyAreGone()
    {
        const auto isSomebodyThere = [] {
            return World::FindObject("murid-sedih") || World::FindObject("cowok-malu")
                   || World::FindObject("Adored girl");
        };
        for (int second = 0; second < 60 && isSomebodyThere(); ++second)
            Play(1);
        EXPECT_FALSE(isSomebodyThere());
        // It is not enough that nobody is to be seen: the event must be off the list too, or it
        // would still count as active in the next round.
        for (const Ref<EventBaseClass>& event : EventManager::Instance()->GetActiveEvents())
            EXPECT_TRUE(event->eventID != "bully" && event->eventID != "nembak");
    }
    static float GetRespect(RespectType type) { return RespectManager::Instance()->GetRespect(type); }
};

TEST_F(SchoolVisitors, ASadPupilIsComforted)
{
    for (const char* answer : {"1", "2"})
    {
        SCOPED_TRACE(answer);
        ComeRunning("bully");
        Await("murid-sedih");
        TakePicture("cries");
        // Taken before the talk. The first answer must raise the pupils' respect and not the
        // teachers', the second the other way round.
        const float pupils = GetRespect(RespectType::Student), teachers = GetRespect(RespectType::Teacher);
        Address("murid-sedih", "Talk");
        HearOut(answer);
        Play(1);
        TakePicture("flowers");
        // The first character of the answer tells which case this is.
        EXPECT_EQ(GetRespect(RespectType::Student) > pupils, *answer == '1');
        EXPECT_EQ(GetRespect(RespectType::Teacher) > teachers, *answer == '2');
        EXPECT_TRUE(IsThere("Grown flowers"));
        WaitUntilTheyAreGone();
    }
}

TEST_F(SchoolVisitors, AShyBoyAsksAGirl)
{
    for (const char* chance : {"100", "-1"})
    {
        SCOPED_TRACE(chance);
        ComeRunning("nembak");
        EXPECT_GT(glm::distance(PlaceOf("cowok-malu"), PlaceOf("Adored girl")), 1);  // or they walk inside each other
        // The chance is written into the running event as JSON, for example
        // {"nembakDiterimaChance": 100}. With 100 she accepts him and with -1 she never does, so
        // nothing is left to luck. It has to be there before the present is given.
        FromJson(*World::Find<EventNembak>(), std::string(R"({"nembakDiterimaChance": )") + chance + '}');
        Await("cowok-malu");
        Play(5);
        TakePicture("practises");
        Address("cowok-malu", "Talk");
        HearOut();
        // Read after the talk and just before the present, so that the comparison below sees
        // nothing but the girl's answer.
        const float pupils = GetRespect(RespectType::Student);
        GivePresent();
        const glm::vec3 girl = PlaceOf("Adored girl");
        StandAt(girl + glm::vec3(0.5f, 0, -4), girl + glm::vec3(0, 0.8f, 0));
        for (const char* moment : {"kneels", "holds his breath", "takes it in"})
        {
            Play(4);
            TakePicture(moment);
            // The events are switched off for a second in each of the three moments and then on
            // again. Whatever was going on has to continue and come to its end, wherever it was
            // interrupted.
            EventManager::Instance()->object->SetActive(false);  // a fight takes their place
            Play(1);
            EventManager::Instance()->object->SetActive(true);
        }
        WaitUntilTheyAreGone();
        EXPECT_EQ(GetRespect(RespectType::Student) > pupils, *chance == '1');
    }
}

/// But a boy who has just knelt down ends what he has begun.
TEST_F(SchoolVisitors, GoHomeAtNightfall)
{
    struct Moment
    {
        const char* name;
        const char* event;
        // Brings the event to the moment in question; when it returns, night falls at once.
        std::function<void()> comesAfter;
    };
    const Moment moments[] = {
        {"on the way", "nembak", [] {}},
        {"tears", "bully", [this] { Await("murid-sedih"); }},
        {"talk", "nembak",
         [this]
         {
             Await("cowok-malu");
             Address("cowok-malu", "Talk");
         }},
        {"present", "nembak",
         [this]
         {
             Await("cowok-malu");
             Address("cowok-malu", "Talk");
             HearOut();
             GivePresent();
         }},
    };
    for (const Moment& moment : moments)
    {
        SCOPED_TRACE(moment.name);
        ComeRunning(moment.event);
        moment.comesAfter();
        // 17.99 is 36 seconds before six on the game's clock, so night comes by itself within the
        // second played next, and is not skipped by setting a later hour.
        DayNightManager::Instance()->timeOfDay = 17.99f;
        Play(1);
        ReadLessons();
        // In one of the cases a talk is still open, and it has to be led to its end before
        // everybody can be gone.
        HearOut();
        WaitUntilTheyAreGone();
    }
}

/// She comes back when it is dark, or waits for the night beside him.
TEST_F(SchoolVisitors, ABoyWhosePresentIsLateLeavesANoteAndIsBackInTheMorning)
{
    // Goes to the canteen, moves the clock there and comes back, so that the change between day
    // and night happens while she is out of the school.
    const auto travel = [this](float hour)
    {
        StandAt({15, 0, 14}, {15, 1, 16});
        Leave("The Brelline", "Canteen");
        DayNightManager::Instance()->timeOfDay = hour;
        Play(1);
        ReadLessons();
        Leave("School Yard", "School");
        Play(1);
    };
    // The boy may have waited at either of two trees, and the note hangs at his.
    const auto isNoteThere = []
    {
        return IsThere("Before the tree with a shoe/Note on the tree")
               || IsThere("Before the tree with leaves/Note on the tree");
    };
    for (const bool isAway : {true, false})
    {
        SCOPED_TRACE(isAway);
        ComeRunning("nembak");
        Await("cowok-malu");
        Address("cowok-malu", "Talk");
        HearOut();
        // Kept to be compared in the morning: he has to come back with the same wish and not
        // choose a new item.
        const BuildItem* const wanted = World::Find<EventNembak>()->GetItem();
        EXPECT_FALSE(isNoteThere());
        // Copied while he is still there, because the note is looked at from here after he has
        // left.
        const glm::vec3 place = PlaceOf("cowok-malu");
        if (isAway)
            travel(19);
        else
            DayNightManager::Instance()->timeOfDay = 17.99f;
        Play(1);
        ReadLessons();
        TakePicture("dusk");
        WaitUntilTheyAreGone();
        EXPECT_TRUE(isNoteThere());
        StandAt(place + glm::vec3(0, 0, -3), place + glm::vec3(0, 1, 0));
        Play(1);
        TakePicture("note");

        if (isAway)
            travel(8);
        else
            DayNightManager::Instance()->timeOfDay = 8;
        // He has to come all the way again in the morning, so this wait is given up to 130
        // seconds.
        PlayUntil([] { return World::FindObject("cowok-malu"); }, 130);
        EXPECT_FALSE(isNoteThere());
        EXPECT_EQ(World::Find<EventNembak>()->GetItem(), wanted);
        // His being there is not enough. The present can be given once his child object "Give" is
        // active, and until it exists the lookup gives null.
        PlayUntil([]
                  { return World::FindObject("cowok-malu/Give") && World::FindObject("cowok-malu/Give")->IsActive(); });
        GivePresent();
        EXPECT_FALSE(HoldsSomething());
        WaitUntilTheyAreGone();
    }
}

TEST_F(SchoolVisitors, HaveEatenThePresentWhenThePlayerComesBack)
{
    ComeRunning("nembak");
    Await("cowok-malu");
    Address("cowok-malu", "Talk");
    HearOut();
    const BuildItem* const wanted = World::Find<EventNembak>()->GetItem();
    GivePresent();
    // She goes right after giving the present, before the two have come to an end.
    StandAt({15, 0, 14}, {15, 1, 16});
    Leave("The Brelline", "Canteen");
    Leave("School Yard", "School");
    // The event is there again with the same wish and the girl is still waiting, so the present
    // can be given a second time, and it has to leave her hand as before.
    EXPECT_EQ(World::Find<EventNembak>()->GetItem(), wanted);
    EXPECT_TRUE(World::FindObject("Adored girl"));
    GivePresent();
    EXPECT_FALSE(HoldsSomething());
}
}  // namespace
