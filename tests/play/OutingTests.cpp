/*
 * Walks one long way over the playground and uses each device on it in turn: platform, ladder,
 * slide, water, switch and gate. Each step starts where the last one left her, so a change to one
 * place or duration shifts what follows. Go pushes blindly in the direction she faces, while
 * WalkTo heads for a place.
 */
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Across the playground, to a cat that sits behind a closed gate.
class Outing : public PlayedGame
{
protected:
    Outing()
    {
        LoadScene("Playground");
        Play(1);
    }

    static vec3 PlaceOf(const std::string& name) { return World::FindObject(name)->GetPosition(); }

    void Go(const std::string& key, float seconds)
    {
        player.Hold(key);
        Play(seconds);
        player.LetGo(key);
    }

    void Use(vec3 place, const std::string& prompt)
    {
        LookAt(place);
        EXPECT_TRUE(player.Sees(prompt));
        player.Press("E");
    }
};

TEST_F(Outing, LeadsAcrossEverythingToTheCat)
{
    WalkTo({6.6f, 0, -10.9f}, 0.3f);
    LookAt({6.6f, 1, -9});
    // The platform has to be within 0.3 of her x before she steps forward, or she would walk into
    // the gap.
    while (std::abs(PlaceOf("Moving platform").x - 6.6f) > 0.3f)
        PlayFrame();
    Go("W", 0.7f);
    Play(3);
    EXPECT_GT(PlaceOf("Player").y, 0.95f);  // it has carried her along
    Go("S", 1);
    WalkTo({0, 0, -11.5f}, 0.5f);

    const vec3 ladder = PlaceOf("Ladder");
    WalkTo(ladder - vec3(1.1f, 0, 0), 0.4f);
    Use(ladder + vec3(0, 1.6f, 0), "Climb");
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Climb"));  // the same key lets go of it
    Go("W", 2);
    EXPECT_GT(PlaceOf("Player").y, 2.9f);
    // W carries her on over the top without another key.
    Go("W", 2.5f);  // and down the slide
    EXPECT_TRUE(Player::instance->controller->swimming);

    LookAt({3, 0, -1});
    Go("W", 4);
    player.Hold("W");
    // W stays down during the jump, so that she lands on the edge and not back in the water.
    player.Press("Space");
    Play(1);
    player.LetGo("W");
    EXPECT_FALSE(Player::instance->controller->swimming);

    WalkTo({1, 0, 1}, 0.5f);
    WalkTo(PlaceOf("Switch"), 1);
    Use(PlaceOf("Switch") + vec3(0, 0.9f, 0), "Press it");
    Play(1);
    // The gate is closed until the switch has been pressed, so this order matters.
    WalkTo(PlaceOf("Gate") - vec3(0, 0, 1), 0.4f);
    WalkTo(PlaceOf("Cat"), 1.2f);
    Use(PlaceOf("Cat") + vec3(0, 0.2f, 0), "Stroke the cat");
}
}  // namespace
