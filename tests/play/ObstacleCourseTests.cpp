/*
 * Sends a simulated player over three obstacle courses with held keys and mouse turns, and checks
 * what she wins, loses and pays. Begin hands the system a single course, talks to the host and
 * starts it. From then on places are given relative to the bowl, and the running helpers steer
 * towards them frame by frame. A win ends in RunIntoGoal and a loss in ExpectLost; both pass
 * through Finish, which checks the price and the return to ordinary play. Helpers that look up a
 * thing on the course need one to be running.
 */
#include "engine/data/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/CurrencyType.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/course/ObstacleCourseSystem.h"
#include "game/minigames/course/ObstacleObject.h"
#include "game/save/SavedRecords.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/PlayerHands.h"

#include <cmath>
#include <fmt/format.h>
#include <glm/glm.hpp>

using glm::vec2, glm::vec3;

namespace
{
/// A pupil who runs the obstacle course: walks where she looks, jumps at the edges, and waits for what moves.
class ObstacleCourse : public PlayedGame
{
protected:
    ObstacleCourse()
    {
        LoadScene("School");
        Play(1);
        GameManager::Instance()->AddCurrency(CurrencyType::Lp, 100);
        // Read after the gift and before the course is paid for, so that the difference found in
        // Finish is the price alone.
        money = GameManager::Instance()->GetCurrency(CurrencyType::Lp);
    }

