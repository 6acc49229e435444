/*
 * Plays the second chapter of the story in pieces, one test for each stretch, and checks that the
 * quests are over at its end. ComeIn marks the earlier quests as played and loads the scene; Meet,
 * UseFrom and StepOn then set off the events, and Listen goes through the talk that follows.
 * Several of these helpers wait for the game, with a limit, so a story that hangs ends in a failed
 * check. Pictures are taken on the way at the lines or moments named.
 */
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "tests/PlayerHands.h"

#include <set>

using glm::vec3;

namespace
{
/// Majek has gone, and everybody in the city knows a little of it.
class MissingHat : public PlayedGame
{
protected:
    // The quests are recorded before ComeBack loads the scene, so that it starts at the right
    // point of the story.
    void ComeIn(const std::string& afterQuest, const std::string& scene = "City")
    {
        HavePlayed("Story1-36");
        HavePlayed(afterQuest);
        ComeBack(scene);
    }
    void ComeBack(const std::string& scene = "City")
    {
        // Set at every return, because a new run may have begun since it was last set.
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        LoadScene(scene);
        Play(0.5f);
        // A load brings the people back, so they are sent away after it.
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeBack();
    }

    static bool IsSpeaking() { return GameInputManager::Instance()->IsInDialogueCutscene(); }

