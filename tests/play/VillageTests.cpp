/*
 * Walks from the village into the house and sleeps there, to show that the way is free in both
 * directions.
 */
#include "game/core/clock/DayNightManager.h"
#include "tests/PlayerHands.h"

namespace
{
using Village = PlayedGame;

TEST_F(Village, TheWayHomeEndsInBed)
{
    LoadScene("Village");
    Play(1);
    // Short legs with small tolerances, since each one goes straight to its point and has to miss
    // the walls.
    WalkTo({-2, 0, -11}, 0.5f);
    WalkTo({-10.8f, 0, -11}, 0.4f);
    WalkTo({-10.8f, 0, -6.5f}, 0.4f);  // through the door
    WalkTo({-13.7f, 0, -4}, 0.4f);
    LookAt(World::FindObject("Bed")->GetPosition() + glm::vec3(0, 0.4f, 0));
    EXPECT_TRUE(player.Sees("Sleep till evening or morning"));
    player.Press("E");
    Play(2.5f);
    EXPECT_NEAR(DayNightManager::Instance()->timeOfDay, 18, 0.1f);
    player.Press("Escape");  // the first evening explains itself
    Play(0.3f);
    WalkTo({-11, 0, -6.5f}, 0.4f);  // up and about again
}
}  // namespace
