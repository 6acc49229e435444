/*
 * Plays the errands of three sellers in the city, from the first talk to the open stall, and the
 * case of a player who leaves in the middle of the last talk. Begin puts the quest that comes
 * before and a high rating into the save, then loads the city. Each errand is broken off once by a
 * restart, so that the steps done before it must come back from the save. The last talk has to be
 * heard to its end before the prize, the unlocked vendor and the stall are checked.
 */
#include "game/extensions/FoodVendorManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
/// Those who would like to sell in the food court of the city.
class FoodCourt : public PlayedGame
{
protected:
    void ComeIn()
    {
        LoadScene("City");
        Play(1);
    }
    void Begin(const std::string& played)
    {
        HavePlayed(played);
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        ComeIn();
    }
    void QuitAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    /// From a place beside it.
    void UseFrom(const std::string& thing, vec3 from, const std::string& prompt, float height = 0.15f)
    {
        SCOPED_TRACE(thing);
        const vec3 place = PlaceOf(thing);
        // Only the x and z of the thing count for where she stands, so a plate on a table is still
        // used from the ground. With from = {1.1, 0, 0.4} she stands 1.1 and 0.4 beside it at
        // height 0 and looks at a point a little above it.
        StandAt(vec3(place.x, 0, place.z) + from, place + vec3(0, height, 0));
        TakePicture("use");
        Use(place + vec3(0, height, 0), prompt);
        Play(0.3f);
    }
    /// The last talk, with what happens in it.
    void Watch()
    {
        // Nine moments of 0.8 seconds make 7.2 seconds. A key is pressed at moments 1, 3, 5 and 7,
        // so each page is seen in at least one picture before it is turned. Where answers are
        // offered, the first is chosen. HearOut ends whatever is left.
        for (int moment = 0; moment < 9; ++moment)
        {
            Play(0.8f);
            TakePicture("talk");
            if (moment % 2 == 1)
                player.Press(player.Sees("Answers") ? "1" : "E");
        }
        HearOut();
    }
    // Must follow the last talk directly, since the prize is looked for by its title while it is
    // still on the screen. The pages over the game are closed before she walks to the stall for
    // the picture.
    void ExpectVendor(FoodVendorId vendor, const std::string& prize, vec3 feet, vec3 place)
    {
        Play(2.5f);
        EXPECT_TRUE(player.Sees(prize));
        for (int pages = 0; pages < 4; ++pages)  // her prize, and perhaps a lesson
        {
            player.Press("Return");
            Play(0.6f);
        }
        EXPECT_TRUE(FoodVendorManager::Instance()->IsVendorUnlocked(vendor));
        StandAt(feet, place);
        Play(0.5f);
        TakePicture("afterwards");
    }
};

TEST_F(FoodCourt, HearsWhoeverHasEatenThreePlates)
{
    Begin("piscok-8");
    StandAt({-20, 0, -13.4f}, {-22.6f, 0.9f, -13.6f});
    TakePicture("seller");
    TalkTo("penjual-batagor");
    UseFrom("Plate 1", {1.1f, 0, 0.4f}, "Eat!");
    UseFrom("Plate 2", {-1.1f, 0, 0.4f}, "Eat!");

    QuitAndComeBack();
    // Two plates of three are eaten by now, and an eaten plate must stay away after the restart.
    EXPECT_FALSE(World::FindObject("Plate 2")->IsActive());
    const SceneObject& sleeper = *World::FindObject("On the ground/Who has tried it");
    const float ground = sleeper.GetPosition().y;
    StandAt({-11.5f, 0, -14.4f}, {-20, 0.7f, -16.5f});
    player.Hold("W");
    float highest = ground;
    // She walks towards the sleeper for 45 steps of 0.03 seconds, about 1.35 seconds. His height
    // goes up and down again, so one look at the end could miss it. The highest value is kept
    // instead.
    for (int frames = 0; frames < 45; ++frames)
    {
        Play(0.03f);
        // The peak still comes from the steps before, so a picture is taken only when he rises by
        // more than 0.1 within one step.
        if (sleeper.GetPosition().y > highest + 0.1f)
            TakePicture("steps");
        highest = std::max(highest, sleeper.GetPosition().y);
    }
    player.LetGo("W");
    EXPECT_GT(highest, ground + 0.25f);

    UseFrom("Plate 3", {-1.1f, 0, 0.4f}, "Eat!");
    Greet("penjual-batagor");
    Watch();
    ExpectVendor(FoodVendorId::Batagor, "The Batagor Stall", {-20, 0, -13.6f}, {-24, 0.9f, -14.6f});
}

