/*
 * Plays the opening chapter and two encounters with townspeople by pressing keys and clicking, and
 * checks quest progress, arrows, items and visible texts on the way. Steps common to these plays
 * sit in one fixture, and a second one adds the chores of the canteen and begins as a new game.
 * Many steps carry expectations of their own, and they lean on what the managers and the save hold
 * after the step before, so their order in a test is the order of the story. Restarts are put in
 * between to show that the story goes on from what was saved.
 */
#include "engine/render/Camera.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/extensions/TrashManager.h"
#include "game/inventory/Chest.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/map/MapScreenScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <filesystem>
#include <set>
#include <thread>

using glm::vec3;
using namespace std::chrono_literals;

namespace
{
/// The player does what the stories ask of her.
class Story : public PlayedGame
{
protected:
    void ComeIn(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
    }
    // What a test expects after this has to come through the restart. The scene is loaded anew, so
    // objects found before must be looked up again.
    void LeaveAndComeBack(const std::string& scene)
    {
        QuitAndStartAgain();
        ComeIn(scene);
    }

    void StandBehind(const std::string& standID)
    {
        // Both points are in the stand's own space, one unit back from its middle and then the
        // middle itself at the same height, so this holds however the stand is turned.
        const SceneObject& stand = *StandManager::Instance()->GetStand(standID)->object;
        StandAt(stand.ToWorld({0, 1, -1}), stand.ToWorld({0, 1, 0}));
    }

    /// Until nobody speaks any more. She always gives the first answer.
    void Listen()
    {
        // A talk needs a moment to open. If none does, the expectation fails here; the loop alone
        // would pass over it in silence.
        Play(0.3f);
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        // Even presses are E, to move the talk on, and odd ones are 1, for the first answer, so
        // the loop need not know which is wanted. At 0.2 seconds a press, 60 presses give a talk
        // 12 seconds; one that still runs then fails below and does not hang the test.
        for (int presses = 0; presses < 60 && GameInputManager::Instance()->IsInDialogueCutscene(); ++presses)
        {
            player.Press(presses % 2 ? "1" : "E");
            Play(0.2f);
        }
        EXPECT_FALSE(GameInputManager::Instance()->IsInDialogueCutscene());
    }
    // Waits up to 30 seconds for a walking person to stop, because the spot 1.3 units in front is
    // worked out from where that person stands at that moment.
    void GoTo(const std::string& person)
    {
        const auto& npc = *World::FindObject(person)->GetComponent<NPCControllerScript>();
        for (int second = 0; second < 30 && npc.GetState() == NPCMoveState::Walk; ++second)
            Play(1);
        Play(0.5f);
        StandAt(npc.object->ToWorld({0, 0.8f, 1.3f}), npc.object->ToWorld({0, 1.1f, 0}));
    }
    // Returns with the talk over, so the next step can start at once. To stay in the middle of a
    // talk, tests call GoTo and press E themselves.
    void TalkTo(const std::string& person)
    {
        const auto& npc = *World::FindObject(person)->GetComponent<NPCControllerScript>();
        for (int second = 0; second < 30 && !npc.IsInteractionShown(); ++second)
            Play(1);  // she has something else to do
        GoTo(person);
        EXPECT_TRUE(player.Sees("Talk")) << person;
        player.Press("E");
        Listen();
    }
    // Allows 20 seconds for the lesson to come and turns at most two pages. A lesson still open
    // after the second fails the last expectation.
    void ReadLesson()
    {
        for (int second = 0; second < 20 && !player.Sees("How to play"); ++second)
            Play(1);
        EXPECT_TRUE(player.Sees("How to play"));
        for (int pages = 0; pages < 2 && player.Sees("How to play"); ++pages)
        {
            player.Press("Return");
            Play(0.5f);
        }
        EXPECT_FALSE(player.Sees("How to play"));
    }

    void TakePrizes()
    {
        Play(2);
        EXPECT_TRUE(player.Sees("Hooray! All yours"));
        TakePicture("prizes");
        player.Press("Return");
        Play(0.5f);
        EXPECT_FALSE(player.Sees("Hooray! All yours"));
    }
};

/// What the first chapter asks of the player.
class StoryOfTheFirstChapter : public Story
{
protected:
    // The marks of a new game are set before the canteen is loaded, so that the scene already
    // starts with the tutorial unfinished and no quests.
    StoryOfTheFirstChapter()
    {
        OfflineDataManager::Instance()->isTutorialFinished = false;
        OfflineDataManager::Instance()->questDataList.clear();
        ComeIn("Canteen");
    }
    void Quit() { LeaveAndComeBack("Canteen"); }

