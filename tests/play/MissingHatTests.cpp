#include "engine/platform/GameWindow.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Majek has gone, and everybody in the city knows a little of it.
class MissingHat : public PlayedGame
{
protected:
    void ComeIn(const std::string& scene)
    {
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        LoadScene(scene);
        Play(1);
        if (SceneObject* people = World::FindObject("People"))
            people->SetActive(false);  // they would stand in the way
    }
    void LeaveAndComeBack(const std::string& scene)
    {
        GameWindow::closeRequested.Raise();
        StartAgain();
        ComeIn(scene);
    }

    static bool IsSpeaking() { return GameInputManager::Instance()->IsInDialogueCutscene(); }

    /// Somebody speaks by themselves.
    void Listen(const std::string& picture)
    {
        for (int wait = 0; wait < 40 && !IsSpeaking(); ++wait)
            Play(0.25f);
        EXPECT_TRUE(IsSpeaking()) << picture;
        for (int line = 1; IsSpeaking(); ++line)
        {
            Play(0.7f);
            TakePicture(picture + std::to_string(line));
            player.Press("E");  // the whole line is there
            player.Press(player.Sees("Answers") ? "1" : "E");
            Play(0.2f);
        }
        Play(1);
    }
    void Meet(const std::string& person)
    {
        const auto& npc = *World::FindObject(person)->GetComponent<NPCControllerScript>();
        for (int second = 0; second < 30 && npc.GetState() == NPCMoveState::Walk; ++second)
            Play(1);
        const SceneObject& there = *npc.object;
        StandAt(there.ToWorld({0.2f, 0, 1.6f}), there.ToWorld({0, 1, 0}));
        TakePicture(person);
        EXPECT_TRUE(player.Sees("Talk")) << person;
        player.Press("E");
        Listen(person);
    }
    void Stand(vec3 feet, vec3 lookAt, const std::string& picture)
    {
        StandAt(feet, lookAt);
        TakePicture(picture);
    }

    /// Where something happens at once.
    static void StepOn(vec3 feet)
    {
        PlayerScript::Instance()->TeleportPlayer(feet + vec3(0, 0.8f, 0), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
    }

    void Win()
    {
        Play(2);
        TakePicture("fight");
        for (int blow = 0; blow < 300 && !World::FindAll<StoryBoss>().empty(); ++blow)
        {
            for (StoryBoss* boss : World::FindAll<StoryBoss>())
                boss->Punched(/*isOneHit*/ false);
            Play(0.1f);
        }
    }

    static bool IsOver(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }
};

TEST_F(MissingHat, IsFoundOnTheWrongHead)
{
    HavePlayed("Story1-36");
    ComeIn("City");
    Meet("guru");
    Stand({15.2f, 0, -8}, {17.2f, 1.2f, -7.9f}, "board");
    player.Press("E");
    Listen("poster");
    EXPECT_TRUE(IsOver("Story2-1"));
    TakePicture("poster");

    Meet("polisi");
    Stand({18, 0, -18}, {18, 0.6f, -23}, "cones");
    const SceneObject& officer = *World::FindObject("polisi");
    StandAt(officer.ToWorld({0.2f, 0, 1.6f}), officer.ToWorld({0, 1, 0}));
    TakePicture("pay");
    player.Press("E");
    Listen("paid");
    EXPECT_TRUE(IsOver("Story2-15"));

    Meet("penculik");
    Win();
    Listen("hat");
    EXPECT_TRUE(IsOver("Story2-20"));

    Meet("lewab");
    EXPECT_TRUE(IsOver("Story2-24"));
    TakePicture("dusk");
}

TEST_F(MissingHat, WasInAVan)
{
    HavePlayed("Story1-36");
    HavePlayed("Story2-24");
    ComeIn("City");
    StandAt({-12.5f, 0, 6}, {-16, 1, 8});  // he is not there yet
    Play(1);
    Meet("ladnes");
    StepOn({-13.7f, 0, 1.2f});
    Listen("flashback");
    EXPECT_TRUE(IsOver("Story2-29"));

    Meet("sarah");
    StepOn({8.3f, 0, -13});
    Listen("photo");
    EXPECT_TRUE(IsOver("Story2-31"));

    Meet("penculik");
    Win();
    Listen("key");
    EXPECT_TRUE(IsOver("Story2-32"));
    Listen("stranger");
    Win();
    Listen("hanger");
    EXPECT_TRUE(IsOver("Story2-33"));
}

TEST_F(MissingHat, FitsOneGranny)
{
    HavePlayed("Story1-36");
    HavePlayed("Story2-33");
    ComeIn("City");
    Stand({18.4f, 0, 14.5f}, {18.4f, 0.8f, 18.8f}, "grannies");
    Meet("majek-nyamar");
    Play(6);
    Stand({19.05f, 0, 17.2f}, {19.05f, 0.9f, 18.7f}, "heads");
    player.Press("E");
    Listen("found");
    EXPECT_TRUE(IsOver("Story2-40"));

    Meet("hitap");
    for (const char* who : {"sarah", "lewab", "ladnes"})
    {
        const SceneObject& there = *World::FindObject(who);
        Stand(there.ToWorld({0, 0, 1.5f}), there.ToWorld({0, 1, 0}), who);
        player.Press("E");
        Play(1);
    }
    Meet("hitap");
    EXPECT_TRUE(IsOver("Story2-43"));
    Meet("hitap");
    Win();
    Listen("nicely");
    EXPECT_TRUE(IsOver("Story2-44"));
}

TEST_F(MissingHat, EndsInTheSickBay)
{
    HavePlayed("Story1-36");
    HavePlayed("Story2-44");
    ComeIn("City");
    Meet("rabas");
    Stand({-10.9f, 0, 12.4f}, {-10.9f, 0.55f, 13.8f}, "tea");
    player.Press("E");
    Play(0.5f);
    Hold("item-ice-tea");
    const SceneObject& rabas = *World::FindObject("rabas");
    Stand(rabas.ToWorld({0, 0, 1.4f}), rabas.ToWorld({0, 1, 0}), "give");
    player.Press("E");
    Play(0.5f);
    Meet("rabas");
    EXPECT_TRUE(IsOver("Story2-45"));
    ArriveIn("School");

    Stand({4.2f, 0.2f, 11.2f}, {2.8f, 1, 13.1f}, "sick bay");
    Meet("rabas");
}
}  // namespace
