/*
 * Plays the quest chains of street vendors from the outside: a simulated player is put in place,
 * looks at a thing, presses what its prompt asks for, and the test then checks which quests are
 * over. Game time passes only through the Play calls, direct or inside helpers, so the waits
 * between steps are part of each story. Every test quits once in the middle and comes back, so its
 * second half runs on what was saved. Stands are checked last, because that check moves the player
 * to the canteen.
 */
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/extensions/FoodVendorManager.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <cmath>

using glm::vec3;

namespace
{
/// Those who have their carts around the shops of the street.
class ShopTales : public PlayedGame
{
protected:
    // Runs before the body of each test, so the first scene to load already finds this rating and
    // this money.
    ShopTales()
    {
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        OfflineDataManager::Instance()->money = 1000;
    }

    void ComeIn(const std::string& scene = "Street")
    {
        LoadScene(scene);
        Play(0.5f);
    }
    // The scene has to be named again when it is not the street, or she comes back in the wrong
    // place.
    void QuitAndComeBack(const std::string& scene = "Street")
    {
        QuitAndStartAgain();
        ComeIn(scene);
    }

    // The pictures share the time evenly: 4.8 seconds and two pictures give one at 2.4 and one at
    // 4.8. With no pictures no time would pass at all.
    void Watch(const std::string& moment, float seconds, int pictures = 1)
    {
        for (int i = 0; i < pictures; ++i)
        {
            Play(seconds / static_cast<float>(pictures));
            TakePicture(moment);
        }
    }
    void Turn(float rounds)
    {
        // The sign of rounds chooses the direction, and a broken number of looks is rounded up:
        // 0.3 rounds are 7.2 looks, so 8 are made. A full round takes 2.4 seconds.
        constexpr int looks = 24;  // for one round
        for (int i = 0; i < looks * std::abs(rounds); ++i)
        {
            player.Look({rounds < 0 ? -120 : 120, 0});
            Play(0.1f);
        }
    }
    /// What a story has left behind.
    void LookBack(vec3 feet, vec3 place)
    {
        Play(3);
        for (int pages = 0; pages < 5; ++pages)  // her prize, and perhaps a lesson
        {
            player.Press("Return");
            Play(0.6f);
        }
        StandAt(feet, place);
        TakePicture("afterwards");
    }

    // Leaves her in the canteen. Whatever a test does after this happens there, not in the street.
    void ExpectStandInCanteen(const std::string& standID)
    {
        LoadScene("Canteen");
        Play(0.5f);
        EXPECT_TRUE(StandManager::Instance()->GetStand(standID)->IsUnlocked());
    }
};

TEST_F(ShopTales, CleanHandsSqueakAndCrepesTakeTheirTime)
{
    ComeIn();
    StandAt({2.6f, 0, 5}, {4.7f, 1, 5});
    TakePicture("crepes");
    TalkTo("cook-crepes");
    StandAt({3.9f, 0, 5.8f}, PlaceOf("White cloth"));
    Use(PlaceOf("White cloth"), "Press your hands on it");
    Listen();
    EXPECT_TRUE(IsOver("crepes-1"));
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("crepes-2"));

    // Aim 0.8 above the basin's origin. The feet below take that height off again and stand one
    // unit away from it.
    const vec3 tap = PlaceOf("Washbasin") + vec3(0, 0.8f, 0);
    for (const char* quest : {"crepes-2", "crepes-4"})
    {
        StandAt(tap - vec3(0, 0.8f, 1), tap);
        Use(tap, "Wash your hands");
        Play(1);
        TakePicture("soap");
        // One side is a std::string, so the texts are compared and not the pointers. The soap has
        // to be missing in the first round and present in the second.
        EXPECT_EQ(IsThere("Slippery soap"), quest == std::string("crepes-4"));
        Play(3);
        TalkTo("cook-crepes");
        EXPECT_TRUE(IsOver(quest));
    }

    // The flips come after the return, so the chain has to go on from the saved crepes-4.
    QuitAndComeBack();
    StandAt({3, 0, 5}, PlaceOf("Ready to fly/Pan"));
    for (int crepe = 0; crepe < 3; ++crepe)
    {
        Use(PlaceOf("Ready to fly/Pan"), "Flip!");
        Watch("crepe", 4.8f, 2);
    }
    Listen();
    EXPECT_TRUE(IsOver("crepes-8"));
    Play(2.5f);
    EXPECT_TRUE(player.Sees("Mbak Amel's Cart"));
    ExpectStandInCanteen("gerobak-crepes");
    StandAt({-6.9f, 0, -11.9f}, {-8.4f, 0.6f, -13.3f});
    TakePicture("cart");
}