    /// With what she holds, or with empty hands.
    void Use(vec3 feet, vec3 thing, const std::string& key = "E")
    {
        StandAt(feet, thing);
        player.Press(key);
        Play(0.5f);
    }

    // The arrow counts while its mark is shown and it is less than 1.3 units from the place in a
    // straight line, height included. Hanging 1 unit above a thing it passes, 1.5 above it does
    // not.
    static bool IsArrowOver(vec3 place)
    {
        const SceneObject* const arrow = World::FindObject("Story0/Arrow");
        return arrow->FindChild("Mark")->IsActive() && glm::distance(arrow->GetPosition(), place) < 1.3f;
    }

    void Serve()
    {
        StandBehind("stand-gorengan");
        player.Press("E");
        Play(3);
    }

    // The cup turns up some time after serving, so up to 20 seconds are allowed for it. She ends
    // with it in her hand, which UseBin relies on.
    void PickUpCup()
    {
        for (int second = 0; second < 20 && !TrashManager::Instance()->GetTrashGameobject(); ++second)
            Play(1);
        const vec3 cup = TrashManager::Instance()->GetTrashGameobject()->GetPosition();
        EXPECT_TRUE(IsArrowOver(cup));
        Use(cup + vec3(0, 0.8f, -0.8f), cup, "Mouse/Right");
    }
    void UseBin()
    {
        EXPECT_TRUE(IsArrowOver(bin));
        Use(bin + vec3(-1, 0.3f, 0.6f), bin);
    }

    void OpenPlan()
    {
        // From the plan at {5.9, 1.5, 4} her feet come to {4.4, 0.8, 4}, so she looks at it along
        // x.
        EXPECT_TRUE(IsArrowOver(plan));
        Use(plan - vec3(1.5f, 0.7f, 0), plan);
    }
    void OpenJuiceStand()
    {
        OpenPlan();
        TakePicture("5-plan");
        player.ClickOn("Upgrade");
        Play(0.3f);
        player.ClickOn("Buy it");
        Play(1.5f);
        TakePicture("6-mixer");
    }

    void BuyFruit()
    {
        const vec3 box = World::FindObject("Shop/Refills/Juice")->GetPosition() + vec3(0, 0.1f, 0);
        EXPECT_TRUE(IsArrowOver(box));
        Use({8.3f, 0.8f, -0.6f}, box);
    }

    static const SceneObject* FindFallenChair()
    {
        // The y of a chair's turned up vector is the cosine of its tilt: 1 when upright, 0 when
        // lying on its side. Below 0.9 it leans by more than about 26 degrees and counts as
        // fallen. Null means that no chair is left to set up, which ends the loops in the tests.
        for (const auto* chair : World::FindAll<ChairPickableScript>())
            if ((chair->object->GetRotation() * vec3(0, 1, 0)).y < 0.9f)
                return chair->object;
        return nullptr;
    }
    // Needs a fallen chair to exist. The first right click picks it up and the second puts it down
    // 0.8 further along x than the last, so that chairs do not land on one another: the first goes
    // to x -1.6, the next to -0.8. The place is kept by the fixture and so goes on counting after
    // a restart.
    void SetUpChair()
    {
        const vec3 chair = FindFallenChair()->GetPosition();
        Use(chair + vec3(0, 0.8f, 1.3f), chair + vec3(0, 0.1f, 0), "Mouse/Right");
        place.x += 0.8f;
        Use(place + vec3(0, 0.8f, 1.4f), place, "Mouse/Right");
    }

