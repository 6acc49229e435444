/*
 * Plays through the Playground scene with the real player and checks its devices together:
 * teleports, slide and pool, ladder, and a switch with its gate. Each test puts someone or
 * something beside a device, by the names of the scene's objects, lets time pass and looks at the
 * outcome.
 */
#include "engine/physics/Physics.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/world/Switcher.h"
#include "tests/PlayerHands.h"

namespace
{
class Playground : public PlayedGame
{
protected:
    Playground()
    {
        LoadScene("Playground");
        Play(1);
    }

    static glm::vec3 PlaceOf(const std::string& name) { return World::FindObject(name)->GetPosition(); }
    static float DistanceTo(const std::string& name, const std::string& traveller = "Player")
    {
        const glm::vec3 way = PlaceOf(name) - PlaceOf(traveller);
        // Leaves out the height, because whoever arrives need not stand at the height of the
        // teleport's own origin.
        return glm::length(glm::vec2(way.x, way.z));
    }
};

TEST_F(Playground, TeleportsTakeThePlayerThereAndBack)
{
    const auto stepOn = [this](const std::string& teleport, float beside)
    {
        Player::instance->Teleport(PlaceOf(teleport) + glm::vec3(beside, 0.8f, 0));
        Play(0.5f);
    };
    stepOn("Teleport here", 0.3f);
    EXPECT_LT(DistanceTo("Teleport there"), 0.5f);  // and stays
    // She has to leave the arrival teleport before it can take her back, and 2 beside it she must
    // be left alone.
    stepOn("Teleport there", 2);
    EXPECT_NEAR(DistanceTo("Teleport there"), 2, 0.5f);
    stepOn("Teleport there", 0.3f);
    EXPECT_LT(DistanceTo("Teleport here"), 0.5f);
}

TEST_F(Playground, TeleportsTakeBallsToo)
{
    World::FindObject("Ball")->SetPosition(PlaceOf("Teleport here") + glm::vec3(0, 1, 0));
    Play(0.1f);
    EXPECT_LT(DistanceTo("Teleport there", "Ball"), 1);
}

TEST_F(Playground, TheSlideEndsInThePool)
{
    Player::instance->Teleport(PlaceOf("Ladder") + glm::vec3(0.9f, 3, 0), RotationOf({0, 90, 0}));
    // She walks along +x into the slide, and lets go so that the slide alone brings her to the
    // pool.
    player.Hold("W");
    Play(1.5f);
    player.LetGo("W");
    Play(3);
    EXPECT_TRUE(Player::instance->controller->swimming);
    EXPECT_FALSE(Player::instance->controller->belowWater);  // she has come up again
}

TEST_F(Playground, WhoWalksAgainstTheLadderClimbsIt)
{
    const PlayerMovement& she = *Player::instance->controller;
    const auto climbsFrom = [&](glm::vec3 place, float heading)
    {
        Player::instance->Teleport(PlaceOf("Ladder") + place, RotationOf({0, heading, 0}));
        player.Hold("W");
        // Ends as soon as she climbs, and after 50 frames at the latest if she does not.
        for (int frame = 0; frame < 50 && !she.climbing; ++frame)
            PlayFrame();
        player.LetGo("W");
        Play(0.5f);
        // Half a second after the key was let go, so she must also hold on without it.
        return she.climbing;
    };
    EXPECT_FALSE(climbsFrom({-0.3f, 0.8f, -1}, 0));  // past it
    // A heading of 0 looks along +z, 90 along +x and 270 along -x, so this one and the next walk
    // straight at the ladder from its two sides.
    EXPECT_TRUE(climbsFrom({-1, 0.8f, 0}, 90));
    EXPECT_TRUE(climbsFrom({0.8f, 3.1f, 0}, 270));  // off the floor above
}

TEST_F(Playground, ASwitchOpensTheGate)
{
    const auto isOpen = []
    {
        const glm::vec3 gate = PlaceOf("Gate");
        // The ray runs through the gateway from 1 before it to 1 behind it, a little beside the
        // gate's origin and 1 above it. If it meets nothing, the gate is open.
        return !Physics::CastRay(gate + glm::vec3(0.3f, 1, -1), {0, 0, 1}, 2);
    };
    EXPECT_FALSE(isOpen());
    World::Find<Switcher>()->Interact();
    Play(1.5f);
    EXPECT_TRUE(isOpen());
    World::Find<Switcher>()->Interact();
    Play(1.5f);
    EXPECT_FALSE(isOpen());
}
}  // namespace
