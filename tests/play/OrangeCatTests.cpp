/*
 * Plays the visit of a man who has lost his orange cat, from his arrival to the way home. The
 * helpers are stages that build on one another: LetHumanCome, MeetHuman and PromiseToFindHim each
 * include the one before, and PickUpCat and TalkAboutCat follow once the promise is given. Tests
 * stop at one of these stages and then let night fall, change scenes or restart the game. What
 * they compare is whether the cat can be seen, whether he is in the quest bag, and whether the
 * event still needs the player.
 */
#include "game/canteen/RespectManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/VisitEvent.h"
#include "game/inventory/InventoryManager.h"
#include "tests/play/VisitedGame.h"

namespace
{
class OrangeCat : public VisitedGame
{
protected:
    void LetHumanCome()
    {
        // The hour is set before the scene loads, and puts back the morning when a test has
        // already been through a night.
        OfflineDataManager::Instance()->currTime = 8;
        ComeIn("School", "kucing-oyen");
        KeepYardEmpty();
    }
    void MeetHuman()
    {
        LetHumanCome();
        // Spares the test his walk to the place where he waits.
        GetHuman().ArriveNow();
        Play(0.5f);
        StandAt({1.5f, 0, -1.5f}, PlaceOf(human) + glm::vec3(0, 1, 0));
        TakePicture("his-human");
        Greet(human);
        ReadLessons();
    }
    void PromiseToFindHim()
    {
        MeetHuman();
        HearOut();
    }
    void PickUpCat()
    {
        // A cat must be visible, for the result is dereferenced. Her place is reckoned from his
        // own axes, so it fits whichever way he lies.
        const SceneObject& cat = *FindCat();
        StandAt(cat.ToWorld({0, 0, 1.2f}), cat.ToWorld({0, 0.1f, 0}));
        TakePicture("asleep");
        Use(cat.ToWorld({0, 0.1f, 0}), "Pick him up");
        Play(0.1f);
    }
    void TalkAboutCat()
    {
        const SceneObject& there = *World::FindObject(human);
        StandAt(there.ToWorld({0, 0, 1.4f}), there.ToWorld({0, 1, 0}));
        Use(there.ToWorld({0, 1, 0}), "Talk");
        Play(0.5f);
    }
    void LetNightFall()
    {
        DayNightManager::Instance()->timeOfDay = 18.1f;
        Play(0.2f);
    }

    // Has to be called again after each load of the school, which brings the people back.
    static void KeepYardEmpty() { World::Destroy(World::FindObject("People")); }
    static NPCControllerScript& GetHuman() { return *World::FindObject(human)->GetComponent<NPCControllerScript>(); }
    static bool HasCat() { return InventoryManager::Instance()->questBag.HasItem("item-cat"); }

    /// Where he sleeps today, or on his way home.
    static const SceneObject* FindCat()
    {
        // The places hang below one object, and the active one with a sleeping place in it is his.
        // Null therefore means that he is nowhere to be seen.
        for (const auto& child : World::FindObject("Orange cat")->GetChildren())
            if (child->IsActive() && child->FindChild("Asleep at work"))
                return child.get();
        return nullptr;
    }

    static bool NeedsPlayer() { return World::FindObject("Orange cat")->GetComponent<VisitEvent>()->NeedsPlayer(); }