    // Finds the button by the slot it stands for, not by where it is on the screen, so the layout
    // may change. A button for slot 0 of these slots must exist.
    static glm::vec2 GetFirstPlace(ItemSlots& slots)
    {
        const auto buttons = World::FindAll<ItemSlotButton>();
        return (*std::ranges::find(buttons, ItemPlace{&slots, 0}, &ItemSlotButton::place))->object->GetPosition();
    }
    // The first click takes what lies in slot 0 of the bag and the second lays it into the hand,
    // so the fruit has to be in that slot.
    void TakeFruitOutOfBag()
    {
        player.Press("Tab");
        Play(0.5f);
        player.Click(GetFirstPlace(InventoryManager::Instance()->globalBag));
        player.Click(GetFirstPlace(InventoryManager::Instance()->hand));
        player.Press("Escape");
        Play(0.5f);
    }
    void FillJuice()
    {
        EXPECT_TRUE(IsArrowOver(StandManager::Instance()->GetStand("stand-blender")->object->ToWorld({0, 1.5f, 0})));
        StandBehind("stand-blender");
        player.Press("E");
        Play(1);
    }

    // Turns the sign over from whichever side it shows, so calling this twice closes the canteen
    // again.
    void TurnSign()
    {
        const vec3 sign = World::FindObject("Open sign")->ToWorld({0, -1, 0});
        Use(sign + vec3(0.9f, -1, -0.9f), sign);
    }
    // Gives up after 200 seconds without failing. Callers notice it by the Listen or the
    // expectations that come next.
    void ServeUntilTeacherSpeaks()
    {
        StandBehind("stand-gorengan");
        for (int second = 0; second < 200 && !GameInputManager::Instance()->IsInDialogueCutscene(); ++second)
        {
            player.Press("E");
            Play(1);
        }
    }

    // The arrow checks and the places to stand are both worked out from these, so they have to
    // match where the scene puts the bin and the plan.
    const vec3 bin{5.6f, 0.5f, -2.8f}, plan{5.9f, 1.5f, 4};
    vec3 place{-2.4f, 0, 0.8f};  // of the last chair that she has set up
};

TEST_F(StoryOfTheFirstChapter, IsPlayedByWhoeverDoesAsSheIsTold)
{
    TakePicture("0-new-game");
    EXPECT_FALSE(player.Sees("Open the canteen"));
    TalkTo("sari");
    Play(1);
    TakePicture("1-one-small-pupil");
    ReadLesson();
    EXPECT_TRUE(IsArrowOver({0.2f, 1.5f, 3.6f}));
    Serve();
    TakePicture("2-fourteen-coins");
    EXPECT_TRUE(IsOver("Story0-2"));

    ReadLesson();
    PickUpCup();
    UseBin();
    EXPECT_TRUE(IsOver("Story0-3"));

    TalkTo("sari");
    ReadLesson();
    OpenJuiceStand();
    TalkTo("sari");  // as soon as she has pulled the plug
    ReadLesson();
    BuyFruit();
    EXPECT_TRUE(IsOver("Story0-8"));

    ReadLesson();
    TakePicture("9-chairs");
    // Ends once the search finds no leaning chair, so each turn must leave one more upright.
    while (FindFallenChair())
        SetUpChair();
    Play(1);
    TakePicture("9-cat");
    EXPECT_TRUE(IsOver("Story0-9"));
    // The cat has to be between 0.2 and 0.4 units from the chair set up last, so this depends on
    // the place that SetUpChair leaves behind.
    EXPECT_NEAR(glm::distance(World::FindObject("Furniture/Cat")->GetPosition(), place), 0.3f, 0.1f);

    TalkTo("sari");
    ReadLesson();
    TakeFruitOutOfBag();
    FillJuice();
    EXPECT_TRUE(IsOver("Story0-11"));

    TalkTo("sari");
    TakePrizes();
    ReadLesson();
    // The tutorial ends with the prizes and their lesson, while the chapter itself goes on with
    // the sign and the teacher.
    EXPECT_FALSE(QuestManager::Instance()->isInTutorial);
    TurnSign();
    EXPECT_TRUE(IsOver("Story0-13"));
    Play(4);
    TakePicture("13-the-whole-school");
    const auto school = World::FindAll<CustomerScript>();
    EXPECT_GT(school.size(), 6);
    EXPECT_TRUE(Camera::IsInView(school.back()->object->GetPosition()));

    ServeUntilTeacherSpeaks();
    TakePicture("14-nine-out-of-ten");
    Listen();
    EXPECT_TRUE(IsOver("Story0-14"));
    EXPECT_TRUE(MapScreenScript::HasMarker());  // of what comes next in town
    Play(30);
    EXPECT_FALSE(World::FindObject("sari")->IsActive());
    EXPECT_FALSE(World::FindObject("guru")->IsActive());
}

// Each restart falls where something is half done, and the step after it must find the story ready
// to go on. TalkTo and ReadLesson come again where a talk or a lesson was cut off.
TEST_F(StoryOfTheFirstChapter, WaitsForWhoeverRunsOffQuitsAndLosesThings)
{
    WalkTo({-3.4f, 1, -14}, 1);
    EXPECT_FALSE(player.Sees("School"));  // she stays here today
    player.Press("Space");
    Quit();
    GoTo("sari");
    player.Press("E");
    Play(0.5f);
    Quit();  // in the middle of what she says
    TalkTo("sari");
    Quit();  // while the first customer comes
    TalkTo("sari");
    ReadLesson();
    Serve();
    Quit();  // while he counts his coins

    PickUpCup();
    Quit();
    ItemSlots& hand = InventoryManager::Instance()->hand;
    // The cup goes into the chest and not into the bin, and the quest must still end, or she would
    // be stuck with nothing to throw away.
    World::Find<Chest>()->slots.SetItem(0, hand.GetItemRuntime(0)->ItemData, "", ItemSource::System);
    hand.SetItem(0, nullptr, "", ItemSource::System);
    Play(0.2f);
    EXPECT_TRUE(IsOver("Story0-3"));  // nobody will find it there

    TalkTo("sari");
    ReadLesson();
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 814);  // as older versions let her
    Quit();
    OpenPlan();
    player.ClickOn("Fritters");
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Finish the lesson first"));  // the money is not for them
    player.ClickOn("Meatballs");
    Play(0.2f);
    player.ClickOn("Lp 200 for 5 minutes");  // nor for wages
    player.Press("Escape");
    Play(0.5f);
    OpenJuiceStand();
    Quit();  // while the mixer runs

