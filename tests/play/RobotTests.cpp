/*
 * Plays the canteen with its two robots, one that clears litter and one that fills the stands, and
 * checks their states, their batteries and what became of their work. The fixture writes to the
 * save before a scene is loaded, so the robots start from those values. The tests then make work,
 * change the clock or the batteries while the scene runs, and step frames until a robot reaches a
 * state. Battery time is read and written in the save, while the state is asked of the robot in
 * the loaded scene.
 */
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/Deed.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/extensions/TrashManager.h"
#include "game/extensions/robots/RestockRobot.h"
#include "game/extensions/robots/TrashRobotScript.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <array>

using glm::vec3;
using enum RobotState;

namespace
{
constexpr float morning = 10, night = 22;  // o'clock

/// The canteen has both robots, and nothing is explained to the player any more.
class Robots : public PlayedGame
{
protected:
    Robots()
    {
        // Counts through the enum from 0 up to and including Respect. A type numbered higher than
        // Respect would not be marked as shown, and its window could come up in the middle of a
        // test.
        for (int type = 0; type <= static_cast<int>(OneTimePopUpType::Respect); ++type)
            save.oneTimePopUpShown.push_back(type);
        save.trashRobotUpgraded = save.stockRobotUpgraded = true;
        // The first test takes these two entries out again, because their ids do not start with
        // "Story".
        save.questDataList.push_back({"robot-sampah-7", 1, true});
        save.questDataList.push_back({"restocker-10", 1, true});
    }

    /// Full of food, and clean.
    void EnterCanteen(float hour, float battery)
    {
        // Hour and battery have to be in the save before the scene loads, because the scene starts
        // from them. One frame is played before the stand is touched. The stock is then set to the
        // maximum, which leaves the restocking robot nothing to do, and half a second lets both
        // robots settle into a state.
        save.currTime = hour;
        save.trashRobotBatteryDur = save.stockRobotBatteryDur = battery;
        LoadScene("Canteen");
        PlayFrame();
        Fritters().stockAmount = Fritters().GetTier().maxStocks;
        Play(0.5f);
    }

    // Inactive objects are searched too, since the first test looks at robots that are still
    // switched off. The lookup is made anew on each call, so it also holds after another scene was
    // loaded, and at(0) throws if there is no such robot.
    static Robot& Litter() { return *World::FindAll<TrashRobotScript>(/*alsoInactive*/ true).at(0); }
    static Robot& Wols() { return *World::FindAll<RestockRobot>(/*alsoInactive*/ true).at(0); }
    static StandScript& Fritters() { return *StandManager::Instance()->GetStand("stand-gorengan"); }
    static int CountLitter() { return TrashManager::Instance()->GetCurrentTrash(); }

    // Makes a copy of the item's template under the object of the PlacedObjectStorage and returns
    // its script, so that a test can go on to pick it up or destroy it. It needs a loaded scene,
    // as the storage is asked for its object.
    static PickablesScript& Drop(const std::string& item, vec3 place)
    {
        const SceneObject& original = *DataManager::GetBuildItemData(item)->GetTemplate();
        SceneObject* const things = PlacedObjectStorage::Instance()->object;
        auto* const thing =
            World::Instantiate(original, {.parent = things, .position = place})->GetComponent<PickablesScript>();
        // Nobody has put the thing down by hand, so it has to be told here that it was placed.
        thing->Placed();
        return *thing;
    }
    // The robot is recognised by its address: Wols gets an emptied stand, and any other robot gets
    // a piece of litter on the floor.
    static void GiveWork(const Robot& robot)
    {
        if (&robot == &Wols())
            Fritters().stockAmount = 0;
        else
            Drop("item-trash", {-3, 0, -2});
    }
    // This is also true before there was any work, with a full stand and a clean floor. Callers
    // that want a job done have to see that there is one first.
    static bool IsWorkDone(const Robot& robot)
    {
        return &robot == &Wols() ? Fritters().IsStockMaxed() : CountLitter() == 0;
    }

    // Hands the battery over by a direct call, without looking at the robot or pressing a key.
    // GiveBattery takes the object that is in her hand, so Hold has to come first.
    void Feed(Robot& robot)
    {
        Hold("item-battery");
        robot.GiveBattery(PlayerScript::Instance()->pickupScript->GetCurrHeldItem()->object);
    }

    // Steps single frames and stops at the first one after which the robot is in the state, so the
    // caller can interfere at that very moment. After 4000 frames it gives up. The failed
    // assertion leaves just this helper, and the test itself runs on.
    void PlayUntil(const Robot& robot, RobotState state)
    {
        for (int frame = 0; frame < 4000 && robot.GetState() != state; ++frame)
            PlayFrame();
        ASSERT_EQ(robot.GetState(), state) << robot.object->name;
    }

