/*
 * Plays small errands from start to thanks: someone asks, the player does the deed with keys and
 * clicks, and the giver pays on her return. The errand lives in the save's list, where the helpers
 * look at the first entry, so the tests have one errand on it at a time. Whether it is done has to
 * be asked before the thanks, which empty the list. Some tests write errands, progress or the time
 * of day directly, to reach moments that would take long to play.
 */
#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/PicturesFolder.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/ui/Screens.h"
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/world/Pedestrian.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cmath>
#include <thread>
#include <utility>

namespace
{
/// What people in the food street and in the city ask for.
class StreetErrands : public PlayedGame
{
protected:
    // Loading a scene again does not start a new run, so an errand taken in one scene can be
    // carried out in another. Tests that need passers-by switch them on again afterwards.
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
        if (SceneObject* const people = World::FindObject("People"))
            people->SetActive(false);  // they would stand in the way
    }
    // Asking with no errand taken throws, because at() checks the range, so a missing errand does
    // not pass for an unfinished one.
    static bool IsDone() { return OfflineDataManager::Instance()->miniQuestList.at(0).Progress.at(0) == 1; }
    // The money is read before the talk, as the talk itself pays. The sum must match exactly and
    // the errand must leave the list.
    void ExpectThanks(const std::string& giver, float money)
    {
        const float before = OfflineDataManager::Instance()->money;
        TalkTo(giver);
        EXPECT_EQ(OfflineDataManager::Instance()->money, before + money);
        EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
    }
};

TEST_F(StreetErrands, AToothIsThrownOntoTheRoofAsOftenAsItTakes)
{
    ComeTo("Street");
    TalkTo("mini-tooth/pencicip-sd", "2");
    // The first throw goes to the side with negative x and costs her the tooth without finishing
    // the errand. Talking again must give her another, and that one is thrown to the other side,
    // at a point 5.5 up.
    StandAt({0.5f, 0, 8}, {-8, 1, 8});
    player.Press("G");  // far away from the bakery
    Play(2);
    EXPECT_FALSE(HasOnHer("item-tooth"));
    EXPECT_FALSE(IsDone());

    ComeTo("Street");
    TalkTo("mini-tooth/pencicip-sd");
    EXPECT_TRUE(HasOnHer("item-tooth"));
    StandAt({0.5f, 0, 8}, {5, 5.5f, 8});
    player.Press("G");
    Play(3);
    TakePicture("tooth");
    HearOut();
    EXPECT_TRUE(IsDone());
    ExpectThanks("mini-tooth/pencicip-sd", 20);
    EXPECT_TRUE(HasOnHer("item-chocolate"));
}

/// He follows her, and soon the sun is high enough.
TEST_F(StreetErrands, AShadowIsFoundInTheSun)
{
    ComeTo("Street");
    Play(6);
    TakePicture("shadow-hides");
    DayNightManager::Instance()->timeOfDay = 6.2f;
    const glm::vec3 boy = World::FindObject("bocil")->GetPosition();
    // copysign gives the 1.3 the sign of the boy's x, so she stands nearer to the middle of the
    // street on either side: for a boy at x 4 she is at 2.7, for one at -4 at -2.7.
    StandAt(boy - glm::vec3(std::copysign(1.3f, boy.x), 0, 0), boy);  // from the street, for he may face a wall
    Use(boy + glm::vec3(0, 1, 0), "Talk");
    Play(0.5f);
    HearOut();
    Play(3);
    TakePicture("shadow-searches");
    EXPECT_FALSE(IsDone());
    StandAt({-9, 0, 0.5f}, {-5, 1, 0.5f});
    DayNightManager::Instance()->timeOfDay = 11;
    Play(8);
    TakePicture("shadow-found");
    // Height is dropped before normalising, so the dot product is the cosine of the angle seen
    // from above. Below 0.7 either way, the camera looks at least about 45 degrees across the
    // sunlight, and the boy does not cover his own shadow.
    const auto getFlatWay = [](const SceneObject& from)
    { return glm::normalize(glm::vec2(from.GetForward().x, from.GetForward().z)); };
    EXPECT_LT(std::abs(glm::dot(getFlatWay(*Camera::GetActive()->object), getFlatWay(*World::FindObject("Sun")))), 0.7f)
        << "he stands before his shadow";
    HearOut();
    EXPECT_TRUE(IsDone());
    TakePicture("shadow-happy");
    ExpectThanks("bocil", 20);
    Play(6);
    TakePicture("shadow-gone-again");
}

