/*
 * Plays the ball game at the school from the first press of E to the prize, and checks what it
 * changes on the way: things and people on the court, the display, the balls and the bag. The
 * tests start it in front of its board or its host, read the instructions, then throw, give up,
 * restart or leave the scene. Afterwards no ball may be left, neither in the world nor in her
 * hand. The helpers work by looking and pressing, so she has to stand where she can reach the
 * balls.
 */
#include "engine/render/Camera.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/basket/BolaBasketScript.h"
#include "game/npcs/Stroller.h"
#include "game/pets/Pet.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <glm/glm.hpp>

using glm::vec3;

namespace
{
class BallCourt : public PlayedGame
{
protected:
    BallCourt()
    {
        LoadScene("School");
        Play(1);
    }

    /// Until she can throw.
    void ReadHowToPlay()
    {
        Play(0.5f);
        // Right turns the page and Return confirms. The loop stops as soon as the instructions are
        // gone, and after three pages in any case, so that no needless key goes to the game.
        for (int page = 0; page < 3 && player.Sees("How to play"); ++page)
        {
            player.Press("Right");
            player.Press("Return");
            Play(0.3f);
        }
        // Long enough for the game to get ready before the first throw.
        Play(5);
    }

    // Hidden balls are counted too, so 0 means that they are gone and not merely out of sight.
    static int CountBalls() { return static_cast<int>(World::FindAll<BolaBasketScript>(/*alsoInactive*/ true).size()); }

    void TakeNextBall()
    {
        const vec3 eyes = PlayerScript::Instance()->playerCamera->object->GetPosition();
        const auto getDistance = [&](const BolaBasketScript* ball) { return glm::distance(eyes, ball->GetMiddle()); };
        const auto balls = World::FindAll<BolaBasketScript>();
        // The ball nearest to her eyes is the easiest to reach. At least one has to be there, for
        // the result is used at once.
        LookAt((*std::ranges::min_element(balls, {}, getDistance))->GetMiddle());
        player.Press("Mouse/Right");
        Play(0.3f);
    }

    static std::vector<std::string> ListBag()
    {
        std::vector<std::string> ids;
        const ItemSlots& bag = InventoryManager::Instance()->globalBag;
        // An empty slot has no item and is passed over. A slot gives its ID once, however many
        // things lie in it, so the size of the list is the number of filled slots.
        for (int slot = 0; slot < bag.GetAmount(); ++slot)
            if (const BuildItem* const item = bag.GetItemRuntime(slot)->ItemData)
                ids.push_back(item->itemID);
        return ids;
    }

