#include "engine/platform/GameWindow.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cstdlib>
#include <set>

using glm::vec3;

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
    void LeaveAndComeBack(const std::string& scene)
    {
        GameWindow::closeRequested.Raise();
        StartAgain();
        ComeIn(scene);
    }

    void Stand(vec3 feet, vec3 lookAt)
    {
        PlayerScript::Instance()->TeleportPlayer(feet, {}, /*applyRotation*/ false, /*snapToGround*/ true);
        Play(0.3f);
        LookAt(lookAt);
        Play(0.2f);
    }

    void StandBehind(const std::string& standID)
    {
        const SceneObject& stand = *StandManager::Instance()->GetStand(standID)->object;
        Stand(stand.ToWorld({0, 1, -1}), stand.ToWorld({0, 1, 0}));
    }

    /// Until nobody speaks any more. She always gives the first answer.
    void Listen()
    {
        Play(0.3f);
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        for (int presses = 0; presses < 60 && GameInputManager::Instance()->IsInDialogueCutscene(); ++presses)
        {
            player.Press(presses % 2 ? "1" : "E");
            Play(0.2f);
        }
        EXPECT_FALSE(GameInputManager::Instance()->IsInDialogueCutscene());
    }
    void GoTo(const std::string& person)
    {
        const auto& npc = *World::FindObject(person)->GetComponent<NPCControllerScript>();
        for (int second = 0; second < 30 && npc.GetState() == NPCMoveState::Walk; ++second)
            Play(1);
        Play(0.5f);
        Stand(npc.object->ToWorld({0, 0.8f, 1.3f}), npc.object->ToWorld({0, 1.1f, 0}));
    }
    void TalkTo(const std::string& person)
    {
        GoTo(person);
        EXPECT_TRUE(player.Sees("Talk")) << person;
        player.Press("E");
        Listen();
    }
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
        SavePictureIfAsked("prizes");
        player.Press("Return");
        Play(0.5f);
        EXPECT_FALSE(player.Sees("Hooray! All yours"));
    }

    // What the first day asks for.
    void BeginNewGame()
    {
        OfflineDataManager::Instance()->isTutorialFinished = false;
        OfflineDataManager::Instance()->questDataList.clear();
        ComeIn("Canteen");
    }
    void TakeCup()
    {
        const vec3 cup = TrashManager::Instance()->GetTrashGameobject()->GetPosition();
        Stand(cup + vec3(0, 0.8f, -0.8f), cup);
        player.Press("Mouse/Right");
        Play(0.5f);
    }
    void OpenJuiceStand()
    {
        Stand({4.4f, 0.8f, 4}, {5.9f, 1.5f, 4});
        player.Press("E");
        Play(0.5f);
        SavePictureIfAsked("05-plan");
        player.ClickOn("Upgrade");  // it is the juice stand
        Play(0.3f);
        player.ClickOn("Buy it");
        Play(0.5f);
    }
    void BuyFruit()
    {
        Stand({8.3f, 0.8f, -0.6f}, World::FindObject("Shop/Refills/Juice")->GetPosition() + vec3(0, 0.1f, 0));
        SavePictureIfAsked("08-fruit");
        player.Press("E");
        Play(0.3f);
    }
    void SetUpChairs()
    {
        for (int chairs = 0; chairs < 3; ++chairs)
        {
            const vec3 mark = World::FindObject("Story0/Arrow")->GetPosition();
            Stand(mark + vec3(0, 0.8f, 1.3f), mark);
            SavePictureIfAsked("09-chair-" + std::to_string(chairs));
            player.Press("Mouse/Right");
            Play(0.5f);
            Stand({-1.6f + 0.8f * chairs, 0.8f, 2.2f}, {-1.6f + 0.8f * chairs, 0, 0.8f});
            player.Press("Mouse/Right");
            Play(0.5f);
        }
    }
    static glm::vec2 GetPlaceOf(ItemSlots& slots)  // of the first one
    {
        for (const ItemSlotButton* button : World::FindAll<ItemSlotButton>())
            if (button->place.slots == &slots && button->place.slot == 0)
                return button->object->GetPosition();
        return {};
    }
    void TakeOutOfBag()
    {
        player.Press("Tab");
        Play(0.5f);
        SavePictureIfAsked("11-bag");
        InventoryManager& things = *InventoryManager::Instance();
        player.Click(GetPlaceOf(things.globalBag));
        player.Click(GetPlaceOf(things.hand));
        Play(0.3f);
        player.Press("Escape");
        Play(0.5f);
    }
    void TurnSign()
    {
        const vec3 sign = World::FindObject("Open sign")->ToWorld({0, -1, 0});
        Stand(sign + vec3(0.9f, -1, -0.9f), sign);
        SavePictureIfAsked("13-sign");
        player.Press("E");
        Play(0.5f);
    }

    static bool IsOver(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }

    void SavePictureIfAsked(const std::string& name)
    {
        if (const char* const folder = std::getenv("STORY_PICTURES"))
            SavePicture(std::string(folder) + '/' + name + ".png");
    }
};

