/*
 * Plays the first chapter at school from the missing boxes to the returned homework. The tests
 * follow the order of the story, but each later one calls HavePlayed with the last quest before
 * its part, so it can run alone. UseIt handles things, Watch clicks through conversations that
 * begin by themselves, and IsOver confirms the quest after each step.
 */
#include "engine/animation/Animator.h"
#include "game/core/GameInputManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Somebody has taken the school's internet boxes.
class FirstStoryBoxes : public PlayedGame
{
protected:
    // Called by each test and not by a constructor, because HavePlayed has to come before the
    // scene is loaded.
    void ComeIn()
    {
        OfflineDataManager::Instance()->brellineTotalRating = 5000;
        LoadScene("School");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    // Searches below Story1 alone, since other parts of the school use the same names: there is a
    // second guru among the errands. The result is dereferenced, so the name must exist.
    static SceneObject& Find(const std::string& name) { return *World::FindObject(name, World::FindObject("Story1")); }
    void Visit(const std::string& name)
    {
        const vec3 place = Find(name).GetPosition();
        StandAt(place, place + vec3(0, 1, 1));
    }

    /// From a little south of it.
    void UseIt(const std::string& name, const std::string& prompt, vec3 from = {0.3f, 0, -1.2f})
    {
        SCOPED_TRACE(name);
        const vec3 thing = Find(name).GetPosition();
        // In `from`, x and z are offsets from the thing but y is a height in the world. {1, 2.3,
        // -0.2} puts her at height 2.3, however high the box lies.
        StandAt({thing.x + from.x, from.y, thing.z + from.z}, thing + vec3(0, 0.1f, 0));
        Use(thing + vec3(0, 0.1f, 0), prompt);
        Play(0.3f);
    }

    /// Whoever speaks to her by themselves. Each line is a picture.
    void Watch(float seconds = 20)
    {
        // Looks every 0.2 seconds and gives up after the given time; the check below then reports
        // it.
        for (float waited = 0; waited < seconds && !GameInputManager::Instance()->IsInDialogueCutscene();
             waited += 0.2f)
            Play(0.2f);
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        // At most 30 lines, so a conversation that never ends cannot hang the test.
        for (int line = 0; line < 30 && GameInputManager::Instance()->IsInDialogueCutscene(); ++line)
        {
            Play(1.2f);
            TakePicture("film");
            player.Press("E");
            player.Press("E");
            // Where a question comes up, the first answer is always taken.
            if (player.Sees("Answers"))
                player.Press("1");
        }
        // Gives the game time to finish the quest, as the callers ask IsOver right afterwards.
        Play(1.6f);
    }
};

TEST_F(FirstStoryBoxes, AreMissedByTheWholeSchool)
{
    ComeIn();
    TakePicture("yard");
    TalkTo("Story1/guru");
    TakePicture("she-is-the-internet");
    UseIt("Message/Deliver", "Deliver the message", {1.4f, 0, 0.8f});
    Play(2);
    TakePicture("two-ticks");
    Play(2);
    TalkTo("Story1/guru");
    EXPECT_TRUE(IsOver("Story1-1"));
    EXPECT_TRUE(QuestManager::Instance()->GetQuestNPC("Story1-9")->IsMarked()) << "the way there is not shown";

    TalkTo("Story1/rabas");
    const auto& prints = Find("Prints").GetChildren();
    for (std::size_t i = 0; i < prints.size(); ++i)
    {
        StandAt(prints[i]->GetPosition() - vec3(0.5f, 0, 0), prints[i]->ToWorld({0, 0, 3}));
        const vec3 marked = StoryReferenceManager::Instance()->GetMarkablePos("ch1Rabas")->GetPosition();
        // The first four prints and the last are exempt. With 8 prints, those at index 4, 5 and 6
        // are checked.
        const bool isBetween = i > 3 && i + 1 < prints.size();
        // The right side is evaluated just for prints in between, which keeps i + 1 inside the
        // list.
        EXPECT_TRUE(!isBetween || marked == prints[i + 1]->GetPosition()) << "maps lead where she sees nothing yet";
    }
    TakePicture("end-of-the-prints");
    Watch();
    EXPECT_TRUE(IsOver("Story1-9"));

    TalkTo("Story1/anak-sma");
    Visit("His spot");
    Play(7.5f);
    TakePicture("holding-the-signal");
    StandAt({-5, 0, 5}, {-5, 1, 9});
    Play(4);
    // 7.5 seconds on the spot are too few, and leaving it must not finish the quest. She has to
    // come back.
    EXPECT_FALSE(QuestManager::Instance()->IsQuestComplete("Story1-17"));
    Visit("His spot");
    Watch();
    EXPECT_TRUE(IsOver("Story1-17"));

    TalkTo("Story1/fian");
    const vec3 susi = Find("Susi").GetPosition();
    StandAt(susi - vec3(0.1f, 0, 1), susi + vec3(0, 0.15f, 0));
    TakePicture("susi");
    for (int punches = 0; punches < 3; ++punches)
    {
        player.Press("Mouse/Left");
        Play(1.5f);
    }
    Watch();
    EXPECT_TRUE(IsOver("Story1-19"));
}

TEST_F(FirstStoryBoxes, AreFoundByTheirHumAndSoIsWhoeverTookThem)
{
    HavePlayed("Story1-19");
    ComeIn();
    UseIt("Hums/In a tyre", "Take the box");
    UseIt("Hums/Up the tower", "Take the box", {1, 2.3f, -0.2f});
    // Restarts with two boxes found. They must still count, and the others must still be there to
    // take.
    LeaveAndComeBack();
    UseIt("Hums/In a basket", "Take the box", {0, 0, 1.2f});
    // He stays hidden until the fourth box has been taken.
    EXPECT_FALSE(Find("Majek with a hum").IsActive());
    UseIt("Hums/In a desk", "Take the box", {-0.4f, 0, 1.3f});
    Play(3);
    UseIt("Majek with a hum/Hat", "Lift his hat");
    Watch();
    EXPECT_TRUE(IsOver("Story1-20"));
    // Four boxes from their hiding places and the one under the hat.
    EXPECT_EQ(InventoryManager::Instance()->questBag.GetItemStock("item-router"), 5);

    Play(8);
    TalkTo("Story1/majek");
    const SceneObject& stranger = Find("Stranger who sneaks");
    StandAt(stranger.GetPosition() - vec3(2, 0, 1.6f), stranger.GetPosition() + vec3(0, 1, 0));
    Play(1);
    TakePicture("a-tree");
    // At most 30 rounds, for the counter goes up by 3 to 90. It ends early once the stranger
    // starts to talk.
    for (int second = 0; second < 90 && !GameInputManager::Instance()->IsInDialogueCutscene(); second += 3)
    {
        const vec3 him = stranger.GetPosition();
        // She keeps 5 to his side and 2 behind, and changes sides when he is past z 16. His
        // position is read anew each round because he walks.
        StandAt(him + vec3(him.z > 16 ? 5 : -5, 0, -2), him + vec3(0, 1, 0));
        Play(2.5f);
    }
    Watch();
    EXPECT_TRUE(IsOver("Story1-26"));
}

TEST_F(FirstStoryBoxes, AreNotGivenBackWithoutAFight)
{
    HavePlayed("Story1-26");
    ComeIn();
    TalkTo("Story1/talik");
    World::FindObject("Story1")->GetComponent<Animator>()->SetTrigger("punch");  // Susi has had one too many
    for (const char* spot : {"Spot 1/Lay", "Spot 2/Lay", "Spot 3/Lay"})
        UseIt(spot, "Put a cookie here");
    Play(2);
    // Steps on each crumb in turn; the fourth cookie is laid after that.
    for (const auto& crumbs : Find("Crumbs").GetChildren())
        StandAt(crumbs->GetPosition(), Find("rabas").GetPosition() + vec3(0, 1, 0));
    TakePicture("mmpf");
    UseIt("Spot 4/Lay", "Put a cookie here");
    Watch();
    EXPECT_TRUE(IsOver("Story1-32"));

    TakePicture("ring");
    TalkTo("Story1/stranger");
    Play(2);
    TakePicture("fight");
    // Hits the boss directly, without aiming or clicking. 300 rounds of 0.3 seconds allow 90
    // seconds, and the loop ends as soon as no boss is left.
    for (int punches = 0; punches < 300 && !World::FindAll<StoryBoss>().empty(); ++punches)
    {
        World::FindAll<StoryBoss>().front()->Punched(false);
        Play(0.3f);
    }
    Watch();
    EXPECT_TRUE(IsOver("Story1-34"));
}

TEST_F(FirstStoryBoxes, BringTheHomeworkBack)
{
    HavePlayed("Story1-34");
    ComeIn();
    Greet("Story1/guru");
    Watch();
    EXPECT_TRUE(IsOver("Story1-36"));
    EXPECT_TRUE(player.Sees("Hooray! All yours"));
    // The chapter's card has to wait until the reward window is closed with Return.
    EXPECT_FALSE(IsThere("Chapter 1 card"));
    player.Press("Return");
    Play(3);
    TakePicture("chapter-1");
    Play(6);
    TakePicture("one-day-later");
    Play(5);
    // 14 seconds after that she must be free to play again.
    EXPECT_TRUE(GameInputManager::IsPlaying());
    // The teacher of the story makes way for the one who gives errands, so there are never two of
    // them now.
    EXPECT_FALSE(Find("guru").IsActive());
    EXPECT_TRUE(World::FindObject("Errands of the school/guru")->IsActive());
    StandAt({-3.8f, 0, -14.6f}, {-5.5f, 0.8f, -16.4f});
    TakePicture("he-reads-it");
}
}  // namespace