TEST_F(ShopTales, DoughBecomesADragonAndTheSchoolIsHungry)
{
    ComeIn();
    TalkTo("cook-cakwe");
    TakePicture("scarf");
    StandAt({1.2f, 0, 19.4f}, PlaceOf("kakek-rajut") + vec3(0, 0.8f, 0));
    // No prompt is used here: walking towards him for a second is what ends the quest.
    player.Hold("W");
    Play(1);
    player.LetGo("W");
    Listen();
    EXPECT_TRUE(IsOver("cakwe-1"));

    TalkTo("cook-cakwe");
    // Puts her back in front of the dough for each punch, because a punch can move her.
    const auto punch = [this]
    {
        StandAt({-1.6f, 0, -19.1f}, PlaceOf("Dough that trusts him") + vec3(0, 0.1f, 0));
        player.Press("Mouse/Left");
        Play(1);
        TakePicture("dough");
    };
    punch();
    punch();
    QuitAndComeBack();
    const float before = PlaceOf("Player").x;
    punch();
    // The punch began at x -1.6, so anything above -0.8 means that she was pushed at least 0.8
    // away from the dough.
    EXPECT_GT(PlaceOf("Player").x, -0.8f) << "it hits back; she stood at " << before;
    TalkTo("cook-cakwe");
    EXPECT_TRUE(IsOver("cakwe-4"));

    StandAt({-1.5f, 0, -19.1f}, PlaceOf("Front end"));
    Use(PlaceOf("Front end"), "Take this end");
    WalkTo({0, 0, -16}, 0.5f);
    WalkTo({0, 0, -4}, 0.5f);
    // Half a round is 12 looks, enough to see what follows her before she walks on to the other
    // end.
    Turn(0.5f);
    TakePicture("dragon");
    WalkTo({0, 0, 20.6f}, 0.5f);
    Listen();
    EXPECT_TRUE(IsOver("cakwe-6"));
    LookBack({0, 0, 18}, {3, 0.6f, 22});
    ExpectStandInCanteen("cakwe");
}

TEST_F(ShopTales, DoughIsAsRoundAsWhoeverTurns)
{
    ComeIn();
    TalkTo("cook-cilok");
    const SceneObject& paper = *World::FindObject("Recipes/On his back");
    // Both points are given in the paper's own space, so they stay right wherever the man stands
    // and whichever way he faces.
    StandAt(paper.ToWorld({0, 0, -1.1f}), paper.ToWorld({0, 0.85f, 0.3f}));
    TakePicture("recipe");
    player.Press("E");
    StandAt({-1.5f, 0, 9.9f}, PlaceOf("Round satay") + vec3(0, 0.4f, 0));
    Use(PlaceOf("Round satay") + vec3(0, 0.4f, 0), "Buy satay, for the paper");
    EXPECT_EQ(QuestManager::Instance()->GetQuestData("aci-1")->CurrentProgress, 2);
    Play(2);
    // Nothing turns her head between buying the satay and this check, so the paper must come into
    // view by itself. The same holds after the return below.
    EXPECT_TRUE(player.Sees("Take it off")) << "she looks at the ground";
    QuitAndComeBack();
    Play(2);
    TakePicture("recipe");
    EXPECT_TRUE(player.Sees("Take it off"));
    player.Press("E");
    TalkTo("cook-cilok");
    EXPECT_TRUE(IsOver("aci-1"));

    TalkTo("cook-cilok");
    TakePicture("dough");
    // Turning back spoils the dough, so rounds must follow each other in one direction. 1.2 and
    // 2.5 would add up to 3.7, yet the quest is still open after them; one more round makes 3.5 in
    // a row and ends it.
    Turn(1.2f);
    Turn(-0.3f);  // and it has corners again
    Turn(2.5f);
    EXPECT_FALSE(QuestManager::Instance()->IsQuestComplete("aci-9"));
    TakePicture("dough");
    Turn(1);
    Listen();
    EXPECT_TRUE(IsOver("aci-9"));
    LookBack({-1.6f, 0, 17.5f}, {-3.5f, 0.8f, 17.6f});
    ExpectStandInCanteen("cilok-cimol-cilor");
}

TEST_F(ShopTales, TheGoldenDragonTakesCoins)
{
    // Earlier quests are set as played before the scene loads, so that the street is built with
    // them done.
    HavePlayed("Story1-36");
    HavePlayed("piscok-8");
    ComeIn();
    TalkTo("penjual-jasuke");
    StandAt({6.2f, 0, -0.9f}, PlaceOf("Golden dragon") + vec3(0, 0.7f, 0));
    Use(PlaceOf("Golden dragon") + vec3(0, 0.7f, 0), "Ride the dragon");
    Watch("dragon", 5, 2);
    QuitAndComeBack();  // he still has her coin
    StandAt({6.2f, 0, -0.9f}, PlaceOf("Golden dragon") + vec3(0, 0.7f, 0));
    // She does not ride again after the return but goes straight for the scroll, which works only
    // if the first ride was kept.
    Use(PlaceOf("Tongue"), "Take the scroll");
    Watch("her-turn", 5, 2);
    TalkTo("penjual-jasuke");
    EXPECT_TRUE(IsOver("jasuke-1"));
    EXPECT_TRUE(FoodVendorManager::Instance()->IsVendorUnlocked(FoodVendorId::Jasuke));
    LookBack({0.4f, 0, 9.6f}, {3.5f, 2, 10});
}

