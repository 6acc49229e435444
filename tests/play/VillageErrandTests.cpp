/*
 * Runs errands for the people of the village and looks at what they set off, from a greeting
 * carried between two old men to a village that hides. A test usually talks to somebody to get the
 * errand, does it, checks that it is done and talks to them again to close it. Positions are
 * mostly given in the space of the person or thing, so they still hold when that has moved or
 * turned. Several waits are timed to catch a scene in a picture.
 */
#include "game/core/GameInputManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// What people in the village ask for, and what comes of it.
class VillageErrands : public PlayedGame
{
protected:
    void ComeIn()
    {
        LoadScene("Village");
        Play(1);
    }
    static SceneObject& Find(const std::string& name) { return *World::FindObject(name); }

    /// From there, and hears out whoever answers.
    void Ask(vec3 from, vec3 lookAt, const std::string& prompt)
    {
        SCOPED_TRACE(prompt);
        StandAt(from, lookAt);
        Play(0.3f);
        Use(lookAt, prompt);
        Play(0.5f);
        HearOut();
    }

    // A finished errand stays with its giver until the next talk, so this has to be asked before
    // that talk; afterwards IsOnErrandOf is false.
    static bool IsDone(const std::string& who)
    {
        return MiniQuestManager::Instance()->GetActiveMiniQuest(who).IsCompleted();
    }
    static bool IsOnErrandOf(const std::string& who)
    {
        return static_cast<bool>(MiniQuestManager::Instance()->GetActiveMiniQuest(who));
    }
};

TEST_F(VillageErrands, AHelloTravelsAWholeMetreAndBothSitTheRightWayRound)
{
    ComeIn();
    const SceneObject& left = Find("kakek-kiri");
    const SceneObject& right = Find("kakek-kanan");
    const auto sayHello = [&]
    {
        const SceneObject& end = Find("Other end");
        StandAt(end.ToWorld({1.6f, 0, 2.6f}), end.ToWorld({0.4f, 0.4f, 0}));
        Play(2);
        TakePicture("journey");
        Ask(end.ToWorld({-0.3f, 0, 1.5f}), end.ToWorld({0, 1, 0}), "Say hello");
        // Both look roughly the same way now, less than about 73 degrees apart. When the errand is
        // given they are more than 134 degrees apart, which is the -0.7 below.
        EXPECT_GT(glm::dot(left.GetForward(), right.GetForward()), 0.3f);
        Play(2.2f);
        TakePicture("quarrel");
        Play(3.8f);
        TakePicture("quarrel");
    };
    // The second round shows that the errand can be had again once it is closed, and that it is
    // counted again.
    for (int time = 0; time < 2; ++time)
    {
        Ask(left.ToWorld({0, 0, 1.3f}), left.ToWorld({0, 1, 0}), "Talk");
        EXPECT_LT(glm::dot(left.GetForward(), right.GetForward()), -0.7f);
        sayHello();
        EXPECT_TRUE(IsDone("kakek-kiri"));
        Ask(left.ToWorld({0, 0, 1.3f}), left.ToWorld({0, 1, 0}), "Talk");
        EXPECT_FALSE(IsOnErrandOf("kakek-kiri"));
    }
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 2);
}

TEST_F(VillageErrands, WhoSleepsForTheGuardIsInTheDarkWithHim)
{
    ComeIn();
    const SceneObject& guard = Find("hansip");
    const auto talk = [&] { Ask(guard.ToWorld({0, 0, 1.4f}), guard.ToWorld({0, 1, 0}), "Talk"); };
    talk();
    // Without the errand nothing below would mean anything, so the test ends here.
    ASSERT_TRUE(IsOnErrandOf("hansip"));

    const vec3 bed = Find("Home/Bed").GetPosition();
    StandAt(bed + vec3(1.5f, 0.8f, -0.6f), bed + vec3(0, 0.4f, -0.2f));
    Use(bed + vec3(0, 0.4f, -0.2f), "Go to sleep");
    Play(3);
    EXPECT_TRUE(IsDone("hansip"));
    EXPECT_FALSE(GameInputManager::IsPlaying());  // they still sleep
    Play(6);
    player.ClickOn("OK");  // she has never been out at night
    Play(1);

    StandAt(guard.ToWorld({0, 0, 2}), guard.ToWorld({0, 1, 0}));
    TakePicture("pyjamas");
    talk();
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
}