    TalkTo("sari");
    ReadLesson();
    // With an empty purse, and after a restart, BuyFruit must still lead on to the lesson and the
    // chairs.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 0);
    Quit();
    BuyFruit();
    ReadLesson();
    SetUpChair();
    Quit();
    while (FindFallenChair())
        SetUpChair();
    Play(0.5f);
    EXPECT_TRUE(IsOver("Story0-9"));

    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // Two ways of having no fruit in the bag are told apart. When it is simply gone, the bag must
    // be filled again. When some lies in the chest, the bag must stay without it and the arrow
    // must lead to the chest.
    bag.DestroyItem("item-stock-blender");
    TalkTo("sari");
    ReadLesson();
    Play(1);
    EXPECT_TRUE(bag.HasItem("item-stock-blender"));  // others have some for her
    // Slot 1, since the cup was laid into slot 0 earlier.
    World::Find<Chest>()->slots.SetItem(1, bag.GetItemRuntime(0)->ItemData, "", ItemSource::System);
    bag.DestroyItem("item-stock-blender");
    Play(1);
    EXPECT_TRUE(IsArrowOver(World::Find<Chest>()->object->GetPosition()));
    EXPECT_FALSE(bag.HasItem("item-stock-blender"));
    Quit();
    Hold("item-stock-blender");
    Play(1);
    FillJuice();

    TalkTo("sari");
    TakePrizes();
    Quit();
    TurnSign();
    Play(1);
    TurnSign();  // closed again
    Quit();
    ServeUntilTeacherSpeaks();
    EXPECT_TRUE(OfflineDataManager::Instance()->isBrellineOpen);  // by herself, for she is hungry
    Quit();
    EXPECT_TRUE(IsOver("Story0-14"));
}

