/*
 * Puts the player before a ladder and follows her feet while she climbs, leaves and takes hold
 * again. Execute starts the climb, keys held over game time move her, and the climbing flag tells
 * when it is over. The fixture's end points lie on the platform and on the floor, where she is
 * expected to step off.
 */
#include "engine/data/Describe.h"
#include "game/player/body/Ladder.h"
#include "tests/game/player/body/PlayerTest.h"

using glm::vec3;

namespace
{
/// A ladder to a platform 3 m high, whose edge is 2 m ahead. The player stands before it.
class LadderTest : public PlayerTest
{
protected:
    LadderTest()
    {
        AddFloor();
        AddBox("platform", {0, 1.5f, 4}, {4, 3, 4});
        World::AddObject("top")->SetPosition({0, 3, 2.5f});
        World::AddObject("bottom")->SetPosition({0, 0, 1.2f});
        SceneObject* rungs = World::AddObject("ladder");
        rungs->SetPosition({0, 0, 2});
        ladder = rungs->AddComponent<Ladder>();
        FromJson(*ladder,
                 R"({"pathLength": 3, "pathOffset": [0, 0, -0.3], "topPoint": "top", "bottomPoint": "bottom"})");
        AddPlayer({0.3f, 0, 1.2f});
        // She starts 0.3 m to the side and turned by 60 degrees, so the test can see that taking
        // hold moves her to the middle and turns her view.
        Look(0, 60);
    }

    Ladder* ladder;
};

TEST_F(LadderTest, LeadsUpAndDown)
{
    ladder->Execute();
    Play(0.4f);
    // The z of 1.7 is the ladder at 2 plus the path's offset of -0.3.
    EXPECT_LT(glm::distance(GetFeet(), vec3(0, 0.4f, 1.7f)), 0.01f);
    // The remainder brings an angle such as 359.95 to -0.05, which is as good as 0.05.
    EXPECT_NEAR(std::remainder(player->smoothLook->object->GetAngles().y, 360), 0, 0.1f);
    Play(1);
    EXPECT_LT(glm::distance(GetFeet(), vec3(0, 0.4f, 1.7f)), 0.01f);

    keys.Hold("W");
    // The height limit ends the loop if she climbs past the top without letting go.
    while (she->climbing && GetFeet().y < 4)
        PlayFrame();
    EXPECT_LT(glm::distance(GetFeet(), vec3(0, 3, 2.5f)), 0.1f);
    keys.LetGo("W");
    Play(0.5f);
    EXPECT_TRUE(she->grounded);

    ladder->Execute();
    Play(0.4f);
    // From above she takes hold 0.4 m below the top, as she did 0.4 m above the floor.
    EXPECT_LT(glm::distance(GetFeet(), vec3(0, 2.6f, 1.7f)), 0.01f);
    keys.Hold("S");
    Play(3);
    EXPECT_FALSE(she->climbing);
    EXPECT_NEAR(GetFeet().y, 0, 0.02f);
}

TEST_F(LadderTest, CanBeLeftOnTheWay)
{
    // The ladder that is switched off must stay last, since no round switches it on again.
    const std::pair<const char*, std::function<void()>> waysOff[] = {
        {"key", [this] { keys.Press("E"); }},
        {"jump", [this] { keys.Press("Space"); }},
        {"teleport",
         [this] {
             player->Teleport({5, 2, 0});
         }},
        {"no ladder any more", [this] { ladder->object->SetActive(false); }}};
    for (const auto& [name, leave] : waysOff)
    {
        SCOPED_TRACE(name);
        player->Teleport({0, 0.785f, 1.2f});
        ladder->Execute();
        keys.Hold("W");
        Play(1);
        keys.LetGo("W");
        EXPECT_TRUE(she->climbing);
        EXPECT_GT(GetFeet().y, 1);
        leave();
        Play(1);
        EXPECT_FALSE(she->climbing);
        EXPECT_TRUE(she->grounded);
        EXPECT_EQ(player->smoothLook->maxXAngle, 360);
        EXPECT_TRUE(player->smoothLook->IsEnabled());
    }
}

/// The press that takes hold does not let go as well.
TEST_F(LadderTest, IsHeldUntilTheKeyIsPressedAgain)
{
    she->OnLand.RemoveAll();
    keys.Hold("E");
    ladder->Execute();
    Play(1);
    EXPECT_TRUE(she->climbing);
    keys.LetGo("E");
    keys.Press("E");
    EXPECT_FALSE(she->climbing);
}
}  // namespace