    void GoThroughExitTo(const std::string& scene)
    {
        const auto& exits = ChangeSceneTeleportManager::Instance()->teleporters;
        const auto exit = std::ranges::find_if(exits, [&](const auto& one) { return one->sceneName.name == scene; });
        ASSERT_NE(exit, exits.end());
        // She is put at the exit's spawnAbisTeleportPos, raised by 0.8, and looks at a point 1.2
        // above the exit itself, so that E is meant for the exit.
        const vec3 before = (*exit)->spawnAbisTeleportPos->GetPosition();
        StandAt(before + vec3(0, 0.8f, 0), (*exit)->object->GetPosition() + vec3(0, 1.2f, 0));
        player.Press("E");
        ArriveIn(scene);
    }

    // Bound before the constructor's body runs, which already writes through it. After
    // StartAgain() the test asks for Instance() anew instead of using this reference from before
    // the restart.
    OfflineDataManager& save = *OfflineDataManager::Instance();
};

TEST_F(Robots, ComeFullOfEnergyOnceTheirQuestIsClaimed)
{
    // Undoes what the fixture has prepared: neither robot is there yet, and their quests are open
    // to be claimed.
    save.trashRobotUpgraded = save.stockRobotUpgraded = false;
    std::erase_if(save.questDataList, [](const Quest_Data& quest) { return !quest.questID.starts_with("Story"); });
    EnterCanteen(morning, 0);
    for (const Robot* robot : {&Litter(), &Wols()})
        EXPECT_FALSE(robot->object->IsActive());
    // The robot has to wake in the running scene, and its battery goes from 0 to the full 6000.
    // The other one must stay switched off.
    QuestManager::Instance()->ClaimCompletedQuest("robot-sampah-7");
    Play(0.1f);
    EXPECT_TRUE(Litter().object->IsActive());
    EXPECT_FALSE(Wols().object->IsActive());
    EXPECT_NEAR(save.trashRobotBatteryDur, 6000, 1);

    // The second quest is claimed from the school, so its robot has to be awake and full when the
    // canteen is loaded afterwards. The first robot must keep its charge through both journeys.
    LoadScene("School");
    Play(0.1f);
    QuestManager::Instance()->ClaimCompletedQuest("restocker-10");
    LoadScene("Canteen");
    Play(0.1f);
    EXPECT_EQ(Wols().GetState(), Idle);
    EXPECT_NEAR(save.stockRobotBatteryDur, 6000, 1);
    EXPECT_NEAR(save.trashRobotBatteryDur, 6000, 1);
}

TEST_F(Robots, SleepAtNightAndWaitForWhoeverFeedsThem)
{
    // One battery adds 3000, and 6000 is the limit: 0 becomes 3000, 100 becomes 3100, and 4000
    // becomes 6000 instead of 7000. At night the charge alone does not decide: after 0 the litter
    // robot reads 3000 and yet stays OutOfBattery until morning, while the restocking robot is
    // Idle at once.
    const struct
    {
        float hour, battery;
        RobotState before;
        float fed;
        RobotState litter, wols;
    } cases[] = {
        {morning, 0, OutOfBattery, 3000, Idle, Idle},
        {morning, 4000, Idle, 6000, Idle, Idle},
        {morning, 6000, Idle, 6000, Idle, Idle},
        {night, 0, OutOfBattery, 3000, OutOfBattery, Idle},  // one of them works at night, if he has to
        {night, 100, Sleep, 3100, Sleep, Sleep},
    };
    for (const auto& [hour, battery, before, fed, litter, wols] : cases)
    {
        SCOPED_TRACE(testing::Message() << battery << " s at " << hour);
        EnterCanteen(hour, battery);
        for (Robot* robot : {&Litter(), &Wols()})
        {
            EXPECT_EQ(robot->GetState(), before);
            Feed(*robot);
            // A full robot refuses the battery, which then stays in her hand. With less than 6000
            // it is used up.
            EXPECT_EQ(HoldsSomething(), battery == 6000);
            Play(0.3f);
        }
        EXPECT_NEAR(save.trashRobotBatteryDur, fed, 3);
        EXPECT_NEAR(save.stockRobotBatteryDur, fed, 3);
        EXPECT_EQ(Litter().GetState(), litter);
        EXPECT_EQ(Wols().GetState(), wols);

        // The clock is moved in the running scene, without loading it again. By now both have some
        // charge, so both must become Idle, whether they slept or were still OutOfBattery.
        DayNightManager::Instance()->timeOfDay = morning;
        Play(0.3f);
        EXPECT_EQ(Litter().GetState(), Idle);
        EXPECT_EQ(Wols().GetState(), Idle);
    }
}

TEST_F(Robots, GoHomeWhenNightBeginsOrTheBatteryEndsButFinishWhatTheyHaveBegun)
{
    for (const bool isNight : {true, false})
        for (const RobotState begun : {WalkToWork, Working})
        {
            SCOPED_TRACE(testing::Message()
                         << (isNight ? "night" : "empty") << " in state " << static_cast<int>(begun));
            EnterCanteen(morning, 6000);
            for (Robot* robot : {&Litter(), &Wols()})
            {
                // Two pieces at once would spoil the check below: the robot would finish one,
                // CountLitter() would still be 1, and the job would not count as done.
                if (IsWorkDone(*robot))  // or some is left from the time before
                    GiveWork(*robot);
                PlayUntil(*robot, begun);
                // The change hits the robot in the very state it has just reached. For the empty
                // case both batteries are set to a hundredth of a second and not to 0, so that
                // they run out by being used.
                if (isNight)
                    DayNightManager::Instance()->timeOfDay = night;
                else
                    save.trashRobotBatteryDur = save.stockRobotBatteryDur = 0.01f;
                PlayUntil(*robot, isNight ? Sleep : OutOfBattery);
                // A robot that was still walking turns back and leaves the job undone. One that
                // was already Working completes it before it goes.
                EXPECT_EQ(IsWorkDone(*robot), begun == Working) << robot->object->name;
                // Clock and both batteries are put right together, so that the next robot, or the
                // next round, starts from a working day.
                DayNightManager::Instance()->timeOfDay = morning;
                save.trashRobotBatteryDur = save.stockRobotBatteryDur = 6000;
                PlayUntil(*robot, Idle);
            }
        }
}

TEST_F(Robots, LeaveWhatTheyCannotReach)
{
    EnterCanteen(morning, 6000);
    // Of the three cups one lies on the table, one behind the wall and one on the open floor. Only
    // the last can be reached, so two must be left.
    const vec3 onTable = World::FindObject("Round table")->GetPosition() + vec3(0, 0.56f, 0);
    const vec3 behindWall(6.3f, 0, 4);
    for (const vec3 place : {onTable, behindWall, {-3, 0, -2}})
        Drop("item-trash-cup", place);
    // Working has to be awaited first. The robot is still Idle when the cups are dropped, so
    // waiting for Idle alone would end at once.
    PlayUntil(Litter(), Working);
    PlayUntil(Litter(), Idle);
    EXPECT_EQ(CountLitter(), 2);
    // Ten more seconds show that it does not set out again and again for the two cups it had to
    // leave.
    Play(10);
    EXPECT_EQ(Litter().GetState(), Idle);
}

TEST_F(Robots, MakeTheBestOfItWhenThePlayerIsFaster)
{
    EnterCanteen(morning, 6000);
    PickablesScript& first = Drop("item-trash", {3, 0, -3});
    Drop("item-trash-banana", {-3, 0, -2});
    PlayUntil(Litter(), WalkToWork);
    // One piece disappears while the robot is on its way, and it has to go on to the banana peel.
    // The reference first must not be used after this.
    first.OnItemPickedUp();
    World::Destroy(first.object);
    // The lambda counts in a local variable by reference, so the counter has to exist as long as
    // deeds may be reported to it.
    Entity listener;
    int deeds = 0;  // of the player's, who does nothing
    Deeds::done.Add(&listener, [&deeds] { ++deeds; });
    // Litter is off the count as soon as the state turns to Working, not when the robot has
    // finished.
    PlayUntil(Litter(), Working);
    EXPECT_EQ(CountLitter(), 0);
    EXPECT_EQ(deeds, 0);
    // Of the two pieces exactly one counts for the achievement, although the robot's work is not
    // reported as a deed of hers.
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-trash-1")->progress, 1);

    Fritters().stockAmount = 0;
    PlayUntil(Wols(), WalkToWork);
    // The stand gets 15 more than its maximum while the robot is walking there. The robot must
    // leave that as it is and not cut it down to the maximum.
    const int tooMuch = Fritters().GetTier().maxStocks + 15;
    Fritters().AddStock(tooMuch);
    const vec3 home = World::FindObject("Below the drawings")->GetPosition();
    // A chair stands on the very spot where the robot rests. It has to settle less than 1 away
    // from it instead of trying to get there for ever.
    Drop("item-chair", home);
    PlayUntil(Wols(), Idle);
    EXPECT_EQ(Fritters().stockAmount, tooMuch);
    EXPECT_LT(glm::distance(Wols().object->GetPosition(), home), 1);
}

TEST_F(Robots, KeepABusyCanteenFullAndClean)
{
    EnterCanteen(6.1f, 6000);
    // Created after the canteen was entered, so lines logged while loading do not count. Any line
    // logged from here on fails the test at its end.
    const LogCatcher log;
    for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
    {
        stand->UnlockStand();
        stand->UnlockStaff();
        stand->AddStaffDuration(StandScript::STAFF_MAXIMUM_DURATION);
    }
    CustomerSpawnerScript::Instance()->SetBrellineOpen(true);

    // Counts for each robot the seconds in a row in which it was neither Working nor Idle.
    // Reaching one of these states sets it back to 0, so many short walks are fine, but the 40th
    // second of a single one fails.
    std::array<int, 2> secondsOnTheWay{};
    for (int second = 0; second < 200; ++second)
    {
        // Litter comes at seconds 0, 10 and so on up to 90, which makes ten calls. At second 100
        // the canteen closes, and the other hundred seconds are left for the robots to catch up.
        // Without them the checks for full stands and a clean floor could come too early.
        if (second % 10 == 0 && second < 100)
            SpawnTrashScript::Instance()->SpawnTrash();
        if (second == 100)
            CustomerSpawnerScript::Instance()->SetBrellineOpen(false);
        Play(1);
        PopUpWindow::CloseAll();  // a new level tells of new quests
        const std::array<const Robot*, 2> robots = {&Litter(), &Wols()};
        for (std::size_t i = 0; i < robots.size(); ++i)
        {
            const bool isThere = robots[i]->GetState() == Working || robots[i]->GetState() == Idle;
            secondsOnTheWay[i] = isThere ? 0 : secondsOnTheWay[i] + 1;
            ASSERT_LT(secondsOnTheWay[i], 40) << robots[i]->object->name << " is stuck";
        }
    }
    for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
        EXPECT_EQ(stand->GetMissingStock(), 0) << stand->object->name;
    EXPECT_EQ(CountLitter(), 0);
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST_F(Robots, WorkForABatteryAndAreAsSheLeftThem)
{
    EnterCanteen(morning, 0);
    // The litter lies there while the robot has no energy, so it can set to work as soon as it is
    // fed.
    Drop("item-trash", {-6, 0, -1});
    Hold("item-battery");
    const vec3 robot = Litter().object->GetPosition();
    StandAt(robot + vec3(0.6f, 0.8f, 1.2f), robot + vec3(0, 0.3f, 0));
    ASSERT_TRUE(player.Sees("Feed it a battery"));
    player.Press("E");
    Play(0.5f);
    EXPECT_FALSE(HoldsSomething());
    EXPECT_FALSE(player.Sees("Feed it a battery"));
    PlayUntil(Litter(), Working);
    PlayUntil(Litter(), Idle);
    EXPECT_EQ(CountLitter(), 0);

    // It was fed 3000, so more than 2900 must be left after less than a hundred seconds of work.
    const float left = save.trashRobotBatteryDur;
    EXPECT_GT(left, 2900);
    GoThroughExitTo("School");
    Play(20);
    GoThroughExitTo("Canteen");
    EXPECT_EQ(Litter().GetState(), Idle);
    // The 20 seconds in the school must not be taken from the battery. If they were, the
    // difference would be at least 20, beyond the tolerance of 10.
    EXPECT_NEAR(save.trashRobotBatteryDur, left, 10);  // which it has used meanwhile, here

    // Kept in a local variable, because it is compared with what is loaded after the restart. Wols
    // was never fed and has to come back as empty as he was.
    const float saved = save.trashRobotBatteryDur;
    save.SaveAllData();
    StartAgain();
    LoadScene("Canteen");
    Play(0.1f);
    EXPECT_NEAR(OfflineDataManager::Instance()->trashRobotBatteryDur, saved, 1);
    EXPECT_EQ(Litter().GetState(), Idle);
    EXPECT_EQ(Wols().GetState(), OutOfBattery);
    EXPECT_EQ(CountLitter(), 0);
}

TEST_F(Robots, HaveEatenForGoodWhatTheyEatWhileThePlayerLeaves)
{
    EnterCanteen(morning, 6000);
    // The place is given in the robot's own coordinates, 0.7 ahead of it, so that it can begin to
    // eat with hardly a step.
    Drop("item-trash", Litter().object->ToWorld({0, 0, 0.7f}));
    for (const char* const place : {"School", "Canteen"})
    {
        // The change of scene is asked of the game itself and frames are played until the name
        // changes, so the robot goes on eating while she leaves. The piece must not come back on
        // either journey.
        SceneLoadManager::Instance()->LoadScene(place);
        while (World::GetSceneName() != place)
            PlayFrame();
        PlayFrame();
        EXPECT_EQ(CountLitter(), 0) << place;
    }
}
}  // namespace
