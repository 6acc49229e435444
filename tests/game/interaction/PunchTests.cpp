/*
 * Counts the blows that land on a sack while the left mouse button is pressed quickly. The fixture
 * builds the scene and lets the sack's event raise a counter, which the tests compare with the
 * number of presses and with the "Hit" display.
 */
#include "engine/physics/BoxCollider.h"
#include "game/interaction/GenericPunchableScript.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
/// A player stands in front of a sack.
class Punch : public PlayedGame
{
protected:
    Punch()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        auto* const sack = World::Instantiate(*World::GetTemplate("things/RiceSack"), {.position = {{0, 1.4f, 2}}});
        sack->GetComponent<GenericPunchableScript>()->OnPunched.Add(sack, [this] { ++blows; });
        Play(0.2f);  // until her hand is up
    }

    /// How many blows land while she presses ten times a second.
    int Fight(float seconds)
    {
        // The count starts anew with each fight, but goes on after it, so a blow that lands during
        // a later Play still shows in blows.
        blows = 0;
        for (int times = 0; times < seconds * 10; ++times)
        {
            player.Press("Mouse/Left");
            Play(0.04f);
        }
        return blows;
    }
    static bool ShowsHit() { return World::FindObject("Hit")->IsActive(); }

    int blows = 0;
};

TEST_F(Punch, LandsOneBlowAfterTheOther)
{
    // 0.1 seconds make a single press. Its blow has not landed yet when Fight returns, but does so
    // within the next 0.1 seconds.
    EXPECT_EQ(Fight(0.1f), 0);
    EXPECT_FALSE(ShowsHit());
    Play(0.1f);
    EXPECT_EQ(blows, 1);
    EXPECT_TRUE(ShowsHit());
    Play(2);
    EXPECT_FALSE(ShowsHit());
    // Twenty presses make five blows, so a press during a running blow does not add one.
    EXPECT_EQ(Fight(2), 5);
}

TEST_F(Punch, HitsWhatIsInFront)
{
    // The wall at z = 1 stands nearer than the sack at z = 2.
    auto* const wall = World::AddObject("Wall");
    wall->SetPosition({0, 0, 1});
    wall->AddComponent<BoxCollider>();
    EXPECT_EQ(Fight(1), 0);
    EXPECT_FALSE(ShowsHit());
}

TEST_F(Punch, NeedsAnEmptyHand)
{
    Hold("item-chair");
    EXPECT_EQ(Fight(2), 0);
    Hold("");
    EXPECT_GT(Fight(1), 0);
}
}  // namespace
