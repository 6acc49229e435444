/*
 * Fishes at the village pond through the player's own presses: cast, wait for the bite, pull, then
 * reel in while the needle is over the green zone. Tests leave this path at different points, by
 * pulling too soon, reeling badly, giving up or changing the scene. Most finish with
 * ExpectAsBefore, which checks that prompt, hand, music and movement are back to normal.
 */
#include "engine/platform/Platform.h"
#include "engine/ui/Element.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/InPlayersHands.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The player at the village pond.
class Fishing : public PlayedGame
{
protected:
    Fishing()
    {
        LoadScene("Village");
        Play(0.5f);
        // Marks the explanation as already seen, or it would come between the first press and the
        // cast. The test of the explanation clears this again.
        OfflineDataManager::Instance()->oneTimePopUpShown = {static_cast<int>(OneTimePopUpType::FishingMinigame)};
        StandAt(jetty, inWater);
    }

    void Cast()
    {
        player.Press("E");
        Play(4);
        EXPECT_TRUE(player.Sees("Pull!"));
    }
    void AwaitBite()
    {
        // Listens after every frame so that the pull can follow at once. It stops after 1000
        // frames even without a bite.
        for (int i = 0; i < 1000 && !player.Hears("Bite"); ++i)
            PlayFrame();
    }
    /// With all presses in the green, or none.
    void Fight(bool isGood)
    {
        const auto placeOf = [](const char* piece)
        { return World::FindObject(piece)->GetComponent<Element>()->GetAnchoredPosition().x; };
        // Goes on until the game itself ends the fight, won or lost.
        while (player.Sees("Reel in!"))
        {
            // Green means less than 30 between needle and zone. With the needle at 100 and the
            // zone at 120, a good player presses and a bad one waits a frame.
            const bool isInGreen = std::abs(placeOf("Needle") - placeOf("Zone")) < 30;
            if (isInGreen == isGood)
                player.Press("F");
            else
                PlayFrame();
        }
    }
    static int CountFish()
    {
        int fish = 0;
        // The kind of fish is left to the game, so all four are added up.
        for (const char* kind : {"tiddler", "catfish", "gourami", "gold"})
            fish += InventoryManager::Instance()->globalBag.GetItemStock("item-fish-" + std::string(kind));
        return fish;
    }
    static int CountCatches() { return AchievementManager::Instance()->GetSaveData("achievement-fishing-1")->progress; }

    /// That nothing of the game is left.
    void ExpectAsBefore()
    {
        EXPECT_TRUE(player.Sees("Journal"));
        EXPECT_TRUE(player.Sees("Go fishing"));
        // The hand with the rod must be gone altogether, while the usual hand must exist and be
        // active.
        EXPECT_FALSE(World::FindObject("Fishing hand"));
        EXPECT_TRUE(World::FindObject("Hand")->IsActive());
        EXPECT_FALSE(player.Hears("Fishing BGM"));
        const vec3 before = PlayerScript::Instance()->object->GetPosition();
        // Proves that the keys steer her again. It also moves her from her place, so whoever
        // fishes on must call StandAt first.
        player.Hold("A");
        Play(0.4f);
        player.LetGo("A");
        EXPECT_GT(glm::distance(before, PlayerScript::Instance()->object->GetPosition()), 0.3f);
    }

    // Initialised before the constructor's body runs, which already uses both.
    const vec3 jetty{13, 0.2f, -8.75f}, inWater{13.5f, 0, -5.5f};
};

TEST_F(Fishing, BringsAFishToWhoeverPullsInTimeAndReelsWell)
{
    TakePicture("prompt");
    EXPECT_TRUE(player.Sees("Go fishing"));
    player.Press("E");
    Play(2);
    Play(0.4f);
    TakePicture("cast");
    Play(2);
    TakePicture("wait");
    AwaitBite();
    // A pull 0.2 seconds after the bite still has to be in time.
    Play(0.2f);
    TakePicture("bite");
    player.Press("F");
    Play(0.5f);
    TakePicture("fight");
    Fight(/*isGood*/ true);
    Play(1);
    TakePicture("catch");
    Play(0.5f);
    EXPECT_EQ(CountFish(), 1);
    EXPECT_EQ(CountCatches(), 1);
    Play(4);
    TakePicture("afterwards");
    ExpectAsBefore();
}