TEST_F(ShopTales, AKiteDaresToFlyAndASeriousManLaughsAtHimself)
{
    HavePlayed("Story2-47");
    ComeIn();
    // Greeted too early, he answers with a saying. Once the respect is raised to 80, the same boy
    // can be talked to in earnest.
    Greet("mainan/bocil");
    EXPECT_TRUE(World::FindObject("mainan/bocil/Saying")->IsActive()) << "first her teachers have to like her";
    TakePicture("not-yet");
    RespectManager::Instance()->SetRespect(RespectType::Teacher, 80);
    TalkTo("mainan/bocil");
    player.Hold("Left Shift");
    const SceneObject& sky = *World::FindObject("View of the sky");
    // Up to six runs, each from the same place and at most 18 steps of 0.2 seconds, 3.6 in all.
    // Both loops stop as soon as the sky is shown, and W is let go after each run so that the next
    // one starts from rest. Shift stays down through the flight.
    for (int way = 0; way < 6 && !sky.IsActive(); ++way)
    {
        StandAt({0, 0, 3}, {0, 1.4f, 22});
        player.Hold("W");
        for (int step = 0; step < 18 && !sky.IsActive(); ++step)
            Play(0.2f);
        player.LetGo("W");
        TakePicture("kite");
    }
    Watch("flight", 5, 3);
    player.LetGo("Left Shift");
    Listen();
    EXPECT_TRUE(IsOver("mainan-1"));

    QuitAndComeBack();
    TalkTo("bapak-serius");
    // Each toy is taken at the same point, and the prompt tells them apart. She has to carry one
    // to him and press E before she fetches the next.
    for (const char* toy : {"Take the nose", "Take the cap", "Take the duck", "Take the mirror"})
    {
        StandAt({5.2f, 0, -0.3f}, {6.5f, 0.65f, -0.5f});
        Use({6.5f, 0.65f, -0.5f}, toy);
        StandAt({-2.3f, 0, -1.6f}, PlaceOf("bapak-serius") + vec3(0, 0.8f, 0));
        TakePicture("toy");
        player.Press("E");
        Play(0.5f);
    }
    Listen();
    EXPECT_TRUE(IsOver("mainan-10"));
    EXPECT_TRUE(ToyShopDataManager::Instance()->IsToyShopUnlocked());
    LookBack({-1.9f, 0, -2}, {-3.1f, 0.9f, -0.8f});
    LookBack({1.5f, 0, 0}, {7, 2.6f, 0});
}

TEST_F(ShopTales, WhoNodsIsNoddedAtAndGuarded)
{
    HavePlayed("Story1-36");
    ComeIn("City");
    TalkTo("bodyguard");
    // Three looks one way and three back bring the view to where it began, so several nods can
    // follow each other without her head drifting.
    const auto moveHead = [this](glm::vec2 way)
    {
        for (const float step : {1.0f, 1.0f, 1.0f, -1.0f, -1.0f, -1.0f})
        {
            player.Look(way * step);
            Play(0.1f);
        }
        Play(1.4f);
    };
    for (int nod = 0; nod < 4; ++nod)
        moveHead({0, -40});
    TakePicture("nod");
    // Four nods are not enough. The quest ends after the return, when she also shakes her head.
    EXPECT_FALSE(QuestManager::Instance()->IsQuestComplete("burger-1"));
    QuitAndComeBack("City");
    StandAt(World::FindObject("bodyguard")->ToWorld({0, 0, 1.5f}), PlaceOf("bodyguard") + vec3(0, 1.2f, 0));
    // Left, right, then 0, which centres the stick again so that it does not go on turning her
    // view.
    for (const float way : {-1.0f, 1.0f, 0.0f})
    {
        player.Push("Gamepad/Right Stick", {way, 0});
        Play(0.35f);
    }
    Listen();
    EXPECT_TRUE(IsOver("burger-1"));

    TalkTo("cook-burger");
    StandAt({4, 0, -13.2f}, PlaceOf("Last bottle"));
    Use(PlaceOf("Last bottle"), "Take the bottle");
    WalkTo({0, 0, -13.2f}, 0.5f);
    GoTo({-8, 0, -13.4f});
    TakePicture("escort");
    GoTo({-13.8f, 0, -22.6f});
    LookAt({-19, 1.4f, -22});
    player.Hold("W");
    Play(0.6f);
    player.LetGo("W");
    Watch("leaf", 4, 3);
    Listen();
    EXPECT_TRUE(IsOver("burger-9"));
    LookBack({-17, 0, -20.6f}, {-19.6f, 0.9f, -21.3f});
}
}  // namespace
