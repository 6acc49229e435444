/*
 * Plays parts of the town by touch, with the game set to Indonesian. The tests check two kinds of
 * things: that touches reach the right target, also when a thumb went down during loading, and
 * that boss plates and visitors' wishes are not hidden behind the touch buttons. Most tests place
 * the player directly before the thing in question and then tap on the prompt by its words. Save
 * data that a scene depends on is set before that scene is loaded.
 */
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Plate.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/player/input/TouchButton.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/BossFight.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/game/player/PhoneGame.h"

using glm::vec2;
using glm::vec3;

namespace
{
/// The player has two thumbs, and reads Indonesian.
class TownOnPhone : public PhoneGame
{
protected:
    TownOnPhone() { OfflineDataManager::Instance()->SetLanguageUsed(Language::Indonesia); }

    void Stand(const std::string& scene, vec3 feet, vec3 before)
    {
        LoadScene(scene);
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        StandAt(feet, before);
    }
    void Tap(const std::string& piece)
    {
        player.TapOn(piece);
        Play(0.8f);
    }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
};

TEST_F(TownOnPhone, LeavesRoomToJumpBesideLongPrompts)
{
    Stand("Street", {-10.5f, 0, 3.9f}, {-10.5f, 0.8f, 5.4f});
    // Exactly the price of the drink, so a touch that wrongly reaches the prompt shows as 0
    // instead of 100.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 100);
    ASSERT_TRUE(player.Sees("Minum jamu pahit"));
    // 60 pixels left of the button's middle, on the side where a long prompt would reach into it.
    const vec2 edgeOfJump = vec2(World::FindObject("Jump")->GetPosition()) - vec2(60, 0);
    player.Touch(1, edgeOfJump);
    Play(0.1f);
    EXPECT_TRUE(Input::IsPressed("Jump"));
    player.Lift(1, edgeOfJump);
    // The money is checked a second after the thumb is lifted, so a prompt that answers only to
    // the release would be noticed too.
    Play(1);
    EXPECT_EQ(GetMoney(), 100);

    Tap("Minum jamu pahit");
    EXPECT_EQ(GetMoney(), 0);
}

TEST_F(TownOnPhone, LetsHerWalkOnWithAThumbThatWasDownInTheDark)
{
    LoadScene("Street");
    Play(0.5f);
    const vec2 ahead = vec2(World::FindObject("Movement")->GetPosition()) + vec2(0, 96);
    SceneLoadManager::Instance()->LoadScene("School", /*teleportOnArrival*/ true);
    // The thumb goes down while the scene is still loading and stays down until the end. The new
    // scene has to take up this touch without a new one, or the direction would be zero.
    Play(1);
    player.Touch(1, ahead);
    while (SceneLoadManager::IsInLoading())
        PlayFrame();
    Play(2);
    EXPECT_EQ(Input::GetDirection("Movement"), vec2(0, 1));
    player.Lift(1, ahead);
}

TEST_F(TownOnPhone, TellsItsStoriesToHerThumbs)
{
    Stand("Street", {-3.7f, 0, -2.4f}, {-4.1f, 1, -3.7f});
    for (const char* prompt : {"Ngobrol", "Salaman"})
    {
        Tap(prompt);
        Play(5);  // he may trip before he speaks
        // The skip button is there as long as the story runs. An answer has to be tapped itself,
        // whereas plain lines go on with a tap anywhere.
        while (player.Sees("Lewati"))
            Tap(player.Sees("Semoga berhasil!") ? "Semoga berhasil!" : "Anywhere");
    }
    EXPECT_TRUE(IsOver("telor-1"));
}

TEST_F(TownOnPhone, ShowsBetweenHerThumbsWhomSheFights)
{
    LoadScene("Playground");
    for (const std::string fight : {"Stranger", "HitapAndMeon"})
    {
        SCOPED_TRACE(fight);
        SceneObject* const there = World::Instantiate(*World::GetTemplate("story/fights/" + fight));
        PlayFrame();
        there->GetComponent<BossFight>()->StartBossFight();
        Play(1);
        for (const Plate* boss : there->GetComponentsInChildren<Plate>())
            for (const TouchButton* button : World::FindAll<TouchButton>())
            {
                // Two boxes are apart if their middles differ by at least half the sum of their
                // sizes on one axis. A plate 300 wide and a button 100 wide are clear from 200 on,
                // even at the same height.
                const vec2 way = abs(vec2(boss->object->GetPosition() - button->object->GetPosition()));
                EXPECT_TRUE(any(greaterThanEqual(way, (boss->GetSize() + button->GetSize()) / 2.0f)))
                    << boss->object->name << " covers " << button->object->name;
            }
        World::Destroy(there);
    }
}

/// Even if she has something in her hand, which brings more buttons.
TEST_F(TownOnPhone, ShowsBesideHerThumbsWhatVisitorsWish)
{
    OfflineDataManager::Instance()->oneTimePopUpShown = {static_cast<int>(OneTimePopUpType::Events)};
    OfflineDataManager::Instance()->isBrellineOpen = true;
    // Has to be saved before the scene is loaded, so that the visitor is there when the canteen
    // opens.
    OfflineDataManager::Instance()->SaveSceneActiveEvents("Canteen", {"pet-food"});
    LoadScene("Canteen");
    Play(0.5f);
    World::FindObject("People")->SetActive(false);
    const SceneObject& pupil = *World::FindObject("murid-hewan");
    // Spares the walk, so the place in front of the pupil can be worked out right away.
    pupil.GetComponent<NPCControllerScript>()->ArriveNow();
    StandAt(pupil.ToWorld({0, 0, 1.4f}), pupil.ToWorld({0, 1, 0}));
    Tap("Ngobrol");
    while (player.Sees("Lewati"))
        Tap(player.Sees("Answers") ? "1" : "Anywhere");
    Hold("item-pet-food");
    Play(1);

    const Canvas& wish = *pupil.FindChild("Wish")->GetComponent<Canvas>();
    // Goes from the board to the world, then to a fraction of the picture, and at last to pixels,
    // the unit in which the buttons are placed.
    const auto toPixel = [&](vec2 corner)
    {
        const vec3 place = wish.GetBoardPlace() * glm::vec4(corner, 0, 1);
        return vec2(Camera::GetActive()->ToPicture(place)) * vec2(Screens::GetPixels());
    };
    // The board counts y downwards and the screen upwards, so the board's lower left corner, with
    // the full height as y, gives the low end.
    const vec2 low = toPixel({0, wish.size.y}), high = toPixel({wish.size.x, 0});
    for (const TouchButton* button : World::FindAll<TouchButton>())
    {
        const vec2 middle = button->object->GetPosition(), half = button->GetSize() / 2.0f;
        // A button is clear if it ends before the wish or starts behind it on either axis. With a
        // wish from (400, 300) to (700, 500), a button of size 100 at (800, 400) starts at x = 750
        // and passes.
        EXPECT_TRUE(any(lessThan(middle + half, low)) || any(greaterThan(middle - half, high)))
            << button->object->name << " covers the wish";
    }
    Tap("Kasih");
    EXPECT_FALSE(HoldsSomething());
}

TEST_F(TownOnPhone, LetsHerOutOfFilmsAndScreens)
{
    HavePlayed("telor-4");  // a cart with staff, whom films pay
    Stand("Canteen", {4.4f, 0.8f, 4}, {5.9f, 1.5f, 4});
    Tap("Pelajari rencananya");
    Tap("Film");
    // The film silences the music of the day, so hearing it again at the end shows that the film
    // has really been left.
    EXPECT_FALSE(player.Hears("Day BGM"));
    Tap("Leave");
    EXPECT_TRUE(player.Sees("Tidak nonton, tidak dapat!"));
    Tap("Close");
    EXPECT_TRUE(player.Sees("Pelajari rencananya"));
    EXPECT_TRUE(player.Hears("Day BGM"));
}

TEST_F(TownOnPhone, LetsHerPutTheRodAway)
{
    OfflineDataManager::Instance()->oneTimePopUpShown = {static_cast<int>(OneTimePopUpType::FishingMinigame)};
    Stand("Village", {13, 0.2f, -8.75f}, {13.5f, 0, -5.5f});
    Tap("Mancing");
    Play(3.5f);
    EXPECT_TRUE(player.Sees("Tarik!"));
    Tap("Give up");
    Play(3.5f);
    EXPECT_TRUE(player.Sees("Belum dapat ikan"));
    // The prompt has to be back, so that giving up does not end fishing for good.
    EXPECT_TRUE(player.Sees("Mancing"));
}
}  // namespace