    const vec3 sweetSpot{23.57f, 2.5f, 0};
};

TEST_F(BallCourt, GivesBackWhatWasInTheWayAlsoToWhoeverClosesTheWindow)
{
    // Placed things belong under this storage, which makes the chair one of her own and not part
    // of the school.
    World::Instantiate(*World::GetTemplate("items/Chair"),
                       {.parent = PlacedObjectStorage::Instance()->object, .position = vec3(21.5f, 0.05f, 2)});
    StandAt({19.9f, 0, -3}, {19.9f, 0.4f, -4.75f});
    player.Press("E");
    ReadHowToPlay();
    // She quits while the game is running and the chair is out of the way, so only the saved state
    // can bring it back. It returns to the bag, not to the court.
    QuitAndStartAgain();
    LoadScene("School");
    Play(0.5f);
    EXPECT_EQ(ListBag(), std::vector<std::string>{"item-chair"});
}

TEST_F(BallCourt, PaysWhoThrowsWellAndIsAsBeforeThen)
{
    const Stroller* const pupil = Stroller::GetRunning().front();
    // Put in the middle of the court, next to the chair, so that the game has to send the pupil
    // away.
    pupil->object->SetPosition({21, 0.05f, 0.5f});
    const SceneObject* const chair =
        World::Instantiate(*World::GetTemplate("items/Chair"),
                           {.parent = PlacedObjectStorage::Instance()->object, .position = vec3(21.5f, 0.05f, 2)});
    StandAt({19.9f, 0, -3}, {19.9f, 0.4f, -4.75f});
    EXPECT_TRUE(player.Sees("Play and win"));
    player.Press("E");
    ReadHowToPlay();
    EXPECT_FALSE(player.Sees("Play and win"));
    EXPECT_FALSE(player.Sees("Journal"));
    player.Press("M");
    EXPECT_FALSE(GameUIScreensManager::HasOpenScreen()) << "and the clock would stand still";
    EXPECT_FALSE(chair->IsActive());
    const vec3 place = pupil->object->GetPosition();
    // The court reaches to 4.3 in z and begins at 17.6 in x. The pupil started at x = 21 and z =
    // 0.5, where neither condition holds, so one of them can only be true after a move.
    EXPECT_TRUE(place.z > 4.3f || place.x < 17.6f) << "a pupil is on the court";

    for (int i = 0; i < 10; ++i)
    {
        TakeNextBall();
        // Taking the ball has turned her eyes to it, so she must aim again before each throw.
        LookAt(sweetSpot);
        player.Press("Mouse/Left");
        Play(1.3f);
    }
    // One of the ten throws may miss.
    EXPECT_TRUE(player.Sees("9") || player.Sees("10"));

    player.Press("Escape");
    Play(0.4f);
    EXPECT_TRUE(player.Sees("Stop playing?"));
    // A second Escape takes the question back and the game goes on, as the wait for the end of its
    // time then shows.
    player.Press("Escape");
    Play(0.4f);
    EXPECT_FALSE(player.Sees("Stop playing?"));
    // Asks once a second and waits for a minute at most, so a game that never ends fails the test
    // instead of blocking it.
    for (int second = 0; second < 60 && !player.Sees("Time's up!"); ++second)
        Play(1);
    EXPECT_TRUE(player.Sees("Time's up!"));
    Play(5);

    const std::vector<std::string> prizes = {"item-flowers", "item-stool",         "item-stock-blender",
                                             "item-battery", "item-stock-minuman", "item-golden-ball"};
    // The next line reads the first entry, so the test cannot go on without one.
    ASSERT_EQ(ListBag().size(), 1);
    EXPECT_EQ(std::ranges::count(prizes, ListBag()[0]), 1) << ListBag()[0];
    EXPECT_EQ(CountBalls(), 0);
    EXPECT_TRUE(chair->IsActive());
    EXPECT_TRUE(player.Sees("Journal"));
    player.Press("Escape");
    Play(0.3f);
    // During the game Escape asked whether to stop; now it opens the usual break again.
    EXPECT_TRUE(player.Sees("Break time"));
}

TEST_F(BallCourt, HasAConsolationForWhoGivesUp)
{
    PetManager::Instance()->EquipPet(*PetDataManager::Instance()->GetPet("pet-goat"));
    // Closing the screen belongs to the choice of a pet; afterwards the goat is in the world,
    // where it is looked for below.
    PetManager::Instance()->OnUIClosed();
    StandAt({18.9f, 0, -3.6f}, {18.6f, 1, -5.3f});
    player.Press("E");
    // This time she asks the host, who talks first. The number of lines is not fixed, so she goes
    // on until the instructions appear, for eight lines at most.
    for (int line = 0; line < 8 && !player.Sees("How to play"); ++line)
    {
        Play(0.6f);
        player.Press("Return");
    }
    // Set on the court before the game begins, to see that it is led away like a pupil.
    World::Find<Pet>()->object->SetPosition({22, 0.05f, 0});
    ReadHowToPlay();
    const vec3 goat = World::Find<Pet>()->object->GetPosition();
    EXPECT_TRUE(std::abs(goat.z) > 4.3f || goat.x < 17.6f) << "her goat is on the court";
    TakeNextBall();
    player.Press("Escape");
    Play(0.4f);
    player.ClickOn("OK");
    Play(1);
    EXPECT_TRUE(player.Sees("Finished!"));
    Play(5);
    // Giving up without a point still brings one thing.
    EXPECT_EQ(ListBag().size(), 1);
    EXPECT_EQ(CountBalls(), 0);
    // She gave up with a ball in her hand, and it must have been taken from her.
    EXPECT_FALSE(HoldsSomething());
}

TEST_F(BallCourt, IsNotDisturbedByTheFirstEvening)
{
    StandAt({19.9f, 0, -3}, {19.9f, 0.4f, -4.75f});
    player.Press("E");
    ReadHowToPlay();
    // The evening falls during the game. Its own instructions have to wait, and they appear after
    // she has stopped.
    DayNightManager::Instance()->timeOfDay = 20;
    Play(1);
    EXPECT_FALSE(player.Sees("How to play"));
    player.Press("Escape");
    Play(0.4f);
    player.ClickOn("OK");
    Play(6);
    EXPECT_TRUE(player.Sees("How to play"));
}

TEST_F(BallCourt, KeepsItsBallsWhenTheSceneEndsInTheMiddle)
{
    StandAt({19.9f, 0, -3}, {19.9f, 0.4f, -4.75f});
    player.Press("E");
    ReadHowToPlay();
    TakeNextBall();
    EXPECT_TRUE(HoldsSomething());
    // The scene changes with the ball still in her hand, and a held thing could otherwise travel
    // along to the street.
    SceneLoadManager::Instance()->LoadScene("Street", /*teleportOnArrival*/ true);
    ArriveIn("Street");
    EXPECT_FALSE(HoldsSomething());
    EXPECT_EQ(CountBalls(), 0);
    player.Press("Escape");
    Play(0.3f);
    // The game must be over for the keys as well: Escape opens the break and does not ask about
    // stopping.
    EXPECT_TRUE(player.Sees("Break time"));
}
}  // namespace
