/*
 * Plays the visit of a ghost to the school at night, who asks for paper and folds birds of it. The
 * helpers form a chain in which each stage first plays the one before it, from her coming to the
 * promise, and the paper is then brought sheet by sheet. The tests leave this chain at different
 * points: one follows it to the thanks, one frightens her, and one lets the sun rise at each
 * stage. All of them end with the ghost gone from the scene.
 */
#include "game/canteen/RespectManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/VisitEvent.h"
#include "tests/play/VisitedGame.h"

#include <algorithm>

namespace
{
class ToiletGhost : public VisitedGame
{
protected:
    void LetHerCome()
    {
        OfflineDataManager::Instance()->currTime = 20;
        ComeIn("School", ghost);
        World::Destroy(World::FindObject("People"));
    }
    void MeetHer()
    {
        LetHerCome();
        StandAt(World::FindObject(ghost)->ToWorld({2, 0, 6}), PlaceOf(ghost) + glm::vec3(0, 1, 0));
        TakePicture("boo");
        Greet(ghost);
        ReadLessons();
    }
    void PromisePaper()
    {
        MeetHer();
        HearOut();
    }
    void PickUpPaper()
    {
        const glm::vec3 paper = PlaceOf("hanako/Paper");
        StandAt(paper + glm::vec3(0, 0, -1), paper);
        TakePicture("paper");
        player.Press("Mouse/Right");
        Play(0.3f);
        EXPECT_TRUE(HasOnHer("item-trash"));
    }
    // Stops as soon as she waits to be spoken to, and after four sheets at the latest, so a ghost
    // who is never satisfied cannot hang the test.
    void BringPaper()
    {
        for (int sheets = 0; sheets < 4 && !IsWaiting(ghost); ++sheets)
            Give(ghost, "item-trash");
    }

    // The birds are children that exist from the start; only the active ones count as folded.
    static int CountBirds()
    {
        const auto& birds = World::FindObject("hanako/Birds")->GetChildren();
        return static_cast<int>(std::ranges::count_if(birds, [](const auto& bird) { return bird->IsActiveSelf(); }));
    }

    static bool NeedsPlayer() { return World::FindObject("Hanako")->GetComponent<VisitEvent>()->NeedsPlayer(); }

    static constexpr auto ghost = "hanako";
};

TEST_F(ToiletGhost, FoldsABirdOfEachPaper)
{
    PromisePaper();
    TakePicture("wish");
    PickUpPaper();
    StandAt(World::FindObject(ghost)->ToWorld({0, 0, 1.4f}), PlaceOf(ghost) + glm::vec3(0, 1, 0));
    Use(PlaceOf(ghost) + glm::vec3(0, 1, 0), "Give it");
    Play(0.5f);
    EXPECT_EQ(CountBirds(), 1);
    // Going away and back shows that the folded bird survives a change of scene. The crowd comes
    // back with the scene and is removed again.
    LoadScene("Canteen");
    LoadScene("School");
    Play(0.5f);
    World::Destroy(World::FindObject("People"));
    EXPECT_EQ(CountBirds(), 1);
    BringPaper();
    TakePicture("birds");

    // Taken right before the thanks, so the gain can only come from that talk.
    const float before = RespectManager::Instance()->GetRespect(RespectType::Student);
    TalkTo(ghost);
    TakePicture("gone");
    EXPECT_GT(RespectManager::Instance()->GetRespect(RespectType::Student), before);
    Play(8);
    EXPECT_FALSE(World::FindObject(ghost));
}

TEST_F(ToiletGhost, ScreamsIfSheIsAfraid)
{
    MeetHer();
    HearOut("2");
    Play(8);
    EXPECT_FALSE(World::FindObject(ghost));
}

TEST_F(ToiletGhost, IsGoneAtSunrise)
{
    // The moments run one after another in the same game. Each begins with LetHerCome, which sets
    // the hour back to 20 and loads the school again, so the sunrise of the round before does not
    // matter.
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"before she has asked", [this] { LetHerCome(); }},
        {"while she asks", [this] { MeetHer(); }},
        {"while she waits for paper", [this] { PromisePaper(); }},
        {"with all birds on her arm", [this] { PromisePaper(), BringPaper(); }},
        {"while she says thank you", [this] { PromisePaper(), BringPaper(), Greet(ghost); }},
    };
    for (const auto& [when, play] : moments)
    {
        SCOPED_TRACE(when);
        play();
        // Set only once the stage is reached. HearOut then finishes whatever she is still saying
        // before the checks.
        DayNightManager::Instance()->timeOfDay = 6.1f;
        Play(0.2f);
        HearOut();
        EXPECT_FALSE(IsWaiting(ghost));
        EXPECT_FALSE(NeedsPlayer());
        Play(8);
        EXPECT_FALSE(World::FindObject(ghost));
    }
}
}  // namespace