TEST_F(StreetErrands, NightfallCutsNobodyShort)
{
    ComeTo("Street");
    // The clock stands just short of 18 when the talk begins. Four seconds later the talk must
    // still be open, and after it the errand must have been taken.
    DayNightManager::Instance()->timeOfDay = 17.96f;
    Greet("bocil");
    Play(4);
    EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
    HearOut();
    EXPECT_FALSE(OfflineDataManager::Instance()->miniQuestList.empty());
}

TEST_F(StreetErrands, WhoHasAStoryByNowStillSaysThankYou)
{
    HavePlayed("Story2-47");
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.brellineTotalRating = 3e6f;
    // The errand is put on the list with nothing done yet, before the scene is loaded, so the boy
    // is there with it from the start.
    save.miniQuestList = {{"mini-shadow", "bocil", {0}, {1}}};
    ComeTo("Street");
    const SceneObject& boy = *World::FindObject("mainan/bocil");
    ASSERT_TRUE(boy.IsActive());
    const auto standAway = [&](float metres)
    {
        StandAt(boy.ToWorld({0, 0, metres}), boy.ToWorld({0, 1, 0}));
        Play(0.5f);
    };
    // Coming near changes nothing while the errand is unfinished. She then goes 5 away and, with
    // the progress set, comes near once more; the thanks must follow without a key being pressed.
    standAway(1.4f);
    EXPECT_FALSE(save.miniQuestList.empty());
    standAway(5);
    save.miniQuestList.at(0).Progress = {1};
    standAway(1.4f);
    TakePicture("shadow-thanks-in-passing");
    EXPECT_TRUE(save.miniQuestList.empty());
}

/// He does not stop for a talk, nor for anything else.
TEST_F(StreetErrands, ASandalIsSwappedAndThenAManWalksStraightOn)
{
    ComeTo("City");
    TakePicture("sandals-round");
    TalkTo("bapak-muter");
    ComeTo("Warnet");
    StandAt({-1.2f, 0, -2.9f}, {-1.2f, 0, -4.3f});
    TakePicture("sandals-row");
    Use({-1.2f, 0, -4.3f}, "Swap");
    HearOut();
    EXPECT_TRUE(IsDone());
    EXPECT_FALSE(HasOnHer("item-slipper"));
    TakePicture("sandals-swapped");

    ComeTo("City");
    ExpectThanks("bapak-muter", 70);
    // ComeTo has switched the passers-by off, and the walk is to be seen with them in the street.
    World::FindObject("People")->SetActive(true);
    const SceneObject& man = *World::FindObject("bapak-muter");
    const glm::vec3 before = man.GetPosition();
    // She is put beside him again at each moment, since he keeps moving. The eight moments last
    // 9.6 seconds, in which he must get more than 5 away.
    for (int moment = 1; moment <= 8; ++moment)
    {
        StandAt(man.ToWorld({2.6f, 0, -1}), man.ToWorld({0, 1, 0.5f}));
        TakePicture("sandals-straight-" + std::to_string(moment));
        Play(1.2f);
    }
    EXPECT_GT(glm::distance(man.GetPosition(), before), 5);
    // Taken where the walk has brought him, so that the distance below measures just the way back
    // after he is turned.
    const glm::vec3 wall = man.GetPosition();
    StandAt(man.ToWorld({1.2f, 0, -0.6f}), man.ToWorld({0, 1, 0}));
    Use(man.ToWorld({0, 1, 0}), "Turn him round");
    Play(3);
    TakePicture("sandals-turned");
    EXPECT_GT(glm::distance(man.GetPosition(), wall), 2);
}

/// What she passes on is not what she was told, and it is there before her.
TEST_F(StreetErrands, AMessageGetsMixedUpOnTheWay)
{
    HavePlayed("Story2-47");
    ComeTo("School");
    TakePicture("mat-ladnes");
    TalkTo("ladnes", "2");
    ComeTo("Village");
    const SceneObject& grandpa = *World::FindObject("kakek-ladnes");
    StandAt(grandpa.ToWorld({0, 0, 1.4f}), grandpa.ToWorld({0, 1, 0}));
    TakePicture("mat-grandpa");
    player.Press("E");
    Play(1);
    player.Press("E");
    player.Press("2");
    HearOut();
    EXPECT_TRUE(IsDone());

    // The mixed-up message has to last through a restart and then through the thanks as well, so
    // the hats are looked for twice.
    StartAgain();
    ComeTo("School");
    StandAt({22, 0, -18}, {25, 1, -18});
    TakePicture("mat-hats");
    EXPECT_TRUE(World::FindObject("Grandpa/hats")->IsActive());
    EXPECT_FALSE(World::FindObject("Grandpa/rat")->IsActive());
    ExpectThanks("ladnes", 80);
    EXPECT_TRUE(World::FindObject("Grandpa/hats")->IsActive());
}