TEST_F(StoryOfTheFirstChapter, GoesOnIfThePowerFailsWhileShePays)
{
    TalkTo("sari");
    ReadLesson();
    Serve();
    PickUpCup();
    UseBin();
    TalkTo("sari");
    ReadLesson();
    OpenPlan();
    player.ClickOn("Upgrade");
    Play(0.3f);
    // These sleeps take real time, not played time, so that writing to disk can go on while no
    // frame is played.
    std::this_thread::sleep_for(300ms);  // all has been written
    player.ClickOn("Buy it");
    std::this_thread::sleep_for(100ms);  // only the first of what follows
    // The save is copied aside while the purchase may be half written, and put back after EndRun,
    // so that nothing the ending run writes can replace it. The new run then starts from that
    // early state.
    const std::string save = userFolder.path + "/BrellineMobile3.json", left = save + ".left";
    std::filesystem::copy_file(save, left);
    Loop::EndRun();
    std::filesystem::rename(left, save);
    GameInit::Init();
    ComeIn("Canteen");
    // Either outcome is fine as long as its parts agree. If the purchase was caught, the stand is
    // open, less than 1000 is left and the quest is over; if not, none of these holds.
    const bool isOpen = StandManager::Instance()->GetStand("stand-blender")->IsUnlocked();
    EXPECT_EQ(isOpen, GameManager::Instance()->GetCurrency(CurrencyType::Lp) < 1000);
    EXPECT_EQ(isOpen, IsOver("Story0-5"));
}

TEST_F(StoryOfTheFirstChapter, ExplainsNoLitterToWhoeverHasPickedItUp)
{
    TalkTo("sari");
    ReadLesson();
    Serve();
    PickUpCup();
    UseBin();
    EXPECT_TRUE(IsOver("Story0-3"));
    // ReadLesson is left out after serving, so the lesson on litter has not been closed by her.
    // Six seconds later it must not be there, for the cup is already in the bin.
    Play(6);
    EXPECT_FALSE(player.Sees("How to play"));
}

TEST_F(Story, TheMusicianFindsWork)
{
    ComeIn("School");
    GoTo("cook-gorengan");
    TakePicture("gorengan-1");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Raise your canteen level first"));

    PopularityRankManager::Instance()->AddRating(2000, false, false);
    Play(6);
    player.Press("Return");  // new quests
    Play(0.5f);
    TalkTo("cook-gorengan");
    EXPECT_TRUE(IsOver("gorengan-1"));
    TalkTo("cook-gorengan");
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("gorengan-2"));

    // Offers one portion. The third one completes the quest, and it is given after a restart, so
    // the first two have to be remembered.
    const auto give = [this]
    {
        Hold("item-fritters");
        GoTo("cook-gorengan");
        player.Press("E");
        Play(0.5f);
    };
    // A chair is not what he asked for, so it must stay in her hand.
    Hold("item-chair");
    GoTo("cook-gorengan");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(HoldsSomething());
    give();
    give();
    EXPECT_FALSE(HoldsSomething());
    TakePicture("gorengan-2");

    LeaveAndComeBack("School");
    give();
    EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete("gorengan-2"));
    TalkTo("cook-gorengan");
    EXPECT_TRUE(IsOver("gorengan-2"));
    GoTo("cook-gorengan");
    player.Press("E");
    Play(2.5f);
    TakePicture("gorengan-3-staged");
    // Five presses within a second must not end the staged talk, because Listen expects it to be
    // still open.
    for (int presses = 0; presses < 5; ++presses)
    {
        player.Press(presses % 2 ? "1" : "E");
        Play(0.2f);
    }
    TakePicture("gorengan-3-silent");
    Listen();
    TakePrizes();
    EXPECT_TRUE(IsOver("gorengan-3"));
    EXPECT_FALSE(World::FindObject("cook-gorengan")->IsActive());

    LeaveAndComeBack("Canteen");
    EXPECT_TRUE(StandManager::Instance()->GetStand("stand-gorengan")->isStaffUnlocked);
}

TEST_F(Story, PeopleChatAsOftenAsSheLikes)
{
    ComeIn("City");
    // A set, so a line heard twice counts once. Labels such as the 17 letters and spaces of
    // "Parking Attendant" fall under the limit of 30, and three talks must bring at least two
    // different longer lines.
    std::set<std::string> heard;
    for (int talks = 0; talks < 3; ++talks)
    {
        GoTo("tukang-parkir");
        player.Press("E");
        Play(0.3f);
        EXPECT_TRUE(player.Sees("Parking Attendant"));
        TakePicture("chat");
        for (const std::string& text : player.ReadAll())
            heard.insert(text);
        Listen();
        Play(1);
    }
    EXPECT_GE(std::ranges::count_if(heard, [](const std::string& text) { return text.size() > 30; }), 2);
}
}  // namespace