TEST_F(VillageErrands, ThreeChildrenAreFoundAtHomeAndThenTheWholeVillageHides)
{
    ComeIn();
    const SceneObject& boy = Find("bocah-jaga");
    const auto talk = [&] { Ask(boy.ToWorld({-0.9f, 0, -1.1f}), boy.ToWorld({0, 0.8f, 0}), "Talk"); };
    talk();
    ASSERT_TRUE(IsOnErrandOf("bocah-jaga"));

    // A copy of the position, which can still be used after the restart, when the objects found
    // before it are gone.
    const vec3 home = Find("Hidden children").GetPosition();
    StandAt(home + vec3(1.65f, 0.8f, -4.4f), home + vec3(1.65f, 1, 0));
    Play(1);
    TakePicture("veranda");
    StandAt(home + vec3(1.65f, 1, -1.6f), home + vec3(-0.4f, 0.7f, -0.4f));
    TakePicture("rug");
    const SceneObject& rug = Find("bocah-ngumpet-3");
    // Where the rug is expected to lie at first. About five seconds later it must be more than a
    // metre from here.
    const vec3 before = home + vec3(-0.4f, 0.16f, -0.4f);
    Play(1.2f);
    LookAt(rug.ToWorld({0, 0.5f, 0}));
    TakePicture("rug-walks");
    Play(4);
    EXPECT_GT(glm::distance(before, rug.GetPosition()), 1);
    for (int tries = 0; tries < 3 && !player.Sees("Lift the rug"); ++tries)  // it may walk off again
    {
        // Each try goes to where the rug is now, waits four seconds and aims anew, as it may have
        // moved meanwhile.
        StandAt(rug.GetPosition() + vec3(0.6f, 0.8f, -1.3f), rug.ToWorld({0, 0.5f, 0}));
        Play(4);
        LookAt(rug.ToWorld({0, 0.5f, 0}));
        Play(0.2f);
    }
    TakePicture("rug-caught");
    Use(rug.ToWorld({0, 0.5f, 0}), "Lift the rug");
    Play(1);
    TakePicture("rug-found");

    // Two children are found after this, and the errand is then done, so the one under the rug has
    // to stay found.
    StartAgain();  // in the middle
    ComeIn();
    StandAt(home + vec3(0, 1, 1.4f), home + vec3(1.4f, 1.2f, 1.5f));
    Play(0.3f);
    TakePicture("door");
    Use(home + vec3(1.4f, 1.2f, 1.5f), "Knock");
    Play(1.3f);
    TakePicture("occupied");
    Play(2.5f);
    TakePicture("behind-the-door");

    const SceneObject& child = Find("bocah-ngumpet");
    Ask(home + vec3(-0.9f, 1, 0.9f), child.ToWorld({0, 0.9f, 0}), "Look under it");
    EXPECT_TRUE(IsDone("bocah-jaga"));

    // Looked up again, because the boy found above belonged to the village before the restart.
    const SceneObject& counting = Find("bocah-jaga");
    Ask(counting.ToWorld({-0.9f, 0, -1.1f}), counting.ToWorld({0, 0.8f, 0}), "Talk");
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
    StandAt({-1, 0.8f, -16}, {-1, 1, -6});
    Play(0.5f);
    TakePicture("everybody-runs");
    Play(7);
    TakePicture("everybody-hides");
    Play(12);
    // The boy should be back at the palm, some 27 seconds after the others began to run.
    LookAt(Find("At the palm").GetPosition() + vec3(0, 0.8f, 0));
    Play(8);
    TakePicture("counts-again");
    EXPECT_LT(glm::distance(Find("bocah-jaga").GetPosition(), Find("At the palm").GetPosition()), 0.5f);
}

TEST_F(VillageErrands, ChickensFallOverLaughingWhenTheirFriendHasAnswered)
{
    ComeIn();
    const SceneObject& hen = Find("ayam");
    StandAt(hen.ToWorld({0, 0, 3.2f}), hen.ToWorld({0, 0.2f, 0}));
    TakePicture("chickens");
    // Nothing to ask as long as nobody has sent her. The errand is then given directly, which
    // spares the talk with its giver.
    EXPECT_FALSE(player.Sees("Ask why"));
    MiniQuestManager::Instance()->AddMiniQuest("mini-chicken", "majek");
    Play(0.3f);
    Ask(hen.ToWorld({0.3f, 0, 1.2f}), hen.ToWorld({0, 0.25f, 0}), "Ask why");
    EXPECT_TRUE(IsDone("majek"));
    Play(3);
    LookAt(Find("Hen 2").GetPosition());
    TakePicture("laughing");
    // A point one metre above the hen in its own space lies below the ground only when it is
    // turned over: at a height of 0.2 and full size, 0.2 - 1 = -0.8.
    EXPECT_LT(Find("Hen 2/Chicken").ToWorld({0, 1, 0}).y, 0);  // feet in the air
}
}  // namespace
