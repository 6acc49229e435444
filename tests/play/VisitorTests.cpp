#include "game/canteen/RespectManager.h"
#include "game/events/EventManager.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

namespace
{
/// People who come by while the player works.
class Visitors : public PlayedGame
{
protected:
    /// One comes at once.
    void ComeIn(const std::string& scene, const std::string& group)
    {
        OfflineDataManager::Instance()->isBrellineOpen = true;
        OfflineDataManager::Instance()->eventTimerList = {{group, 0.1f}};
        LoadScene(scene);
        Play(0.5f);
    }

    /// Until they stand where they wait.
    void Await(const std::string& person)
    {
        for (int second = 0; second < 60 && !IsWaiting(person); ++second)
            Play(1);
        EXPECT_TRUE(IsWaiting(person));
    }
    static bool IsWaiting(const std::string& person)
    {
        const SceneObject* const there = World::FindObject(person);
        return there && there->GetComponent<NPCControllerScript>()->IsInteractionShown();
    }
    void Give(const std::string& person, const std::string& item)
    {
        Hold(item);
        const SceneObject& there = *World::FindObject(person);
        StandAt(there.ToWorld({0, 0, 1.4f}), there.ToWorld({0, 1, 0}));
        Use(there.ToWorld({0, 1, 0}), "Give it");
        Play(0.5f);
    }
};

TEST_F(Visitors, ANoisyBagIsFed)
{
    ComeIn("Canteen", "canteen-visitors");
    Await("murid-hewan");
    TakePicture("comes");
    Greet("murid-hewan");
    while (player.Sees("How to play"))
    {
        player.Press("Return");
        Play(0.5f);
    }
    TakePicture("talk");
    HearOut();
    TakePicture("wish");
    const float before = RespectManager::Instance()->GetRespect(RespectType::Student);
    for (int portions = 0; portions < 4 && !IsWaiting("murid-hewan"); ++portions)
        Give("murid-hewan", "item-pet-food");
    TalkTo("murid-hewan");
    TakePicture("thanks");
    EXPECT_GT(RespectManager::Instance()->GetRespect(RespectType::Student), before);
    Play(30);
    EXPECT_FALSE(World::FindObject("murid-hewan"));
    EXPECT_FALSE(EventManager::Instance()->HasActiveEvent());
}

/// Their time is over, but nobody vanishes.
TEST_F(Visitors, LeaveWhenTheCanteenCloses)
{
    ComeIn("Canteen", "canteen-visitors");
    Await("murid-hewan");
    Use(World::FindObject("Open sign")->ToWorld({0, -1, 0}), "Close the canteen");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Close the canteen?"));
    player.ClickOn("OK");
    Play(1);
    EXPECT_FALSE(IsWaiting("murid-hewan"));
    EXPECT_FALSE(EventManager::Instance()->HasActiveEvent());
    Play(30);
    EXPECT_FALSE(World::FindObject("murid-hewan"));
}
}  // namespace