TEST_F(FoodCourt, CheersWhoeverCannotLowerHisArms)
{
    Begin("piscok-8");
    StandAt({-19.8f, 0, -20.4f}, {-22.9f, 1.1f, -19.4f});
    TakePicture("seller");
    TalkTo("penjual-martabak");
    UseFrom("Pieces/Sign", {-0.2f, 0, -1.6f}, "Take the sign", 0);
    UseFrom("Pieces/Pole", {1.1f, 0, 0.2f}, "Take the pole");
    QuitAndComeBack();
    EXPECT_FALSE(World::FindObject("Pieces/Pole")->IsActive());
    // A negative height aims below the position of the cloth, unlike the other pieces.
    UseFrom("Pieces/Cloth", {1.9f, 0, 0.3f}, "Take the… trousers?", -0.9f);
    Greet("penjual-martabak");
    Watch();
    ExpectVendor(FoodVendorId::Martabak, "The Martabak Stall", {-19.8f, 0, -20.4f}, {-24, 1, -19.4f});
}

TEST_F(FoodCourt, KeepsAwayFromTheHottestThing)
{
    Begin("Story1-36");
    StandAt({-20.3f, 0, -24.6f}, {-22.9f, 1, -23.8f});
    TakePicture("seller");
    TalkTo("penjual-nasgor");
    UseFrom("News/Newspaper", {1.2f, 0, 0}, "Hot news!", 0.05f);
    Play(1.5f);
    LookAt({-22.9f, 1.1f, -23.6f});
    TakePicture("news");
    QuitAndComeBack();
    UseFrom("Danger zone/Jar", {0.3f, 0, -1.5f}, "Take it. Carefully!", 0.05f);
    Play(0.4f);
    TakePicture("jar");
    // The jar must be on her before she walks back, or the prompt to give it would fail for a
    // reason that is harder to see.
    EXPECT_TRUE(HasOnHer("item-sambal"));
    StandAt({-21.5f, 0, -23.4f}, {-22.9f, 1, -23.6f});
    Use({-22.9f, 0.9f, -23.6f}, "Give it");
    Watch();
    ExpectVendor(FoodVendorId::NasiGoreng, "The Fried-Rice Stall", {-20, 0, -24.4f}, {-24, 1, -23.4f});
}

TEST_F(FoodCourt, HasNoStallThatOpensBeforeItsSellerIsReady)
{
    Begin("Story1-36");
    TalkTo("penjual-nasgor");
    // The jar is put straight into her hand, as this test is about what follows the gift and not
    // about finding it.
    Hold("item-sambal");
    Use({-22.9f, 0.9f, -23.6f}, "Give it");
    // One second is too short for the last talk. The quest already counts as over, but the stall
    // waits for the talk.
    Play(1);
    EXPECT_TRUE(IsOver("nasgor-1"));
    EXPECT_TRUE(IsThere("Vendors/NasiGoreng/Closed")) << "he has not even tasted it";
    // Whoever quits here never hears the rest. After the restart the stall must be open all the
    // same, and the seller no longer stands at his old place.
    QuitAndComeBack();
    EXPECT_TRUE(IsThere("Vendors/NasiGoreng/Open"));
    EXPECT_FALSE(IsThere("penjual-nasgor"));
}
}  // namespace
