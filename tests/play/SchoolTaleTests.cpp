/*
 * Plays the quests of the school yard from the first talk to the prize. The fixture fills the
 * save, loads the school and clears the crowd away; the tests then talk to people, use things from
 * a chosen side, throw and punch, and ask by quest id whether a part is over. In the middle of
 * most tales the game is quit and started again, which shows what progress is kept and what has to
 * be done once more. Objects are mostly found by name, since a restart replaces the scene.
 */
#include "engine/render/Camera.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The small stories of the school yard. The player has all stands there are stories for, and is known well enough.
class SchoolTales : public PlayedGame
{
protected:
    SchoolTales()
    {
        // The save has to be complete before ComeIn() loads the school. For the stands just the id
        // is given, and the other fields keep their defaults.
        OfflineDataManager& save = *OfflineDataManager::Instance();
        save.brellineTotalRating = 1e6f;
        save.money = 100;
        for (const char* stand : {"stand-blender", "stand-minuman", "stand-mie", "stand-snack", "stand-snack-lokal"})
            save.standsDataList.push_back({.standID = stand});
        ComeIn();
    }
    void ComeIn()
    {
        // The crowd is there again after each loading of the scene, so whoever loads the school
        // has to do it here.
        LoadScene("School");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    // References to objects of the yard that were taken before this call must not be used after
    // it.
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    void Stand(vec3 feet, vec3 lookAt) { StandAt(feet + vec3(0, 0.8f, 0), lookAt); }
    // Puts her beside the thing, at the distance way from it, and lets her use it. The height of
    // way is ignored and her feet are at 0; height says how far above the thing she looks. With
    // {-1.4, 0, 0.2} and 0.9 she stands 1.4 to one side and looks 0.9 above its position. The
    // place is read once, at the beginning.
    void UseFrom(vec3 way, const std::string& name, const std::string& prompt, float height = 0.2f)
    {
        SCOPED_TRACE(name);
        const vec3 thing = PlaceOf(name);
        Stand({thing.x + way.x, 0, thing.z + way.z}, thing + vec3(0, height, 0));
        TakePicture("use");
        Use(thing + vec3(0, height, 0), prompt);
        Play(0.3f);
    }
    // Needs the tale to be finished, and waits for the window with the prize. Not every prize is
    // followed by instructions, so the second Return is pressed only if they are seen.
    void TakePrizes(const std::string& prize)
    {
        Play(2);
        EXPECT_TRUE(player.Sees(prize));
        TakePicture("prize");
        player.Press("Return");
        Play(1);
        // Return without a window to close would go to the game itself.
        if (player.Sees("How to play"))
            player.Press("Return");
        Play(0.5f);
    }
};

/// Each hit brings the next fruit. The third one is a book.
class SchoolTaleOfASandal : public SchoolTales
{
protected:
    // Throws the sandal at one fruit from a place where it can be hit. The sandal takes a while to
    // be back after the throw before, so up to 12 seconds are spent waiting for it; then she picks
    // it up with the right button and throws it with G.
    void ThrowAt(const std::string& fruit, vec3 feet)
    {
        SCOPED_TRACE(fruit);
        for (int second = 0; second < 12 && !World::FindObject("Place of the sandal/Giant Sandal"); ++second)
            Play(1);
        const vec3 sandal = PlaceOf("Place of the sandal");
        Stand({sandal.x - 0.6f, 0, sandal.z - 1.2f}, sandal);
        player.Press("Mouse/Right");
        Play(0.5f);
        EXPECT_TRUE(HoldsSomething());
        // The aim is 0.45 above the fruit's position. It is taken before the throw, because the
        // fruit must be gone afterwards.
        Stand(feet, PlaceOf(fruit) + vec3(0, 0.45f, 0));
        TakePicture("throw");
        player.Press("G");
        Play(0.3f);
        TakePicture("hit");
        Play(1);
        EXPECT_FALSE(IsThere(fruit));
    }
};

TEST_F(SchoolTaleOfASandal, BringsDownAMangoAGuavaAndABookAndJumpsMixThem)
{
    TalkTo("cook-blender");
    ThrowAt("Mango", {4.3f, 0, -12.2f});
    // The first hit has to outlast a restart: the mango stays down, and the next throw is for the
    // guava.
    LeaveAndComeBack();
    EXPECT_FALSE(IsThere("Mango"));
    ThrowAt("Guava", {-1, 0, -9.8f});
    ThrowAt("Book", {-1.7f, 0, -15.6f});
    EXPECT_TRUE(IsThere("Sandal for good"));
    EXPECT_FALSE(HasOnHer("item-sandal"));
    TalkTo("cook-blender");
    EXPECT_TRUE(IsOver("blender-1"));

    TalkTo("cook-blender");
    Stand({1, 0, -12}, PlaceOf("cook-blender") + vec3(0, 1, 0));
    // Ten jumps, with 0.9 seconds for each so that she is back on the ground before the next.
    // Pictures are taken at jumps 2, 6 and 10, where the remainder by 4 is 2.
    for (int jump = 1; jump <= 10; ++jump)
    {
        player.Press("Space");
        Play(0.9f);
        if (jump % 4 == 2)
            TakePicture("jump");
    }
    TakePicture("lid");
    TalkTo("cook-blender");
    TakePrizes("Kak Lili, Juice Cook");
    EXPECT_TRUE(IsOver("blender-7"));
}

TEST_F(SchoolTales, WhoPaysForNothingGetsItsTeaBack)
{
    TalkTo("maling/penjual-teh");
    UseFrom({-1.4f, 0, 0.2f}, "maling/penjual-teh", "Pay for nothing", 0.9f);
    Listen();
    ASSERT_TRUE(IsOver("maling-1"));

    TalkTo("maling/satpam");
    // Runs after the thief and hits him once. She starts 1 behind him, in his own coordinates, and
    // holds W while her view is turned after him, at most 30 times or until he is within 1.3. He
    // is looked up on each call, because the restart between the two chases makes a new one.
    const auto punchThief = [this]
    {
        const SceneObject& thief = *World::FindObject("Thief");
        const auto getDistance = [&] {
            return glm::distance(PlayerScript::Instance()->object->GetPosition(), thief.ToWorld({0, 0.8f, 0}));
        };
        const auto lookAhead = [&] { LookAt(thief.ToWorld({0, 0.5f, 9})); };  // he runs on meanwhile
        Stand(thief.ToWorld({0, 0, -1}), thief.ToWorld({0, 0.5f, 9}));
        player.Hold("W");
        for (int steps = 0; steps < 30 && getDistance() > 1.3f; ++steps)
            lookAhead();
        // W is still held during the blow, or he would run out of reach before it lands.
        player.Press("Mouse/Left");
        Play(0.2f);
        player.LetGo("W");
        TakePicture("punch");
        Play(0.4f);
    };
    for (int tries = 0; tries < 5 && !IsThere("Stools again"); ++tries)
        punchThief();
    // A chase that was broken off begins anew: the thief is back and the stools are gone again.
    // That is why the second loop has more tries than the first, for it has to win back the whole
    // stall.
    LeaveAndComeBack();
    EXPECT_TRUE(IsThere("Thief"));
    EXPECT_FALSE(IsThere("Stools again"));
    for (int tries = 0; tries < 12 && !IsThere("Stall again"); ++tries)
        punchThief();
    Stand({1, 0, -14}, PlaceOf("Place of the stall") + vec3(0, 1.5f, 0));
    TakePicture("stall");
    Listen();
    TakePrizes("The Tea Stall Is Back");
    EXPECT_TRUE(IsOver("maling-7"));
    EXPECT_TRUE(IsOver("maling-8"));
    EXPECT_TRUE(HasOnHer("item-tea"));
    EXPECT_TRUE(IsThere("Tea stall/Tea"));
    EXPECT_TRUE(IsThere("Tea stall/Cups in the grass"));
}

TEST_F(SchoolTales, ARobotMadeOfLitterStopsOnlyForLitter)
{
    TalkTo("pembuat-robot");
    Hold("item-trash-banana");
    // A banana peel is no ear, so it is refused and stays in her hand. The cup is taken, and the
    // same kind of peel is welcome afterwards as a smile.
    UseFrom({1.1f, 0, -0.6f}, "Half a robot", "Give him an ear", 0.5f);
    EXPECT_TRUE(HoldsSomething());
    Hold("item-trash-cup");
    UseFrom({1.1f, 0, -0.6f}, "Half a robot", "Give him an ear", 0.5f);
    EXPECT_FALSE(HoldsSomething());
    Hold("item-trash-banana");
    UseFrom({1.1f, 0, -0.6f}, "Half a robot", "Give him a smile", 0.5f);
    // Each part given so far has to be kept. The ear is looked for by name, and the smile shows in
    // the next prompt, which asks for a memory.
    LeaveAndComeBack();
    EXPECT_TRUE(IsThere("Half a robot/Ear"));
    Hold("item-trash");
    UseFrom({1.1f, 0, -0.6f}, "Half a robot", "Give him a memory", 0.5f);
    TalkTo("pembuat-robot");
    EXPECT_TRUE(IsOver("robot-sampah-1"));

    TalkTo("pembuat-robot");
    const SceneObject& robot = *World::FindObject("Robot in love");
    for (int tries = 0; tries < 12 && !IsThere("In a neat row"); ++tries)
    {
        Hold("item-trash");
        // She stands 6 ahead of the robot and aims at the ground 2 ahead of it, so that the litter
        // falls into its way. The reference robot is good for the whole loop, as no scene is
        // loaded in it.
        Stand(robot.ToWorld({0.4f, 0, 6}), robot.ToWorld({0, 0.2f, 2}));
        TakePicture("robot");
        player.Press("G");
        Play(1.2f);
    }
    EXPECT_TRUE(IsThere("In a neat row"));
    Play(1);
    TakePicture("row");
    Listen();
    TakePrizes("Litter Robot");
    EXPECT_TRUE(IsOver("robot-sampah-7"));
}

TEST_F(SchoolTales, HisCaseIsUnderHimAndHisWalletWalks)
{
    TalkTo("cook-minuman", "2");
    // The case has to be waiting under him after a restart too, without another talk.
    LeaveAndComeBack();
    UseFrom({-0.6f, 0, 1.5f}, "Case under him", "Pull!");
    Play(0.6f);
    TakePicture("fall");
    Listen();
    EXPECT_TRUE(IsOver("minuman-1"));

    UseFrom({-0.3f, 0, -1.2f}, "Runaway wallet", "Stop the wallet", 0.05f);
    // A wallet that was stopped must not walk again after a restart.
    LeaveAndComeBack();
    EXPECT_FALSE(IsThere("Runaway wallet"));
    TalkTo("cook-minuman");
    TakePrizes("Mas Dodi, Drinks Cook");
    EXPECT_TRUE(IsOver("minuman-8"));
    EXPECT_TRUE(IsThere("They know where he works"));
}

TEST_F(SchoolTales, ANewspaperFollowsTheSoup)
{
    TalkTo("cook-mie");
    UseFrom({-1, 0, 0.8f}, "Hide", "Hide the recorder");
    // She leaves before the nine seconds of recording are over, so the recorder has to be hidden a
    // second time. Then it can be taken back.
    LeaveAndComeBack();
    UseFrom({-1, 0, 0.8f}, "Hide", "Hide the recorder");
    Play(9);
    UseFrom({-1, 0, 0.8f}, "Take back", "Take it back");
    TalkTo("cook-mie");
    EXPECT_TRUE(IsOver("instant-1"));

    TalkTo("pria-misterius");
    UseFrom({0, 0, 1.2f}, "Bowl", "Carry the soup", 0.1f);
    // Carrying the bowl far away from him must not be enough, however long she waits there.
    Play(2);
    EXPECT_FALSE(IsOver("instant-8")) << "he cannot smell it from there";
    // She goes to the table in steps of about four and waits 2.5 seconds at each, so that he can
    // keep up with the smell.
    for (const float x : {22.5f, 18.5f, 15.0f, 11.3f})
    {
        Stand({x, 0, -14.4f}, PlaceOf("pria-misterius") + vec3(0, 1, 0));
        TakePicture("follows");
        // Holds for the two stops in the middle, 18.5 and 15. There the arrow has to point to the
        // place before the table; at the first and the last stop this is not asked.
        const bool hasToGoOn = x < 20 && x > 12;
        EXPECT_TRUE(!hasToGoOn || PlaceOf("instant/Arrow") == PlaceOf("Before her table"));
        Play(2.5f);
    }
    // How many lines are spoken is left open: with answers on the screen the first is chosen,
    // otherwise E goes on. After 60 steps of 0.4 seconds it gives up.
    for (int step = 0; step < 60 && !IsThere("View of the flagpole"); ++step)
    {
        player.Press(player.Sees("Answers") ? "1" : "E");
        Play(0.4f);
    }
    Play(2.5f);
    TakePicture("flagpole");
    EXPECT_LT(glm::distance(PlaceOf("pria-misterius"), PlaceOf("Flagpole")), 1);
    HearOut();
    TakePrizes("Bu Rini, Noodle Cook");
    EXPECT_TRUE(IsOver("instant-8"));
}

TEST_F(SchoolTales, HonestTonguesAreRareAndTheCookQueuesForHerOwnCakes)
{
    TalkTo("cook-snack-lokal");
    UseFrom({0.3f, 0, 1.4f}, "Teacher", "Offer a cake", 0.9f);
    Play(4.5f);
    TakePicture("runs");
    UseFrom({0.2f, 0, 1.3f}, "First-year", "Offer a cake", 0.9f);
    LeaveAndComeBack();
    // The path names this one Oyen, among the polite people with cakes, so that another object of
    // the same name is not taken for him.
    UseFrom({0.4f, 0, -1.2f}, "local/Polite people/With cakes/Oyen", "Offer a cake");
    UseFrom({0, 0, -1.1f}, "Last cake", "Taste it yourself", 0.05f);
    TalkTo("cook-snack-lokal");
    EXPECT_TRUE(IsOver("local-1"));

    Stand({6.8f, 0, 11}, {9.5f, 0.8f, 2});
    TakePicture("queue");
    TalkTo("cook-snack-lokal");
    TakePrizes("Bu Ningsih, Cake Cook");
    EXPECT_TRUE(IsOver("local-4"));
}

TEST_F(SchoolTales, WhatSeveralOfThemGiveHerToCarryIsSideBySide)
{
    // The first part of the juice cook's tale is claimed without being played, and the yard is
    // loaded again so that the next part is ready.
    QuestManager::Instance()->ClaimCompletedQuest("blender-1");
    LeaveAndComeBack();
    // Collects where the things in her left hand are, relative to the camera, so that the places
    // can be compared wherever she stands and looks.
    const auto findHeld = []
    {
        std::vector<vec3> places;
        for (const auto& thing : PlayerScript::Instance()->playerCamera->object->GetChildren())
            if (thing->name == "Left hand")
                places.push_back(thing->GetLocalPosition());
        return places;
    };
    TalkTo("cook-blender");
    const std::vector<vec3> jar = findHeld();
    ASSERT_EQ(jar.size(), 1);
    TalkTo("cook-mie");
    TakePicture("both");
    const std::vector<vec3> both = findHeld();
    ASSERT_EQ(both.size(), 2);
    EXPECT_GT(glm::distance(both[0], both[1]), 0.25f);

    UseFrom({-1, 0, 0.8f}, "Hide", "Hide the recorder");
    // The comparison is exact: with the recorder gone, the jar has to be back just where it was
    // when she carried it alone.
    EXPECT_EQ(findHeld(), jar);
}
}  // namespace
