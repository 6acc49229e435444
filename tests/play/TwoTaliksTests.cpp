/*
 * Plays the third chapter from beginning to end in one long test, with the hands of a player. The
 * constructor writes a save in which the earlier chapters are over and enters the village; after
 * that each helper does one kind of step, such as asking, listening, using or fighting, and lets
 * some time pass. All steps share one story and one player, so their order is the order of the
 * chapter. After each part the test asks whether that quest is over.
 */
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The third chapter, in the village: somebody looks like Talik, and is a little wrong.
class TwoTaliks : public PlayedGame
{
protected:
    TwoTaliks()
    {
        // The save is filled before ComeIn loads the village, so the scene starts with this
        // progress in place.
        HavePlayed("Story1-36");
        HavePlayed("Story2-47");
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::AfterSchool);
        ComeIn();
    }
    void ComeIn()
    {
        LoadScene("Village");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    // Goes through ComeIn again, because the people have to be put aside in the newly loaded scene
    // as well.
    void QuitAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    // Names are relative to Story3 and have to exist, for the result is dereferenced at once.
    // Inactive objects are found too, as the last check of the test needs.
    static const SceneObject& Find(const std::string& name) { return *World::FindObject("Story3/" + name); }
    void Ask(const std::string& person)
    {
        Greet("Everybody/" + person);
        HearOut();
        Play(1);
    }
    /// Somebody speaks up without being asked.
    void Listen(const std::string& picture)
    {
        // Twenty steps of half a second make ten seconds at most; the loop ends early once a talk
        // has begun.
        for (int second = 0; second < 20 && !GameInputManager::Instance()->IsInDialogueCutscene(); ++second)
            Play(0.5f);
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene()) << picture;
        Play(1.5f);
        TakePicture(picture);
        HearOut();
        Play(1);
    }
    void UseThere(const std::string& thing, vec3 from, const std::string& prompt)
    {
        // The offset is added in world axes and does not turn with the thing.
        const vec3 place = Find(thing).GetPosition();
        StandAt(place + from, place);
        Use(place, prompt);
        Play(0.5f);
    }
    void ComeNear(const std::string& thing)
    {
        // Nothing is pressed here: to stand about 2.6 metres away has to be enough.
        StandAt(Find(thing).GetPosition() + vec3(-2.4f, 0, -1), Find(thing).GetPosition());
        Play(0.5f);
    }
    void WinFight()
    {
        Play(1.5f);
        TakePicture("fight");
        // The bosses are looked up anew for each punch, and emptiness is tested first, since
        // front() needs an element.
        while (!World::FindAll<StoryBoss>().empty() && !World::FindAll<StoryBoss>().front()->IsDown())
        {
            World::FindAll<StoryBoss>().front()->Punched(/*isOneHit*/ false);
            Play(0.1f);
        }
    }
};

TEST_F(TwoTaliks, WalkAboutUntilOneOfThemDrinksTea)
{
    Ask("rabas");
    UseThere("What they have borrowed/Pen", {0.2f, -0.3f, -1}, "Ask for the pen");
    UseThere("What they have borrowed/Carrot", {1, -0.5f, -0.8f}, "Ask for the pen");
    Listen("rabas");
    EXPECT_TRUE(IsOver("Story3-1"));

    Ask("kiluc");
    UseThere("First post/Knock", {-0.9f, -1.3f, -0.6f}, "Knock");
    UseThere("Second post/Knock", {-1, -1, -0.5f}, "Knock");
    // Between the second knock and its repetition, so a half-finished quest has to survive a
    // restart.
    QuitAndComeBack();
    UseThere("Second post/Knock again", {-1, -1, -0.5f}, "Knock");
    StandAt({6.2f, 0, 4}, Find("Over the third drum").GetPosition());
    Listen("it knocks back");
    EXPECT_TRUE(IsOver("Story3-12"));

    for (const char* light : {"First light/Glow", "Second light/Glow", "Third light/Glow"})
        ComeNear(light);
    Listen("firefly");
    EXPECT_TRUE(IsOver("Story3-15"));

    // UseThere reads the position of the cap in each round, after three seconds in which it can
    // have moved.
    for (int hop = 0; hop < 3; ++hop)
    {
        UseThere("The cap/Cap", {1, 0, -0.6f}, "Pick up the cap");
        Play(3);
    }
    World::FindObject("Story3")->GetComponent<Animator>()->SetTrigger("hop");  // once too often
    Ask("nenek-majek");
    EXPECT_TRUE(IsOver("Story3-20"));
    Ask("false-talik");
    EXPECT_TRUE(IsOver("Story3-21"));

    Ask("kunci-man");
    // It is the same lock three times; the words only name the pictures.
    for (const char* opened : {"the pet house", "a motorbike", "his belt"})
    {
        UseThere("Locked door/Lock", {1.3f, -0.9f, -1.8f}, "Try a key");
        Play(1.8f);
        TakePicture(opened);
        Play(4);
    }
    Listen("the door");
    EXPECT_TRUE(IsOver("Story3-26"));

    PlayerScript::Instance()->TeleportPlayer(Find("Before the cauldron"));
    EXPECT_TRUE(Camera::IsInView(Find("Her cauldron").GetPosition())) << "a talk that begins now would show the grass";
    Ask("silambat");
    const std::string cup = "For the false Talik/Tea/Next cup";
    UseThere(cup, {-0.4f, -0.3f, -1}, "Carry the tea");
    // After the jump a cup has to stand ready again, and it is fetched a second time.
    player.Press("Space");
    Play(1);
    EXPECT_TRUE(Find(cup).IsActive()) << "who jumps spills it";
    UseThere(cup, {-0.4f, -0.3f, -1}, "Carry the tea");
    StandAt({20, 0, 13.8f}, {20, 1, 19});
    player.Hold("W");
    Play(1.2f);
    player.LetGo("W");
    Listen("hot");
    EXPECT_TRUE(IsOver("Story3-30"));

    Ask("false-talik");
    WinFight();
    Listen("she leaks");
    EXPECT_TRUE(IsOver("Story3-31"));
    Listen("she is enormous");
    WinFight();
    Listen("fifty years of satay");
    EXPECT_TRUE(IsOver("Story3-32"));
    EXPECT_TRUE(Find("Since the tea").IsActive());
    EXPECT_FALSE(Find("Everybody/false-talik").IsActive());
}
}  // namespace
