/*
 * Plays the children's fight in the canteen from its start to each of its possible ends: punches,
 * tiredness, nightfall and a change of scene. A test enters through ComeIn with the event's name,
 * lets game time pass, and then reads the outcome from the world and from EventObstacleManager.
 * Where the children go home by themselves, ExpectEverybodyLeaves closes the test.
 */
#include "engine/animation/Animator.h"
#include "game/canteen/CustomerScript.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventManager.h"
#include "game/events/obstacles/BocilBerantem.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Two children settle something in the canteen.
class FightingKids : public VisitedGame
{
protected:
    static std::vector<BocilBerantem*> GetKids() { return World::FindAll<BocilBerantem>(); }
    static std::size_t CountGuests() { return World::FindAll<CustomerScript>().size(); }

    static bool Fight() { return EventObstacleManager::IsBerantemActive(); }
    void Punch(glm::vec3 place, int times, float distance = 1.8f)
    {
        // The player stands on the floor, `distance` further along world z than the target. A
        // target at z -6 with the default 1.8 puts her at z -4.2.
        StandAt({place.x, 0, place.z + distance}, place);
        for (int punch = 0; punch < times; ++punch)
        {
            player.Press("Mouse/Left");
            Play(0.8f);
        }
    }
    void ExpectEverybodyLeaves()
    {
        // The flags below are read once the last child is gone, so they must be cleared by then.
        PlayUntil([] { return GetKids().empty(); }, 30);
        EXPECT_FALSE(EventObstacleManager::IsBerantemActive());
        EXPECT_TRUE(EventManager::Instance()->GetActiveEvents().empty());
    }
};

TEST_F(FightingKids, SendAllGuestsAwayUntilSomebodyStopsThem)
{
    ComeIn("Canteen", "berantem");
    StandAt({-2.6f, 0, -1.6f}, {-3.4f, 0.6f, -6.2f});
    Play(8);
    TakePicture("comes");
    PlayUntil(Fight, 30);
    Play(1);
    TakePicture("bow");
    // One second into the fight guests are still here; without this check the zero further down
    // would prove nothing.
    EXPECT_GT(CountGuests(), 0u);
    Play(1.5f);
    TakePicture("cloud");
    Play(2);
    TakePicture("guests run");
    Play(8);
    TakePicture("five shoes");
    EXPECT_EQ(CountGuests(), 0u);

    const glm::vec3 cloud = PlaceOf("Fight/On the lane/Cloud") + glm::vec3(0, 1.3f, 0);
    Punch(cloud, 2);
    TakePicture("punched");
    // Two punches are too few; the third ends the fight.
    EXPECT_TRUE(Fight());
    Punch(cloud, 1, 0.6f);  // from the middle of it, which nobody can see from there
    // She stood 0.6 from the middle, so the fight must have pushed her out. Height counts in this
    // distance too.
    EXPECT_GT(glm::distance(PlayerScript::Instance()->object->GetPosition(), cloud), 1.5f);
    EXPECT_FALSE(Fight());
    TakePicture("stopped");
    Play(1);
    TakePicture("socks");
    ExpectEverybodyLeaves();
    EXPECT_GT(CountGuests(), 0u);
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-berantem-1")->progress, 1);
}

TEST_F(FightingKids, HaveNoFightIfOneIsStoppedOnTheWay)
{
    ComeIn("Canteen", "berantem");
    PlayerScript::Instance()->playerPunchScript->is1HitPunch = true;
    Play(6);
    Punch(GetKids().front()->object->ToWorld({0, 0.9f, 1}), 1);
    EXPECT_TRUE(GetKids().front()->isNPCBackToSpawn());
    TakePicture("one runs");

    StandAt({-2.6f, 0, -1.6f}, {-3.4f, 0.6f, -6.2f});
    // If the punched child has already left, the list has one entry and back() is the other child.
    const auto bows = [] { return GetKids().back()->object->GetComponent<Animator>()->GetState() == "bow"; };
    PlayUntil(bows, 30);
    Play(1);
    TakePicture("bows to nobody");
    EXPECT_FALSE(Fight());
    ExpectEverybodyLeaves();
}

TEST_F(FightingKids, StopByThemselvesWhenTheyAreTired)
{
    ComeIn("Canteen", "berantem");
    PlayUntil(Fight, 30);
    Play(60);
    // The fight has to last 60 seconds, but end within the next 5.
    EXPECT_TRUE(Fight());
    PlayUntil([] { return !Fight(); }, 5);
    Play(1);
    TakePicture("tired");
    ExpectEverybodyLeaves();
}

TEST_F(FightingKids, GoHomeAtNightfallWhateverTheyDo)
{
    for (const float moment : {1.0f, 8.0f, 15.0f, 20.0f})
    {
        SCOPED_TRACE(moment);
        // The round before ended in the evening, so noon has to be restored before the scene
        // loads.
        OfflineDataManager::Instance()->currTime = 12;
        ComeIn("Canteen", "berantem");
        Play(moment);
        // Children must be there at each of these moments, or finding none later would mean
        // nothing.
        EXPECT_FALSE(GetKids().empty());
        DayNightManager::Instance()->timeOfDay = 19;
        Play(0.5f);
        PopUpWindow::CloseAll();  // a word about the evening
        EXPECT_FALSE(Fight());
        ExpectEverybodyLeaves();
    }
}
TEST_F(FightingKids, AreGoneWithTheScene)
{
    ComeIn("Canteen", "berantem");
    PlayUntil(Fight, 30);
    OfflineDataManager::Instance()->SaveAllData();
    // Loaded without the event's name, so a fight seen now could only be left over from before.
    LoadScene("Canteen");
    Play(1);
    EXPECT_FALSE(Fight());
    EXPECT_TRUE(GetKids().empty());
}
}  // namespace
