/*
 * Builds in the BuildRoom scene with mouse and keys, and judges the result by how many
 * PickablesScript objects the world holds. The constructor opens the build menu with E, so a test
 * begins by choosing from it.
 */
#include "tests/PlayerHands.h"

#include "game/interaction/PickablesScript.h"

namespace
{
class Building : public PlayedGame
{
protected:
    Building()
    {
        LoadScene("BuildRoom");
        Play(1);
        player.Look({0, -250});
        Press("E");
    }

    void Press(const std::string& control)
    {
        // The half second lets a key take effect before the next step looks at the result.
        player.Press(control);
        Play(0.5f);
    }
    static size_t CountBuilt() { return World::FindAll<PickablesScript>().size(); }
};

TEST_F(Building, ChoosesAThingPutsItThereAndTakesItAway)
{
    player.ClickOn("chair");
    Play(0.5f);
    Press("Mouse/Left");
    EXPECT_EQ(CountBuilt(), 1);
    Press("R");
    EXPECT_FALSE(player.Sees("Build away!"));
    Press("E");
    player.ClickOn("Build away!");  // the menu is in the way
    Play(0.5f);
    EXPECT_EQ(CountBuilt(), 1);
    Press("E");
    Press("Mouse/Left");
    EXPECT_EQ(CountBuilt(), 0);
    Press("R");
    Press("Mouse/Left");
    EXPECT_EQ(CountBuilt(), 1);
}

TEST_F(Building, PutsThingsWhereTheMousePoints)
{
    player.ClickOn("To TPS mode");
    player.ClickOn("chair");
    Press("Mouse/Left");  // still on the menu
    EXPECT_EQ(CountBuilt(), 0);
    const glm::vec2 floor(1300, 300);
    player.Point(floor);
    Play(0.5f);
    player.Click(floor);
    ASSERT_EQ(CountBuilt(), 1);
    // The thing has to follow the mouse to the chosen point, not merely exist.
    EXPECT_GT(World::Find<PickablesScript>()->object->GetPosition().x, 0.3f);
}
}  // namespace