    void Begin(const std::string& course, float seconds)
    {
        // Doubled braces leave fmt::format as single ones, and the two empty pairs take the course
        // and its seconds: Soup with 75 gives "course/Soup" and a playTime of 75.
        constexpr const char* only = R"({{ "obstacles": [{{
            "obstacleTemplate": "course/{}", "playTime": {}, "failTalk": "npc-obstacle-course-fail",
            "prize": {{ "reward": {{ "itemChances": [{{ "item": ["data/items/item-tea.json"] }}] }} }} }}] }})";
        FromJson(*World::Find<ObstacleCourseSystem>(), fmt::format(only, course, seconds));
        AskHost();
        player.Press("1");
        Listen();
        Play(3);
        TakePicture("start");
        EXPECT_FALSE(player.Sees("Minimap"));
        Play(4.5f);
    }
    void AskHost()
    {
        const vec3 host = World::FindObject("host-lintasan")->GetPosition();
        StandAt(host + vec3(0, 0, 1.4f), host + vec3(0, 0.9f, 0));
        player.Press("E");
        Play(1.5f);
        TakePicture("host");
    }
    void Listen()
    {
        // Stops as soon as the dialogue is over; the limit of 20 keeps a talk that does not close
        // from hanging the test.
        for (int lines = 0; lines < 20 && GameInputManager::Instance()->IsInDialogueCutscene(); ++lines)
        {
            player.Press("Return");
            Play(0.3f);
        }
    }

    // Heights in these tests are those of her soles, 0.78 below the position of her object.
    static vec3 Feet() { return PlayerScript::Instance()->object->GetPosition() - vec3(0, 0.78f, 0); }
    static SceneObject& Find(const std::string& thing)
    {
        // Searches below the running course, so a thing of the same name elsewhere in the school
        // is not taken. Both results are dereferenced, so the course and the thing must exist.
        return *World::FindObject(thing, World::Find<ObstacleObject>()->object);
    }
    /// On the course, whose middle is (0, 0).
    static vec2 PlaceOf(const std::string& thing)
    {
        const vec3 place = Find(thing).GetPosition() - Find("Bowl").GetPosition();
        // World z becomes the y of the vector, so a y in the waits further down means z on the
        // course.
        return {place.x, place.z};
    }
    static vec2 WayTo(vec2 place)
    {
        const vec3 feet = Feet() - Find("Bowl").GetPosition();
        return place - vec2(feet.x, feet.z);
    }

    void Run(float x, float z)
    {
        const auto rest = [&] { return glm::length(WayTo({x, z})); };
        GoOn({x, z}, [&] { return rest() < 0.25f; });
        // GoOn gives up after 400 frames without a word, so her arrival is checked here. It stops
        // at 0.25, and the wider 0.5 forgives what she still moves after that.
        EXPECT_LT(rest(), 0.5f) << "She does not get to " << x << ", " << z;
    }
    void RunIntoGoal(float x, float z)
    {
        // Distance does not count here: the run ends when the goal takes the game out of ordinary
        // play.
        GoOn({x, z}, [] { return !GameInputManager::IsPlaying(); });
        Play(1);
        EXPECT_TRUE(player.Sees("Finished!"));
        EXPECT_TRUE(InventoryManager::Instance()->globalBag.HasItem("item-tea"));  // even if she leaves now
        Finish();
        // Counted again after the host's word, because a prize handed over twice would make 2.
        EXPECT_EQ(InventoryManager::Instance()->globalBag.GetItemStock("item-tea"), 1);
        EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-parkour-1")->progress, 1);
    }
    /// She is back at her flag, whatever she tries.
    void FallOnShortCut(float x, float z)
    {
        player.Hold("Left Shift");
        GoOn({x, z}, [] { return Feet().y < 0.2f || !GameInputManager::IsPlaying(); });
        player.LetGo("Left Shift");
        Play(1);
        // ASSERT leaves only this helper, so a test that must stop with it has to wrap the call in
        // ASSERT_NO_FATAL_FAILURE.
        ASSERT_FALSE(player.Sees("Finished!"));
        EXPECT_GT(Feet().y, 0.5f);
    }
    template <class Condition> void GoOn(vec2 place, const Condition& isThere)
    {
        player.Hold("W");
        // Aims anew on each round, which corrects the drift from jumps and moving ground. There is
        // no PlayFrame here: the loop counts on the calls to player to let time pass.
        for (int frames = 0; frames < 400 && !isThere(); ++frames)
        {
            TurnTo(WayTo(place));
            if (IsEdgeAhead())
                player.Press("Space");
        }
        player.LetGo("W");
    }
    void TurnTo(vec2 way)
    {
        const vec3 ahead = Camera::GetActive()->object->GetForward();
        // Both headings are measured from the z axis towards x, which is why x comes first in
        // atan2; way.y holds a z.
        const float degrees = glm::degrees(std::atan2(way.x, way.y) - std::atan2(ahead.x, ahead.z));
        // The remainder keeps the turn between -180 and 180 degrees, so she takes the short way
        // round: from 170 to -170 the difference is -340, and she turns by 20.
        player.Look({std::remainder(degrees, 360.0f) * 4, 0});
    }
    static bool IsEdgeAhead()
    {
        const vec3 ahead = PlayerScript::Instance()->object->GetForward() * 0.15f;
        // The ball starts 0.6 above her soles, a little ahead, and sinks 0.8. With its radius of
        // 0.1 it reaches 0.3 below them, so a step down of 0.2 is still ground and a drop of 0.5
        // makes her jump.
        return !Physics::CastBall(Feet() + ahead + vec3(0, 0.6f, 0), 0.1f, {0, -1, 0}, 0.8f, solidLayers);
    }
    void Use(const std::string& thing, float height)
    {
        LookAt(Find(thing).GetPosition() + vec3(0, height, 0));
        Play(0.1f);
        // Keeps what follows the last slash, so "Tower/Ladder" becomes "Ladder". Without a slash
        // rfind gives npos, which wraps to 0 with the 1 added, and "Switch" stays whole.
        TakePicture(thing.substr(thing.rfind('/') + 1));
        player.Press("E");
    }
    template <class Condition> void WaitUntil(const Condition& isSo)
    {
        // No key is pressed while she waits. After 1000 frames the test goes on anyway, and the
        // next Run has to show whether she was too early.
        for (int frames = 0; frames < 1000 && !isSo(); ++frames)
            PlayFrame();
        TakePicture("go");
    }
    /// Something that crosses the way turns round at its northern end.
    void LetPass(const std::string& thing, float turn)
    {
        WaitUntil([&] { return PlaceOf(thing).y > turn; });
    }

    void ExpectLost()
    {
        Play(1);
        EXPECT_TRUE(player.Sees("Time's up!"));
        Finish();
        EXPECT_FALSE(InventoryManager::Instance()->globalBag.HasItem("item-tea"));
    }
    /// He has a word for her, and then all is as before.
    void Finish()
    {
        TakePicture("end");
        // The price is the same for a win and a loss, since both ways to the end come through
        // here.
        const double paid = money - GameManager::Instance()->GetCurrency(CurrencyType::Lp);
        EXPECT_EQ(paid, 20);
        Play(6.5f);
        TakePicture("word");
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        EXPECT_TRUE(SeesHost());
        Listen();
        Play(1);
        TakePicture("after");
        EXPECT_TRUE(GameInputManager::IsPlaying());
        EXPECT_TRUE(player.Sees("Minimap"));
        // Inactive ones count too, so a course that is merely hidden does not pass for one that is
        // gone.
        EXPECT_FALSE(World::Find<ObstacleObject>(/*alsoInactive*/ true));
        EXPECT_TRUE(World::FindObject("Free play")->IsActive());
    }
    static bool SeesHost()
    {
        const vec3 eyes = Camera::GetActive()->object->GetPosition();
        const vec3 way = World::FindObject("host-lintasan/Talk")->ToWorld({0, 0.9f, 0}) - eyes;
        // A dot product above 0.9 puts him within about 25 degrees of the middle of the view, and
        // the ray makes sure that nothing fixed stands between.
        return glm::dot(glm::normalize(way), Camera::GetActive()->object->GetForward()) > 0.9f
               && !Physics::CastRay(eyes, glm::normalize(way), glm::length(way), fixedLayers);
    }
    double money = 0;
};