/// They are saved beside the game.
TEST_F(StreetErrands, AThumbGetsOntoTheFrontPage)
{
    // The folder, the screen size and the window outlive this test, so they are put back further
    // down. The function holds on to this fixture and must not be left in place after it.
    PicturesFolder::get = [this] { return userFolder.path; };
    Screens::SetPixels({960, 540});
    HavePlayed("Story2-47");
    ComeTo("City");
    TalkTo("sarah");
    StandAt({0, 0, 4}, {0, 2, 12});
    ASSERT_TRUE(GameWindow::Open({.size = Screens::GetPixels(), .isHidden = true}));
    player.Press("P");
    Play(0.3f);
    const SceneObject& thumb = *World::FindObject("Thumb/In the corner");
    float size = 0;
    for (int photos = 1; photos <= 3; ++photos)
    {
        EXPECT_TRUE(thumb.IsActive());
        // exchange hands back the old size and stores the new one, so each photo is compared with
        // the one before: the first has to be larger than 0, the second larger than the first.
        EXPECT_GT(thumb.GetLocalScale().x, std::exchange(size, thumb.GetLocalScale().x));
        player.Press("Mouse/Left");
        // The progress goes up some time after the click. Frames are played with 5 milliseconds of
        // real time between them, so 2000 tries wait at least 10 seconds before giving up.
        for (int tries = 0; tries < 2000 && OfflineDataManager::Instance()->miniQuestList[0].Progress[0] < photos;
             ++tries)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            PlayFrame();
        }
        Play(1);
    }
    EXPECT_FALSE(thumb.IsActive());
    player.Press("Escape");
    Play(0.5f);
    // Closed while the window is still there, and the window after it.
    Picture::Close();
    GameWindow::Close();
    PicturesFolder::get = PicturesFolder::Find;
    Screens::SetPixels({1920, 1080});

    ExpectThanks("sarah", 60);
    Play(2);
    World::FindObject("People")->SetActive(true);
    StandAt({0, 0, 4}, {0, 1, 8});
    Play(12);
    TakePicture("front-page");
    const auto reads = [](const Pedestrian* one)
    { return one && one->object->GetComponent<PersonView>()->GetHeldThing().model; };
    EXPECT_TRUE(std::ranges::any_of(Pedestrian::GetRunning(), reads));
}

TEST_F(StreetErrands, WhoeverGivesOneUpFindsEverybodyAsBefore)
{
    ComeTo("City");
    MiniQuestManager::Instance()->AddMiniQuest("mini-photos", "sarah");
    player.Press("P");
    Play(0.5f);
    const SceneObject& thumb = *World::FindObject("Thumb/In the corner");
    // Asks for the thumb's own switch. After Escape something above it may be hidden, and IsActive
    // would then say no whether or not the errand had been given up.
    EXPECT_TRUE(thumb.IsActiveSelf());
    player.Press("Escape");
    Play(0.5f);
    MiniQuestManager::Instance()->AbandonMiniQuest("mini-photos");
    EXPECT_FALSE(thumb.IsActiveSelf());

    ComeTo("Street");
    DayNightManager::Instance()->timeOfDay = 17.3f;  // there is hardly any sun left to find a shadow in
    MiniQuestManager::Instance()->AddMiniQuest("mini-shadow", "bocil");
    const SceneObject& boy = *World::FindObject("bocil");
    StandAt(boy.ToWorld({0, 0, 1.2f}), boy.ToWorld({0, 1, 0}));
    Play(4);
    constexpr int deeds = 3;  // among its machines
    auto& animator = *boy.GetComponent<Animator>();
    // He must be kneeling before the errand is given up, or the check after it would prove
    // nothing.
    EXPECT_EQ(animator.GetState(deeds), "kneel");
    MiniQuestManager::Instance()->AbandonMiniQuest("mini-shadow");
    Play(1);
    EXPECT_NE(animator.GetState(deeds), "kneel");
}
}  // namespace
