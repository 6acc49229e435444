#include "engine/platform/GameWindow.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PlayerScript.h"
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

    static bool IsOver(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }

    void SavePictureIfAsked(const std::string& name)
    {
        if (const char* const folder = std::getenv("STORY_PICTURES"))
            SavePicture(std::string(folder) + '/' + name + ".png");
    }
};

TEST_F(Story, TheCanteenIsHandedOver)
{
    OfflineDataManager::Instance()->isTutorialFinished = false;
    OfflineDataManager::Instance()->questDataList.clear();
    ComeIn("Canteen");
    SavePictureIfAsked("0-new-game");
    GoTo("sari");
    SavePictureIfAsked("1-sari");
    player.Press("E");
    Play(0.6f);
    SavePictureIfAsked("1-talk");
    Play(1);
    player.Press("E");
    Play(2);
    SavePictureIfAsked("1-answers");
    Listen();
    ReadLesson();
    EXPECT_TRUE(IsOver("Story0-1"));

    StandBehind("stand-gorengan");
    SavePictureIfAsked("2-serve");
    player.Press("E");
    Play(3);
    EXPECT_TRUE(IsOver("Story0-2"));

    ReadLesson();
    const vec3 litter = TrashManager::Instance()->GetTrashGameobject()->GetPosition();
    Stand(litter + vec3(0, 0.8f, -0.8f), litter);
    player.Press("Mouse/Right");
    Play(0.3f);
    EXPECT_TRUE(IsOver("Story0-3"));

    GoTo("sari");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
    LeaveAndComeBack("Canteen");  // in the middle of what she says
    EXPECT_TRUE(QuestManager::Instance()->isInTutorial);
    TalkTo("sari");
    ReadLesson();
    EXPECT_TRUE(IsOver("Story0-4"));

    Stand({4.4f, 0.8f, 4}, {5.9f, 1.5f, 4});
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Finish the lesson first"));  // the money is not for the fritters
    player.ClickOn("Juice");
    Play(0.2f);
    player.ClickOn("Upgrade");
    Play(0.3f);
    SavePictureIfAsked("5-plan");
    player.ClickOn("Buy it");
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Juice"));
    EXPECT_TRUE(IsOver("Story0-5"));
    EXPECT_TRUE(IsOver("Story0-6"));

    TalkTo("sari");
    ReadLesson();
    Stand({8.3f, 0.8f, -0.6f}, World::FindObject("Shop/Refills/Juice")->GetPosition() + vec3(0, 0.1f, 0));
    player.Press("E");
    Play(0.3f);
    EXPECT_TRUE(IsOver("Story0-8"));

    Hold("item-chair");
    Stand({-0.5f, 0.8f, 0.9f}, {-0.5f, 0, 2.6f});
    player.Press("Mouse/Right");
    Play(0.5f);
    EXPECT_TRUE(IsOver("Story0-9"));

    TalkTo("sari");
    ReadLesson();
    Hold("item-stock-blender");
    StandManager::Instance()->GetStand("stand-blender")->AddStock(-20);
    StandBehind("stand-blender");
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(IsOver("Story0-11"));

    TalkTo("sari");
    TakePrizes();
    ReadLesson();
    EXPECT_FALSE(QuestManager::Instance()->isInTutorial);

    const vec3 sign = World::FindObject("Open sign")->ToWorld({0, -1, 0});
    Stand(sign + vec3(0.9f, -1, -0.9f), sign);
    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(IsOver("Story0-13"));
    SavePictureIfAsked("13-open");

    StandBehind("stand-gorengan");
    for (int second = 0; second < 300 && !IsOver("Story0-14"); ++second)
    {
        player.Press("E");
        Play(1);
    }
    EXPECT_TRUE(IsOver("Story0-14"));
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