TEST_F(ObstacleCourse, SoupIsRunWithPatience)
{
    Begin("Soup", 75);
    Run(-2.2f, 3.8f);
    Run(-3.7f, 3.6f);
    Run(-5.7f, 3.6f);
    FallOnShortCut(-12, 3.6f);  // over the rim, to run to the goal outside
    Run(-5.7f, 0.1f);
    for (const float meatball : {-4.3f, -2.8f, -1.3f})
        Run(meatball, -1.4f);
    ASSERT_NO_FATAL_FAILURE(FallOnShortCut(-0.6f, -3.9f));  // right into the goal
    // The tofu has to be at its low-x end before she runs to -3.8, and past -1.4 before she leaves
    // for 0.6. She presses nothing between the two runs.
    WaitUntil([] { return PlaceOf("Tofu").x < -3.7f; });
    Run(-3.8f, 0.1f);
    WaitUntil([] { return PlaceOf("Tofu").x > -1.4f; });
    Run(0.6f, 0);
    Run(3.5f, 0.3f);
    Run(6.1f, 0);
    Run(6.1f, -3.6f);
    Run(4.6f, -3.6f);
    LetPass("Rolling meatball/Thing", -2.1f);
    Run(2.2f, -3.6f);
    Run(0.95f, -3.6f);
    RunIntoGoal(-0.3f, -3.6f);
}

TEST_F(ObstacleCourse, SudsAreCrawledClimbedAndSlidDown)
{
    Begin("Suds", 75);
    Run(2.1f, 3.8f);
    Run(3, 3.3f);
    // The same key takes her down and up again, so the two presses around the low stretch belong
    // together.
    player.Press("Left Ctrl");
    Run(6.2f, 3.3f);
    player.Press("Left Ctrl");
    Use("Tower/Ladder", 1.2f);
    // W is held by hand on the ladder, because GoOn would turn her and press jump.
    player.Hold("W");
    Play(2.5f);
    player.LetGo("W");
    TakePicture("up");
    Run(6.2f, 0.4f);
    Run(6.2f, -3.6f);
    Run(5.7f, -3.8f);
    WaitUntil(
        []
        {
            // The gap is 40 degrees wide: at 300 she may go, at 330 she has to wait for the broom
            // to come round again.
            const float angle = Find("Broom").GetAngles().y;
            return angle > 280 && angle < 320;
        });
    Run(1.5f, -3.8f);
    Run(0.1f, -3.5f);
    LetPass("Soap/Thing", -2.4f);
    Run(-3.2f, -3.5f);
    Run(-5, -3.5f);
    Run(-5, -2.2f);
    RunIntoGoal(-5, -0.9f);
}

TEST_F(ObstacleCourse, SauceIsFullOfMachines)
{
    Begin("Sauce", 75);
    Run(-6, 3.7f);
    Play(0.5f);
    Use("Switch", 0.9f);
    Play(1.5f);
    Run(-6, 2.9f);
    player.Hold("W");
    // The way to the middle has a positive x while she is on the starting side: at x -6 it is 6,
    // and it reaches 0 as she flies over the middle. GoOn would not do, for it would jump at the
    // edge.
    for (int frames = 0; frames < 300 && WayTo({0, 0}).x > 0; ++frames)  // until the pad has sent her across
        TurnTo(WayTo({-6, -1.8f}));
    player.LetGo("W");
    Play(0.3f);
    Run(6, 2.2f);
    WaitUntil([] { return PlaceOf("Tofu/Thing").x < 4.9f; });
    Run(6, -1);
    Run(4.8f, -2);
    Use("Ladder", 1.2f);
    player.Hold("W");
    Play(2.5f);
    player.LetGo("W");
    Run(4.3f, -3.9f);
    LetPass("More tofu/Thing", -2.8f);
    Run(0.9f, -3.9f);
    RunIntoGoal(-0.4f, -3.9f);
}

TEST_F(ObstacleCourse, IsLostWhenTheTimeIsOver)
{
    Begin("Soup", 3);
    Run(0, 3.2f);  // into the soup
    Play(0.2f);
    TakePicture("splash");
    Play(1);
    EXPECT_GT(Feet().y, 0.5f);  // and back to the start
    ExpectLost();
}

TEST_F(ObstacleCourse, CanBeGivenUp)
{
    const SceneObject* const chair = World::Instantiate(
        *World::GetTemplate("items/Chair"), {.parent = PlacedObjectStorage::Instance()->object,
                                             .position = PlayedGame::PlaceOf("Obstacle course") + vec3(0, 0.1f, 0)});
    Hold("item-table");
    Begin("Sauce", 75);
    EXPECT_FALSE(chair->IsActive());  // in the middle of the sauce
    LookAt(Feet() + PlayerScript::Instance()->object->GetForward());
    Play(0.5f);
    player.Press("Mouse/Right");
    EXPECT_TRUE(HoldsSomething());  // or she would build a bridge
    player.Press("Escape");
    Play(0.5f);
    TakePicture("question");
    player.ClickOn("OK");
    Play(0.5f);
    // Giving up is expected to end just like running out of time, with the same words, the same
    // price and no prize.
    ExpectLost();
    EXPECT_TRUE(chair->IsActive());
}
}  // namespace