    static constexpr auto human = "pemilik-oyen";
};

TEST_F(OrangeCat, IsBroughtBackToHisHuman)
{
    PromiseToFindHim();
    TakePicture("wish");
    TalkAboutCat();
    EXPECT_TRUE(player.Sees("No cat yet"));

    // Leaving and coming back must not lose the cat before he is found, and the second round trip
    // must not bring him back while he is in her bag.
    LoadScene("Canteen");
    LoadScene("School");
    Play(0.5f);
    KeepYardEmpty();
    PickUpCat();
    EXPECT_TRUE(HasCat());
    EXPECT_FALSE(FindCat());
    LoadScene("Canteen");
    LoadScene("School");
    Play(0.5f);
    KeepYardEmpty();
    EXPECT_FALSE(FindCat());

    // Taken before the talk, since the thanks are what should raise it.
    const float before = RespectManager::Instance()->GetRespect(RespectType::Student);
    TalkAboutCat();
    TakePicture("thanks");
    HearOut();
    EXPECT_FALSE(HasCat());
    EXPECT_GT(RespectManager::Instance()->GetRespect(RespectType::Student), before);
    // He is on his way out now; putting him at the end of it lets the test see him vanish at once.
    GetHuman().ArriveNow();
    Play(0.1f);
    EXPECT_FALSE(World::FindObject(human));
}

/// Beds and tables have prompts of their own.
TEST_F(OrangeCat, CanBePickedUpAtEachOfHisJobs)
{
    LoadScene("School");
    Play(0.5f);
    KeepYardEmpty();
    for (const char* job : {"Patient", "Referee", "Cook", "Conductor", "Guard"})
    {
        SCOPED_TRACE(job);
        World::FindObject(std::string("Orange cat/") + job)->SetActive(true);
        PickUpCat();
        EXPECT_TRUE(HasCat());
        // Without this the item from one job would satisfy HasCat for the next.
        InventoryManager::Instance()->questBag.DestroyItem("item-cat");
    }
}

TEST_F(OrangeCat, StaysAtWorkIfSheDoesNotLookForHim)
{
    MeetHuman();
    // The second answer turns him down, so the cat does not appear and nothing is left to do.
    HearOut("2");
    EXPECT_FALSE(FindCat());
    EXPECT_FALSE(NeedsPlayer());
}

/// At nightfall both go home, and the cat does not know anybody.
TEST_F(OrangeCat, WalksHomeBehindHisHuman)
{
    const struct
    {
        const char* when;
        std::function<void()> play;
        // Says whether the cat has to walk home from a job, and so whether he is seen after
        // nightfall.
        bool hasWork;
    } moments[] = {
        {"on the way in", [this] { LetHumanCome(); }, false},
        {"while he asks", [this] { MeetHuman(); }, true},
        {"while the cat sleeps", [this] { PromiseToFindHim(); }, true},
        {"with the cat in her bag", [this] { PromiseToFindHim(), PickUpCat(); }, true},
        {"while he says thank you", [this] { PromiseToFindHim(), PickUpCat(), TalkAboutCat(); }, false},
    };
    for (const auto& [when, play, hasWork] : moments)
    {
        SCOPED_TRACE(when);
        play();
        LetNightFall();
        HearOut();
        EXPECT_FALSE(IsWaiting(human));
        EXPECT_FALSE(NeedsPlayer());
        EXPECT_FALSE(HasCat());
        // With the cat in her bag this means that nightfall takes him out of it and puts him back
        // on the way, while after the thanks he does not appear again.
        EXPECT_EQ(FindCat() != nullptr, hasWork);
        GetHuman().ArriveNow();
        // ArriveNow moves only the man. The cat still needs his time to walk, up to 60 seconds;
        // where there is none, a moment is enough.
        Play(hasWork ? 60 : 0.1f);
        EXPECT_FALSE(World::FindObject(human));
        EXPECT_FALSE(FindCat());
    }
}

TEST_F(OrangeCat, WalksOnAfterAFightThatHasTakenHisPlace)
{
    PromiseToFindHim();
    LetNightFall();
    ReadLessons();
    Play(4);
    // The events are switched off for two seconds and on again while the cat is walking. He must
    // still be there afterwards and must still reach the end of his way.
    for (const bool isThere : {false, true})  // as each fight does
    {
        EventManager::Instance()->object->SetActive(isThere);
        Play(2);
    }
    EXPECT_TRUE(FindCat());
    Play(60);
    EXPECT_FALSE(FindCat());
}

TEST_F(OrangeCat, DoesNotStayInHerBagWhenNobodyMissesHim)
{
    PromiseToFindHim();
    PickUpCat();
    // The promise does not outlast the restart, so the item must not either, or she would carry a
    // cat that nobody asks for.
    QuitAndStartAgain();
    PlayFrame();
    LoadScene("School");
    Play(0.5f);
    EXPECT_FALSE(HasCat());
    EXPECT_FALSE(FindCat());
}
}  // namespace
