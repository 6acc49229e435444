/*
 * Checks the small finds of several scenes: marbles, a song to put on and a fridge. The first test
 * uses them as a player would and then starts the game again, to tell what is kept from what is
 * not. The second collects a marble in each place and waits for the notice after the last.
 */
#include "game/interaction/FindsCounter.h"
#include "game/interaction/GenericInteractOnlyOneTimeScript.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Small things of the town: a marble, a song, something from the fridge.
class SmallPleasures : public PlayedGame
{
protected:
    void Enter(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
    }

    // The feet are the thing plus way, and she looks back at the thing; way is an offset, not a
    // target.
    void StandBefore(vec3 thing, vec3 way) { StandAt(thing + way, thing); }

    /// It falls out of the rice sack, if it is still in there.
    void LookForTheMarble()
    {
        StandBefore({4.4f, 0.9f, -14.1f}, {-1.1f, 0, 1.1f});
        player.Press("Mouse/Left");
        Play(2);
        LookAt({4.04f, -0.1f, -14.16f});
        Play(0.2f);
    }

    void OpenTheFridge()
    {
        StandBefore(World::FindObject("Fridge")->GetPosition() + vec3(0, 0.8f, 0), {-1.3f, 0, 0});
        EXPECT_TRUE(player.Sees("See what there is"));
        player.Press("E");
        Play(0.5f);
    }
};

TEST_F(SmallPleasures, AreThereForWhoLooksForThem)
{
    Enter("Canteen");
    LookForTheMarble();
    EXPECT_TRUE(player.Sees("Take the marble"));
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Kak Sari's marbles: 1 of 6"));
    EXPECT_TRUE(player.Sees("Lp 100"));

    StandBefore({-1.5f, 0.9f, 5.5f}, {0, 0, -2});
    player.Press("E");
    Play(2);
    EXPECT_TRUE(player.Hears("Menu BGM"));
    EXPECT_FALSE(player.Sees("Put on a song"));

    Enter("Village");
    Play(2);
    EXPECT_TRUE(player.Hears("Day BGM"));
    OpenTheFridge();
    EXPECT_FALSE(player.Sees("Empty! Come back later"));
    StartAgain();
    Enter("Village");
    OpenTheFridge();
    // The fridge stays empty across a new start, and so does the rice sack below. The song is
    // offered again, because what was playing is not kept.
    EXPECT_TRUE(player.Sees("Empty! Come back later"));

    Enter("Canteen");
    LookForTheMarble();
    EXPECT_FALSE(player.Sees("Take the marble"));
    StandBefore({-1.5f, 0.9f, 5.5f}, {0, 0, -2});
    EXPECT_TRUE(player.Sees("Put on a song"));
}

TEST_F(SmallPleasures, LieInEachPlaceUntilKakSariHasAllHerMarbles)
{
    // The order matters: the sixth marble is the one in the last place, and the notice must not
    // show for the five before it.
    for (const std::string place : {"Canteen", "School", "Street", "Village", "City", "Warnet"})
    {
        Enter(place);
        // Runs the find's own script directly, without walking to it.
        World::Find<FindsCounter>()->object->GetComponent<GenericInteractOnlyOneTimeScript>()->Execute();
        Play(0.5f);
        EXPECT_EQ(player.Sees("Kak Sari has all her marbles again!"), place == "Warnet");
        Play(6);  // until the notice is gone
    }
}
}  // namespace
