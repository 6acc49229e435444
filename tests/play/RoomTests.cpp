#include "tests/PlayerHands.h"

namespace
{
class Room : public PlayedGame
{
protected:
    Room() { LoadScene("Canteen"); }

    static glm::vec3 PlaceOf(const std::string& name) { return World::FindObject(name)->GetPosition(); }

    /// Ahead, and how many metres she gets.
    float Walk(float seconds)
    {
        const glm::vec3 before = PlaceOf("Visitor");
        player.Hold("W");
        Play(seconds);
        player.LetGo("W");
        return glm::distance(PlaceOf("Visitor"), before);
    }
};

TEST_F(Room, APlayerWalksInAndTriesThingsOut)
{
    Play(0.2f);
    EXPECT_TRUE(player.Sees("08:00"));
    EXPECT_TRUE(player.Sees("Sun"));
    EXPECT_GT(Walk(1), 2);
    EXPECT_TRUE(player.Sees("08:01"));

    player.Press("Escape");
    EXPECT_LT(Walk(1), 0.1f);  // the keys are for the panel now
    player.Slide("🌤️ Time of day", 0.9f);
    PlayFrame();
    EXPECT_TRUE(player.Sees("21:36"));
    EXPECT_TRUE(player.Sees("Moon"));
    EXPECT_FALSE(player.Sees("Sun"));

    player.ClickOn("Drop the ball");
    EXPECT_GT(PlaceOf("Ball").y, 1.5f);
    Play(5);
    const glm::vec3 rest = PlaceOf("Ball");
    EXPECT_LT(rest.y, 0.3f);  // on the floor, or on a step of a stand
    Play(1);
    EXPECT_LT(glm::distance(PlaceOf("Ball"), rest), 0.1f);

    player.ClickOn("Go on");
    EXPECT_FALSE(player.Sees("Go on"));
    WalkTo({-3, 0, -5}, 0.5f);
    EXPECT_LT(glm::distance(PlaceOf("Visitor"), glm::vec3(-3, 0, -5)), 0.6f);
}

TEST_F(Room, AGamepadOpensUsesAndClosesThePanel)
{
    player.Push("Gamepad/Left Stick", {0, 1});
    player.Push("Gamepad/Left Stick", {0, 0});
    EXPECT_TRUE(player.Sees("Try things out"));
    EXPECT_TRUE(player.Sees("Menu"));
    player.Press("Gamepad/Menu");
    player.Press("Gamepad/D-pad Right");
    PlayFrame();
    EXPECT_TRUE(player.Sees("08:30"));
    player.Press("Gamepad/Menu");
    EXPECT_FALSE(player.Sees("Go on"));
    player.Press("Gamepad/Menu");
    EXPECT_TRUE(player.Sees("Go on"));
    player.Press("Gamepad/B");
    EXPECT_FALSE(player.Sees("Go on"));
}
}  // namespace