/// The first day of somebody who does as she is told.
TEST_F(Story, TheCanteenIsHandedOver)
{
    BeginNewGame();
    SavePictureIfAsked("00-new-game");
    EXPECT_FALSE(player.Sees("Open the canteen"));
    TalkTo("sari");
    Play(1);
    SavePictureIfAsked("01-one-small-pupil");
    Play(3);
    SavePictureIfAsked("01-he-comes");
    ReadLesson();

    StandBehind("stand-gorengan");
    SavePictureIfAsked("02-serve");
    player.Press("E");
    Play(4);
    SavePictureIfAsked("02-coins");
    EXPECT_TRUE(IsOver("Story0-2"));

    for (int i = 0; i < 8; ++i)
    {
        Play(1);
        SavePictureIfAsked("03-cup-" + std::to_string(i));
    }
    ReadLesson();
    TakeCup();
    SavePictureIfAsked("03-bin");
    Stand({4.6f, 0.8f, -2.2f}, {5.6f, 0.5f, -2.8f});
    SavePictureIfAsked("03-at-the-bin");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(IsOver("Story0-3"));

    TalkTo("sari");
    SavePictureIfAsked("04-lesson");
    ReadLesson();
    SavePictureIfAsked("05-plan-board");
    OpenJuiceStand();
    Play(1.5f);
    SavePictureIfAsked("06-mixer");
    Play(2);
    SavePictureIfAsked("06-plug");
    Play(4);
    EXPECT_TRUE(IsOver("Story0-6"));

    TalkTo("sari");
    ReadLesson();
    SavePictureIfAsked("08-supplies");
    BuyFruit();
    EXPECT_TRUE(IsOver("Story0-8"));
    Play(1);
    SavePictureIfAsked("09-lesson");
    ReadLesson();
    SetUpChairs();
    EXPECT_TRUE(IsOver("Story0-9"));
    Play(1);
    SavePictureIfAsked("09-cat");

    TalkTo("sari");
    SavePictureIfAsked("10-lesson");
    ReadLesson();
    TakeOutOfBag();
    StandBehind("stand-blender");
    SavePictureIfAsked("11-juice");
    player.Press("E");
    Play(1);
    EXPECT_TRUE(IsOver("Story0-11"));

    TalkTo("sari");
    TakePrizes();
    ReadLesson();
    EXPECT_FALSE(QuestManager::Instance()->isInTutorial);
    Play(15);
    SavePictureIfAsked("12-goodbye");

    TurnSign();
    EXPECT_TRUE(IsOver("Story0-13"));
    for (int i = 0; i < 5; ++i)
    {
        Play(1.5f);
        SavePictureIfAsked("13-open-" + std::to_string(i));
    }

    StandBehind("stand-gorengan");
    for (int second = 0; second < 300 && !World::FindObject("guru")->IsActive(); ++second)
    {
        player.Press("E");
        Play(1);
    }
    for (int i = 0; i < 5; ++i)
    {
        Play(1);
        SavePictureIfAsked("14-guru-" + std::to_string(i));
    }
    Listen();
    EXPECT_TRUE(IsOver("Story0-14"));
    Play(1);
    SavePictureIfAsked("15-afterwards");
}

TEST_F(Story, TheMusicianFindsWork)
{
    ComeIn("School");
    GoTo("cook-gorengan");
    SavePictureIfAsked("gorengan-1");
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

    const auto give = [this]
    {
        Hold("item-fritters");
        GoTo("cook-gorengan");
        player.Press("E");
        Play(0.5f);
    };
    Hold("item-chair");
    GoTo("cook-gorengan");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(HoldsSomething());
    give();
    give();
    EXPECT_FALSE(HoldsSomething());
    SavePictureIfAsked("gorengan-2");

    LeaveAndComeBack("School");
    give();
    EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete("gorengan-2"));
    TalkTo("cook-gorengan");
    EXPECT_TRUE(IsOver("gorengan-2"));
    GoTo("cook-gorengan");
    player.Press("E");
    Play(2.5f);
    SavePictureIfAsked("gorengan-3-staged");
    for (int presses = 0; presses < 5; ++presses)
    {
        player.Press(presses % 2 ? "1" : "E");
        Play(0.2f);
    }
    SavePictureIfAsked("gorengan-3-silent");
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
    std::set<std::string> heard;
    for (int talks = 0; talks < 3; ++talks)
    {
        GoTo("tukang-parkir");
        player.Press("E");
        Play(0.3f);
        EXPECT_TRUE(player.Sees("Parking Attendant"));
        SavePictureIfAsked("chat");
        for (const std::string& text : player.ReadAll())
            heard.insert(text);
        Listen();
        Play(1);
    }
    EXPECT_GE(std::ranges::count_if(heard, [](const std::string& text) { return text.size() > 30; }), 2);
}
}  // namespace