TEST_F(Fishing, LosesTheFishOfWhoeverReelsBadly)
{
    Cast();
    AwaitBite();
    player.Press("Mouse/Left");
    Fight(/*isGood*/ false);
    EXPECT_TRUE(player.Sees("It got away!"));
    Play(0.5f);
    TakePicture("escape");
    Play(1.2f);
    TakePicture("farewell");
    Play(3.5f);
    EXPECT_TRUE(player.Sees("No fish this time"));
    // Neither number can be negative, so a sum of 0 means that both are 0.
    EXPECT_EQ(CountFish() + CountCatches(), 0);
    ExpectAsBefore();
}

TEST_F(Fishing, TellsWhoeverPullsTooSoonHowToDoBetter)
{
    Cast();
    player.Press("F");
    Play(3.5f);
    EXPECT_TRUE(player.Sees("No fish this time"));
    EXPECT_TRUE(player.Sees("Only a nibble? Wait till the float dives"));
    ExpectAsBefore();
}

TEST_F(Fishing, IsExplainedTheFirstTime)
{
    OfflineDataManager::Instance()->oneTimePopUpShown.clear();
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("How to play"));
    // Turns up to three pages, and stops earlier if the window has closed.
    for (int page = 0; page < 3 && player.Sees("How to play"); ++page)
    {
        player.Press("Return");
        Play(0.5f);
    }
    // E is not pressed again: closing the explanation has to lead on to the cast by itself.
    Play(4);
    EXPECT_TRUE(player.Sees("Pull!"));
}

TEST_F(Fishing, CanBeGivenUp)
{
    Cast();
    player.Press("Escape");
    Play(3.5f);
    ExpectAsBefore();
}

TEST_F(Fishing, NeedsRoomInTheBag)
{
    // A bag without any slots has no room for a fish, so the cast must not even begin.
    InventoryManager::Instance()->globalBag.SetAmount(0);
    player.Press("E");
    Play(1);
    EXPECT_TRUE(player.Sees("Your bag is full"));
    ExpectAsBefore();
}

TEST_F(Fishing, IsForFingersToo)
{
    Platform::isPhone = true;
    player.TapOn("Go fishing");
    Play(4);
    AwaitBite();
    player.TapOn("Pull!");
    EXPECT_TRUE(player.Sees("Reel in!"));
    TakePicture("phone");
}

TEST_F(Fishing, LeavesNothingBehindWhenTheSceneEndsInTheMiddle)
{
    // The scene ends at three stages. Cast shows the pull prompt after 4 seconds, so at 5 the
    // float is already out.
    for (const float moment : {0.8f, 2.0f, 5.0f})
    {
        SCOPED_TRACE(moment);
        player.Press("E");
        Play(moment);
        SceneLoadManager::Instance()->LoadScene("Village");
        Play(3);
        ExpectAsBefore();
        // ExpectAsBefore has walked her off, and the next round needs the prompt at the jetty.
        StandAt(jetty, inWater);
    }
}

TEST_F(Fishing, TakesBothHandsFromAStory)
{
    // Works on a copy of the story's tea, so the story itself need not be played up to there.
    SceneObject& tea = *World::Instantiate(*World::FindObject("For the false Talik/Tea/In her hands"));
    tea.SetActive(true);
    const SceneObject& cup = *tea.GetComponent<InPlayersHands>()->GetHeld();
    EXPECT_TRUE(cup.IsActive());
    Cast();
    // The cup has to vanish while the rod is out, and to return once fishing has been given up.
    EXPECT_FALSE(cup.IsActive());
    player.Press("Escape");
    Play(5);
    EXPECT_TRUE(cup.IsActive());
}
}  // namespace
