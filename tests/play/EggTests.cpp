#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "tests/PlayerHands.h"

#include <cstdlib>

using glm::vec3;

namespace
{
/// The egg-roll seller of the food street wants to shake hands.
class Eggs : public PlayedGame
{
protected:
    Eggs() { ComeIn("Street"); }

    void ComeIn(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
    }
    void Stand(vec3 feet, vec3 lookAt)
    {
        PlayerScript::Instance()->TeleportPlayer(feet + vec3(0, 0.8f, 0), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
        Play(0.3f);
        LookAt(lookAt);
        Play(0.2f);
    }
    void Use(const std::string& thing, vec3 from)
    {
        const vec3 place = World::FindObject(thing)->GetPosition();
        Stand(place + from, place);
        Picture();
        player.Press("E");
        Play(0.3f);
    }
    void Listen()
    {
        for (int second = 0; second < 20 && !GameInputManager::Instance()->IsInDialogueCutscene(); ++second)
            Play(0.5f);
        Play(1);
        Picture();
        for (int presses = 0; presses < 60 && GameInputManager::Instance()->IsInDialogueCutscene(); ++presses)
        {
            player.Press(presses % 2 ? "1" : "E");
            Play(0.2f);
        }
        Play(0.5f);
    }
    static bool IsOver(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }

    void Picture()
    {
        if (const char* const folder = std::getenv("STORY_PICTURES"))
            SavePicture(std::string(folder) + "/egg-" + std::to_string(++pictures + 10) + ".png");
    }
    int pictures = 0;
};

TEST_F(Eggs, BreakAreFoundAndBringACartToTheCanteen)
{
    const vec3 seller = World::FindObject("cook-telur-gulung")->GetPosition();
    Stand(seller + vec3(0.5f, 0, 1.5f), seller + vec3(0, 1, 0));
    Picture();
    player.Press("E");
    Listen();

    Use("First handshake/His hand", {0.5f, 0, 1.6f});
    for (int moment = 0; moment < 5; ++moment)
    {
        Play(0.8f);
        Picture();
    }
    Listen();
    EXPECT_TRUE(IsOver("telor-1"));
    Picture();
    for (int yolk = 1; yolk <= 9; ++yolk)
        if (const SceneObject* const left = World::FindObject("Yolks/Yolk " + std::to_string(yolk));
            left && left->IsActive())
            Stand(left->GetPosition(), left->GetPosition() + vec3(0, 0, 1));
    Listen();
    EXPECT_TRUE(IsOver("telor-2"));
    Picture();

    Use("Passenger", {-0.8f, 0, 1.4f});
    const vec3 hen = World::FindObject("Hen")->GetPosition();
    Stand(hen + vec3(1.2f, 0, -0.6f), hen);
    Picture();
    player.Press("Left Ctrl");
    Play(3);
    Picture();
    player.Press("Left Ctrl");
    Use("Under the hen", {1, 0, -0.6f});
    Stand({-3.9f, 0, -2.6f}, {-3.9f, 0, -1.7f});
    Play(6);
    LookAt(World::FindObject("Runaway")->GetPosition());
    Play(0.2f);
    Picture();
    player.Press("E");
    Play(0.3f);
    Listen();
    EXPECT_TRUE(IsOver("telor-3"));

    Picture();
    for (const char* thing : {"Banana skin", "In his way/Ball", "In his way/Stool"})
        Use(thing, {0.3f, 0, 1});
    Use("Second handshake/His hand", {0.2f, 0, 1.3f});
    for (int moment = 0; moment < 4; ++moment)
    {
        Play(0.9f);
        Picture();
    }
    Listen();
    EXPECT_TRUE(IsOver("telor-4"));
    Play(2.5f);
    Picture();
    player.Press("Return");
    Play(1);
    Picture();
    player.Press("Return");
    Play(0.5f);
    player.Press("Return");
    Play(0.5f);
    Stand({-2, 0, -4}, {-4.5f, 1, -1});
    Picture();

    ComeIn("Canteen");
    EXPECT_TRUE(StandManager::Instance()->GetStand("gerobak-telur-gulung")->IsUnlocked());
    Stand({-6, 0, -6}, {-8.4f, 1, -7.1f});
    Play(5);
    Picture();
}
}  // namespace