    /// To somebody who speaks by themselves. Some of the lines are worth a picture.
    void Listen(const std::set<int>& pictures = {})
    {
        // Waits up to 12 seconds, 60 times 0.2, for the talk to begin; if it does not, the check
        // below fails and the loop over the lines is skipped.
        for (int wait = 0; wait < 60 && !IsSpeaking(); ++wait)
            Play(0.2f);
        EXPECT_TRUE(IsSpeaking());
        // Lines count from 1, and the numbers in pictures refer to this count.
        for (int line = 1; IsSpeaking(); ++line)
        {
            Play(0.2f);
            if (pictures.contains(line))
            {
                Play(1);
                TakePicture("line" + std::to_string(line));
            }
            player.Press("E");  // the whole line is there
            // A second E goes on to the next line. Where answers are offered, 1 takes the first of
            // them.
            player.Press(player.Sees("Answers") ? "1" : "E");
        }
        Play(0.6f);
    }
    void Meet(const std::string& person, const std::set<int>& pictures = {})
    {
        SCOPED_TRACE(person);
        const auto& npc = *World::FindObject(person)->GetComponent<NPCControllerScript>();
        // Somebody who is walking would leave the place worked out below, so she waits up to 30
        // seconds for them to stop.
        for (int second = 0; second < 30 && npc.GetState() == NPCMoveState::Walk; ++second)
            Play(1);
        const SceneObject& there = *npc.object;
        // In the person's own axes: 1.6 in front of them and a little to the side, looking 1 above
        // their feet.
        StandAt(there.ToWorld({0.2f, 0, 1.6f}), there.ToWorld({0, 1, 0}));
        Use(there.ToWorld({0, 1, 0}), "Talk");
        Listen(pictures);
    }
    void UseFrom(vec3 feet, vec3 thing, const std::string& prompt)
    {
        StandAt(feet, thing);
        TakePicture("use");
        Use(thing, prompt);
    }
    /// Where something happens at once.
    static void StepOn(vec3 feet)
    {
        // Starts 0.8 above the place and is put down on the ground. She keeps the way she faces,
        // since nothing has to be looked at here.
        PlayerScript::Instance()->TeleportPlayer(feet + vec3(0, 0.8f, 0), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
    }
    void Win()
    {
        // Gives the fight time to begin: with no boss there yet, the loop would end before the
        // first blow.
        Play(2);
        for (int blow = 0; blow < 300 && !World::FindAll<StoryBoss>().empty(); ++blow)
        {
            // Looked up again for each blow, since a beaten boss may be gone. 300 rounds of 0.1
            // seconds are the limit.
            for (StoryBoss* boss : World::FindAll<StoryBoss>())
                boss->Punched(/*isOneHit*/ false);
            Play(0.1f);
        }
    }
};

TEST_F(MissingHat, HasItsParkingPaidAndSitsOnTheWrongHead)
{
    ComeIn("Story1-36");
    Meet("guru");
    UseFrom({15.4f, 0, -8}, {17.2f, 1.2f, -7.9f}, "Put up the poster");
    Listen({2});
    EXPECT_TRUE(IsOver("Story2-1"));

    Meet("polisi", {1, 3, 4});
    // Leaves between hearing the officer and paying him, so the story has to go on from the save.
    // He is looked up after that, as the new run has its own objects.
    LeaveAndComeBack();
    const SceneObject& officer = *World::FindObject("polisi");
    UseFrom(officer.ToWorld({0.2f, 0, 1.6f}), officer.ToWorld({0, 1, 0}), "Pay");
    Listen({1, 2, 3, 4});
    EXPECT_TRUE(IsOver("Story2-15"));

    Meet("penculik", {3});
    Win();
    Listen({1, 2});
    EXPECT_TRUE(IsOver("Story2-20"));
}

TEST_F(MissingHat, IsSeenInAPhotoOfAVan)
{
    ComeIn("Story2-20");
    Meet("lewab");
    Play(2);
    constexpr float dusk = 17;
    EXPECT_GT(DayNightManager::Instance()->timeOfDay, dusk) << "he has told it too fast";

    StandAt({-12.5f, 0, 6}, {-16, 1, 8});  // he is not there yet
    Play(1);
    Meet("ladnes");
    // Stepping on the place is enough to start the talk, so no prompt is used before Listen.
    StepOn({-13.7f, 0, 1.2f});
    Listen({1, 2, 3, 4});
    EXPECT_TRUE(IsOver("Story2-29"));

    Meet("sarah");
    StepOn({8.3f, 0, -13});
    Listen({1, 2});
    EXPECT_TRUE(IsOver("Story2-31"));
}

TEST_F(MissingHat, FitsOneOfThreeGrannies)
{
    ComeIn("Story2-33");
    Meet("majek-nyamar", {1});
    Play(6);  // they change places
    // The first try is meant to fail: the quest must still be open after it, and the granny 1.3
    // further along is the right one.
    UseFrom({17.75f, 0, 17.2f}, {17.75f, 0.9f, 18.7f}, "Try the hat on her");
    Play(1.8f);
    TakePicture("too large");
    EXPECT_FALSE(IsOver("Story2-40"));
    UseFrom({19.05f, 0, 17.2f}, {19.05f, 0.9f, 18.7f}, "Try the hat on her");
    Listen({1, 2, 3});
    EXPECT_TRUE(IsOver("Story2-40"));

    Meet("hitap", {1});
    // These three have to be asked along between the two talks with "hitap".
    for (const char* who : {"Everybody/sarah", "lewab", "ladnes"})
    {
        const SceneObject& there = *World::FindObject(who);
        UseFrom(there.ToWorld({0, 0, 1.5f}), there.ToWorld({0, 1, 0}), "Come along!");
        Play(0.5f);
    }
    Meet("hitap", {1, 2, 3});
    EXPECT_TRUE(IsOver("Story2-43"));
}

TEST_F(MissingHat, HelpsToSaveTheBreak)
{
    ComeIn("Story2-43");
    Meet("hitap");
    // The talk that ends this quest comes after the fight, so Listen has to follow Win.
    Win();
    Listen({1, 5});
    EXPECT_TRUE(IsOver("Story2-44"));
}

TEST_F(MissingHat, CostsRabasAFootAndTheCityATea)
{
    ComeIn("Story2-44");
    Meet("rabas", {2});
    // Used twice from the same place: the first tea is given up by leaving, and the second goes on
    // to "rabas".
    const auto takeTea = [this] { UseFrom({-9.6f, 0, 13}, {-10.9f, 0.6f, 13.8f}, "Take the iced tea"); };
    takeTea();
    LeaveAndComeBack();  // and the next glass waits
    InventoryManager::Instance()->globalBag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = 100});
    Hold("item-round-table");
    // Her hands must be empty before she can take the tea. The table comes up again in the last
    // check, which wants it on her in School.
    player.Press("G");
    Play(1);
    EXPECT_FALSE(HoldsSomething());
    takeTea();
    Play(0.5f);
    TakePicture("full");
    // She walks in two stages with the glass, and a picture at each shows what is left in it.
    GoTo({-4.5f, 0, 11});
    LookAt({-8, 0.5f, 12.2f});
    Play(2);
    TakePicture("less");
    GoTo({8, 0, -9});
    TakePicture("a drop");
    const SceneObject& rabas = *World::FindObject("rabas");
    UseFrom(rabas.ToWorld({0, 0, 1.4f}), rabas.ToWorld({0, 1, 0}), "Give him what's left");
    Listen({1, 2, 3, 4});
    EXPECT_TRUE(IsOver("Story2-45"));
    ArriveIn("School");
    EXPECT_TRUE(HasOnHer("item-round-table")) << "it is lost in the city";
}

TEST_F(MissingHat, IsInTheSickBayToo)
{
    ComeIn("Story2-45", "School");
    Meet("Visitors/rabas", {1});
    for (int orange = 1; orange <= 3; ++orange)
    {
        UseFrom({5, 0.2f, 11.9f}, {4.9f, 0.4f, 10.9f}, "Take an orange");
        Play(0.7f);
        LookAt({2.8f, 1.6f, 13.1f});
        TakePicture("orange");
        // Frees her hands for the next orange, which comes from the same place; the talk after the
        // third one ends the quest.
        player.Press("G");
        Play(1);
    }
    Meet("Visitors/rabas", {5});
    EXPECT_TRUE(IsOver("Story2-47"));
}
}  // namespace
