/*
 * Plays the quests telor-1 to telor-4 from the first handshake to the unlocked stand in the
 * canteen, and checks how they begin from other saves. The helpers build on each other: Go places
 * the player, UseAt adds the look and the key E, and Listen gets through a dialogue. The tests
 * listen before they check that a quest is over, as the dialogue may still be running.
 */
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The egg-roll seller of the food street wants to shake hands.
class Eggs : public PlayedGame
{
protected:
    void ComeIn()
    {
        LoadScene("Street");
        Play(0.5f);
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    void Go(vec3 feet)
    {
        PlayerScript::Instance()->TeleportPlayer(feet + vec3(0, 0.8f, 0), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
        Play(0.3f);
    }
    void UseAt(vec3 place, vec3 from)
    {
        Go(place + from);
        LookAt(place);
        Play(0.2f);
        TakePicture("egg");
        player.Press("E");
        Play(0.3f);
    }
    void Use(const std::string& thing, vec3 from) { UseAt(World::FindObject(thing)->GetPosition(), from); }
    void TalkToSeller()
    {
        // The place is 1 above his position and the offset takes that 1 away again, so she stands
        // at his height, 0.4 and 1.3 aside, but looks higher up.
        UseAt(World::FindObject("cook-telur-gulung")->GetPosition() + vec3(0, 1, 0), {0.4f, -1, 1.3f});
        Listen();
    }
    void Listen()
    {
        // Waits at most 20 times 0.5, thus 10 seconds, for a dialogue to begin. If none does, the
        // loop with the presses ends at once.
        for (int second = 0; second < 20 && !GameInputManager::Instance()->IsInDialogueCutscene(); ++second)
            Play(0.5f);
        Play(1);
        TakePicture("egg");
        // E and 1 take turns, so that the dialogue moves on whichever of the two it waits for.
        for (int presses = 0; presses < 60 && GameInputManager::Instance()->IsInDialogueCutscene(); ++presses)
        {
            player.Press(presses % 2 ? "1" : "E");
            Play(0.2f);
        }
        Play(0.5f);
    }
};

TEST_F(Eggs, BreakAreFoundAndBringACartToTheCanteen)
{
    ComeIn();
    TalkToSeller();
    Use("First handshake/His hand", {0.5f, 0, 1.6f});
    Listen();
    EXPECT_TRUE(IsOver("telor-1"));

    // Being at a yolk has to be enough, for Go presses no key.
    for (int yolk = 1; yolk <= 9; ++yolk)
        Go(World::FindObject("Yolks/Yolk " + std::to_string(yolk))->GetPosition());
    Listen();
    EXPECT_TRUE(IsOver("telor-2"));

    // telor-3 is not over yet, so this also checks that a quest's progress within it outlives a
    // restart.
    Use("Passenger", {-0.8f, 0, 1.4f});
    LeaveAndComeBack();
    EXPECT_FALSE(World::FindObject("Passenger")->IsActive());
    Go(World::FindObject("Hen")->GetPosition() + vec3(1.2f, 0, -0.6f));
    player.Press("Left Ctrl");
    Play(3);
    player.Press("Left Ctrl");
    Use("Under the hen", {1, 0, -0.6f});
    Go({-3.9f, 0, -2.6f});
    Play(6);
    LookAt(World::FindObject("Runaway")->GetPosition());
    player.Press("E");
    Play(0.3f);
    TalkToSeller();
    EXPECT_TRUE(IsOver("telor-3"));

    for (const char* thing : {"Banana skin", "In his way/Ball", "In his way/Stool"})
        Use(thing, {0.3f, 0, 1});
    Use("Second handshake/His hand", {0.2f, 0, 1.3f});
    Listen();
    EXPECT_TRUE(IsOver("telor-4"));
    Play(2.5f);
    EXPECT_TRUE(player.Sees("Mas Heri's Cart"));
    TakePicture("egg");
    player.Press("Return");
    Play(1);
    EXPECT_TRUE(player.Sees("How to play"));
    TakePicture("egg");

    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(StandManager::Instance()->GetStand("gerobak-telur-gulung")->IsUnlocked());
}

/// Who has the cart counts as somebody who knows the lessons.
TEST_F(Eggs, WaitForTheFirstChapter)
{
    // Both are set before ComeIn, so that the street is loaded with them.
    OfflineDataManager::Instance()->isTutorialFinished = false;
    OfflineDataManager::Instance()->questDataList.clear();
    ComeIn();
    TalkToSeller();
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("telor-1"));
}

TEST_F(Eggs, GoOnAfterASaveThatIsAheadOfThem)
{
    // She does not talk to the seller here: coming in and two dialogues have to finish telor-2 and
    // start telor-3.
    OfflineDataManager::Instance()->questDataList = {{"telor-1", 1, false}, {"telor-2", 7, false}};
    ComeIn();
    Listen();
    Listen();
    EXPECT_TRUE(IsOver("telor-2"));
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("telor-3"));
}
}  // namespace
