#include "game/canteen/CustomerScript.h"
#include "game/events/EventManager.h"
#include "game/events/obstacles/BocilBerantem.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Two children settle something in the canteen.
class FightingKids : public VisitedGame
{
protected:
    static std::vector<BocilBerantem*> GetKids() { return World::FindAll<BocilBerantem>(); }
    static std::size_t CountGuests() { return World::FindAll<CustomerScript>().size(); }

    template <class Condition> void PlayUntil(const Condition& holds, int seconds)
    {
        for (int step = 0; step < 2 * seconds && !holds(); ++step)
            Play(0.5f);
        EXPECT_TRUE(holds());
    }
    void AwaitCloud()
    {
        PlayUntil([] { return EventObstacleManager::IsBerantemActive(); }, 40);
        Play(2.5f);
        EXPECT_TRUE(IsThere("Fight/On the lane/Cloud"));
    }
    void Punch(glm::vec3 place, int times)
    {
        StandAt(place + glm::vec3(0, 0, 1.8f), place + glm::vec3(0, 0.9f, 0));
        for (int punch = 0; punch < times; ++punch)
        {
            player.Press("Mouse/Left");
            Play(0.8f);
        }
    }
    void ExpectEverybodyLeaves()
    {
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
    PlayUntil([] { return EventObstacleManager::IsBerantemActive(); }, 40);
    Play(1);
    TakePicture("bow");
    EXPECT_GT(CountGuests(), 0u);
    Play(1.5f);
    TakePicture("cloud");
    Play(2);
    TakePicture("guests run");
    Play(8);
    TakePicture("five shoes");
    EXPECT_EQ(CountGuests(), 0u);

    const glm::vec3 cloud = PlaceOf("Fight/On the lane/Cloud");
    Punch(cloud, 2);
    EXPECT_TRUE(EventObstacleManager::IsBerantemActive());
    Punch(cloud, 1);
    EXPECT_FALSE(EventObstacleManager::IsBerantemActive());
    TakePicture("stopped");
    Play(1);
    TakePicture("socks");
    ExpectEverybodyLeaves();
    EXPECT_GT(CountGuests(), 0u);
}
}  // namespace
